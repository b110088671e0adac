/*
 * Mixes the sound of each frame into a WAV file and measures it on the way. Creating the file
 * writes a header for zero samples to hold the place, each frame appends a block, and the end
 * writes the true count over that header.
 */
#include "engine/audio/SoundRecorder.h"

#include <fmt/format.h>

#include "engine/audio/Wave.h"

namespace engine {
namespace {

constexpr int kRate = 48000;

}  // namespace

SoundRecorder::SoundRecorder(std::ofstream file) : mixer(kRate), meter(kRate), file(std::move(file)) {}

std::unique_ptr<SoundRecorder> SoundRecorder::Create(const std::string& path)
{
    std::ofstream file(path, std::ios::binary);
    file << WaveHeader(0, kRate);
    return file ? std::unique_ptr<SoundRecorder>(new SoundRecorder(std::move(file))) : nullptr;
}

void SoundRecorder::Record(double seconds)
{
    // The fraction waits for the next frame, so none is lost: 0.0167 s makes 801.6 samples, of
    // which 801 are mixed now.
    due += seconds * kRate;
    block.resize(static_cast<std::size_t>(due));
    due -= static_cast<double>(block.size());
    mixer.Mix(block);
    meter.Add(block);
    count += block.size();
    for (const glm::vec2& sample : block) clipped += std::max(std::abs(sample.x), std::abs(sample.y)) >= 1;
    std::string bytes;
    AppendWave(bytes, block);
    file << bytes;
}

bool SoundRecorder::End()
{
    file.seekp(0);
    file << WaveHeader(count, kRate);
    file.close();
    // Failed writes leave their mark on the stream, so this tells of earlier blocks too.
    return !file.fail();
}

std::string SoundRecorder::Summary() const
{
    return fmt::format("heard: {:.1f} LUFS, peak {:.1f} dB, clipped {}", meter.Overall(), meter.Peak(), clipped);
}

}  // namespace engine
