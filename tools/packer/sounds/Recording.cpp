/*
 * Mixes a score's instruments into one recording. Record has each part played on a thread of its
 * own, brings it to its loudness, adds the parts up and brings the sum to the loudness of the
 * score. A score with a length is a short sound of that many seconds and fades out; any other
 * lasts as long as its beats need and loses the silence at its end.
 */
#include "packer/sounds/Recording.h"

#include <algorithm>
#include <cmath>
#include <future>

#include "engine/audio/LoudnessMeter.h"
#include "engine/audio/Wave.h"

namespace packer {
namespace {

constexpr std::size_t kAtOnce = 4;    // instruments, each of which needs 100 MB for a piece of five minutes
constexpr float kInaudible = 0.001f;  // −60 dB

/// Of a short sound only its loudest moment counts.
float GainFor(const Samples& samples, double loudness, const Score& score)
{
    engine::LoudnessMeter meter(kSampleRate);
    meter.Add(samples);
    const double now = score.length > 0 ? meter.Loudest() : meter.Overall();
    // 6 dB too soft gives 10^(6/20), about 2. A loudness that isn't finite, as that of silence,
    // gives 0 and not an endless gain.
    return std::isfinite(now) ? static_cast<float>(std::pow(10, (loudness - now) / 20)) : 0;
}

void Scale(Samples& samples, float gain)
{
    for (glm::vec2& sample : samples) sample *= gain;
}

/// A short sound fades from its middle on, so that it is over in time.
void FadeOut(Samples& samples)
{
    const std::size_t half = samples.size() / 2;
    for (std::size_t i = half; i < samples.size(); ++i) {
        const double left = static_cast<double>(samples.size() - 1 - i) / static_cast<double>(samples.size() - half);
        samples[i] *= static_cast<float>(left * left * (3 - 2 * left));
    }
}

void CutSilence(Samples& samples, double rest)
{
    const auto isHeard = [](const glm::vec2& sample) {
        return std::max(std::abs(sample.x), std::abs(sample.y)) > kInaudible;
    };
    // base() is the place behind the last sample heard, or 0 if there is none.
    const auto last = std::find_if(samples.rbegin(), samples.rend(), isHeard).base() - samples.begin();
    const auto silence = static_cast<std::ptrdiff_t>(rest * kSampleRate);
    samples.resize(static_cast<std::size_t>(std::min(last + silence, std::ssize(samples))));
}

}  // namespace

Samples Record(const Score& score)
{
    const double seconds =
        score.length > 0 ? score.length : 2 * score.rest + score.beats * 60 / score.tempo + kRingsOut;
    const auto play = [&](const Instrument& instrument) {
        Samples part = Play(score, instrument, seconds);
        Scale(part, GainFor(part, score.loudness + instrument.loudness, score));
        return part;
    };
    Samples mix(static_cast<std::size_t>(seconds * kSampleRate));
    std::vector<std::future<Samples>> parts;
    // While part i is awaited, at most kAtOnce from i on have been started: with six, the fifth
    // starts once the first is added. Adding them in the score's order keeps the sum the same,
    // whichever is done first.
    for (std::size_t i = 0, started = 0; i < score.instruments.size(); ++i) {
        for (; started < std::min(i + kAtOnce, score.instruments.size()); ++started)
            parts.push_back(std::async(std::launch::async, play, std::cref(score.instruments[started])));
        const Samples samples = parts[i].get();
        if (samples.empty()) return {};
        for (std::size_t k = 0; k < mix.size(); ++k) mix[k] += samples[k];
    }
    if (score.length > 0) FadeOut(mix);
    // Only the sum tells how loud all are together, and one gain for all keeps their balance.
    // Silence is cut after this, so that kInaudible is held against the final level.
    Scale(mix, GainFor(mix, score.loudness, score));
    if (score.length == 0) CutSilence(mix, score.rest);
    return mix;
}

std::string WriteWave(const Samples& samples)
{
    std::string bytes = engine::WaveHeader(samples.size(), kSampleRate);
    engine::AppendWave(bytes, samples);
    return bytes;
}

}  // namespace packer
