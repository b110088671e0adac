/*
 * Lists the names and numbers of the audio enums and registers the fields of a sound's table row.
 * Each EnumNames overload is picked by its argument's type; the value is ignored. The spans stay
 * valid because the arrays are static.
 */
#include "media/audio/AudioData.h"

#include "engine/base/Text.h"

namespace media {

std::span<const engine::EnumEntry> EnumNames(VoiceType)
{
    // Starts at 0, unlike the other three. The numbers are written by hand and must follow the
    // enum.
    static constexpr engine::EnumEntry names[] = {{"Any", 0}, {"Music", 1}, {"Sound", 2}};
    return names;
}

std::span<const engine::EnumEntry> EnumNames(AudioMode)
{
    static constexpr engine::EnumEntry names[] = {{"A2D", 1}, {"A3D", 2}};
    return names;
}

std::span<const engine::EnumEntry> EnumNames(AudioActionType)
{
    static constexpr engine::EnumEntry names[] = {{"Once", 1}, {"Loop", 2}, {"Fade", 3}, {"LoopFade", 4}};
    return names;
}

std::span<const engine::EnumEntry> EnumNames(AudioCompositeType)
{
    static constexpr engine::EnumEntry names[] = {{"Parallel", 1}, {"Sequence", 2}, {"Single", 3}};
    return names;
}

// Matches anywhere in the path, whatever the case: "Audio/Once/coin.wav" counts.
bool AudioData::IsShortEffect() const { return engine::ToLower(ResPath).find("audio/once") != std::string::npos; }

void AudioData::Describe(engine::TypeBuilder<AudioData>& type)
{
    using A = AudioData;
    type.Name("GameFrame.AudioData").Base<core::BaseConfig>().Field<&A::id>("id").Field<&A::VoiceType>("VoiceType");
    type.Field<&A::Atype>("Atype").Field<&A::Ptype>("Ptype").Field<&A::StartTime>("StartTime");
    type.Field<&A::EndTime>("EndTime").Field<&A::Vol>("Vol").Field<&A::ResPath>("ResPath");
}

}  // namespace media
