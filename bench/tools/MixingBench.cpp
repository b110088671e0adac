// What the game's sounds cost while they play: the music, packed as Ogg, and short sounds as plain samples.

#include <benchmark/benchmark.h>

#include "engine/audio/Mixer.h"
#include "packer/sounds/Recording.h"

namespace packer {
namespace {

constexpr std::size_t kBlock = 1024;

Samples Chord(int seconds)
{
    Samples samples(static_cast<std::size_t>(seconds * kSampleRate));
    for (std::size_t i = 0; i < samples.size(); ++i)
        for (const double pitch : {87.3, 349.2, 440.0, 523.3, 1318.5})
            samples[i] += 0.05 * std::sin(2 * M_PI * pitch * static_cast<double>(i) / kSampleRate);
    return samples;
}

/// `each_second` of sound should cost less than 10 ms with 20 short ones.
void MusicAndShortSounds(benchmark::State& state)
{
    engine::Mixer mixer(kSampleRate);
    const auto play = [&](std::string bytes) {
        auto reader = engine::SoundReader::Open(std::make_shared<const std::string>(std::move(bytes)));
        const auto voice = std::make_shared<engine::Voice>(std::move(reader), 0, glm::vec2(0.04f));
        voice->SetLoop(true);
        mixer.Play(voice);
    };
    play(WriteOgg(Chord(10)));
    for (int i = 0; i < state.range(0); ++i) play(WriteWave(Chord(1)));
    std::vector<glm::vec2> block(kBlock);
    for (auto _ : state) mixer.Mix(block);
    state.counters["each_second"] = benchmark::Counter(
        double(kBlock) / kSampleRate, benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert);
}
BENCHMARK(MusicAndShortSounds)->Arg(0)->Arg(20);

}  // namespace
}  // namespace packer
