#pragma once

#include <span>
#include <string>

#include "core/data/BaseConfig.h"
#include "core/messages/Message.h"

namespace media {

/// Which of the player's two volumes counts.
enum class VoiceType { Any, Music, Sound };
inline constexpr core::Message<VoiceType, float> GlobalVolumeChange{"GlobalVolumeChange"};  ///< which; from 0 to 1

enum class AudioMode { A2D = 1, A3D };  ///< equally loud everywhere, or from its place in the scene
enum class AudioActionType { Once = 1, Loop, Fade, LoopFade };
enum class AudioCompositeType { Parallel = 1, Sequence, Single };

std::span<const engine::EnumEntry> EnumNames(VoiceType);
std::span<const engine::EnumEntry> EnumNames(AudioMode);
std::span<const engine::EnumEntry> EnumNames(AudioActionType);
std::span<const engine::EnumEntry> EnumNames(AudioCompositeType);

/// A row of "AudioConfig": a sound that the game plays by its number.
struct AudioData : core::BaseConfig {
    int id = 0;
    media::VoiceType VoiceType = media::VoiceType::Sound;
    AudioMode Atype = AudioMode::A2D;
    AudioActionType Ptype = AudioActionType::Once;
    int StartTime = 0;    ///< seconds into the clip
    int EndTime = 0;      ///< 0: at the end of the clip
    float Vol = 0;        ///< 0: as loud as the clip is
    std::string ResPath;  ///< "audio/once/coin.wav"

    float Volume() const { return Vol > 0 ? Vol : 1; }
    /// Short effects stay loaded, and platforms with a player of their own play them.
    bool IsShortEffect() const;
    int UniqueID() const { return id; }
    static void Describe(engine::TypeBuilder<AudioData>& type);
};

}  // namespace media
