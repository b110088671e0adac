/*
 * Goes through the "AudioConfig" rows, finds the clip behind each and takes its facts from
 * SoundStore, which measured the file at full volume. The row's volume is then added, so that one
 * clip can pass in one row and fail in another. Problems go to the tables' complain, while the
 * report lines are returned.
 */
#include "packer/sounds/SoundCheck.h"

#include <fmt/format.h>

#include <cmath>

#include "engine/audio/AudioClip.h"
#include "media/audio/AudioData.h"

namespace packer {
namespace {

constexpr std::string_view kTable = "AudioConfig";
constexpr float kMusic = -20;       // LUFS; all other sounds are chosen to fit it
constexpr float kLoudest = -0.01f;  // dB; what is cut off reaches the last step below 0

/// Empty if it may be heard.
std::string ProblemOf(const SoundFacts& facts, bool isMusic, float loudness)
{
    // Music may miss the target by exactly 1 either way, so −21 to −19 passes. The first problem
    // found is the one told.
    if (isMusic && std::abs(loudness - kMusic) > 1)
        return fmt::format("is music of {:.1f} LUFS, not {}", loudness, kMusic);
    if (facts.peak > kLoudest) return "is too loud for its file, which cuts it off";
    if (facts.clicks) return "begins or ends with a click";
    return "";
}

}  // namespace

std::vector<std::string> CheckSounds(const core::ContentTables& tables, const Sources& sources,
                                     const SoundStore& sounds, std::set<std::string>& inputs)
{
    std::vector<std::string> heard;
    for (const media::AudioData& row : tables.Rows<media::AudioData>(kTable)) {
        const Source* source = sources.FindSource(row.ResPath, engine::TypeOf<engine::AudioClip>());
        if (!source) continue;
        inputs.insert(source->path);
        Mistakes elsewhere;  // named when the sound itself is packed
        const SoundFacts facts = sounds.Get(*source, elsewhere).facts;
        // A score that failed has default facts, whose peak of 0 would be complained of as too
        // loud.
        if (!elsewhere.Empty()) continue;
        const bool isMusic = row.VoiceType == media::VoiceType::Music;
        // Volume is a factor, hence 20 · log10: 0.5 takes off 6 dB, so music of −14 LUFS is heard
        // at −20.
        const float loudness = (isMusic ? facts.overall : facts.loudest) + 20 * std::log10(row.Volume());
        heard.push_back(fmt::format("{} {}: {:.1f} LUFS, {:.2f} s{}", row.id, row.ResPath, loudness, facts.seconds,
                                    isMusic ? fmt::format(", 2 to 6 kHz {:.1f} dB", facts.bright) : ""));
        const std::string problem = ProblemOf(facts, isMusic, loudness);
        if (!problem.empty()) tables.complain(kTable, &row, problem);
    }
    return heard;
}

}  // namespace packer
