/*
 * Makes the two pieces of a 16-bit stereo WAV file: the header and the samples after it. The
 * header has the same length for every count, so a later one can be written over the first. Both
 * copy numbers as they lie in memory, so the byte order is the machine's.
 */
#include "engine/audio/Wave.h"

#include <algorithm>
#include <cmath>
#include <cstring>

namespace engine {

std::string WaveHeader(std::uint64_t count, int rate)
{
    constexpr std::uint16_t kFrame = 4;  // bytes for left and right
    // Longer sounds than a file can name are played all the same.
    const auto size = static_cast<std::uint32_t>(std::min<std::uint64_t>(count * kFrame, 0xffffffff - 36));
    // Each member falls on its natural boundary, so there are no gaps between them and the whole
    // is 44 bytes; another order could open some. `rest` counts what follows it: 36 bytes of
    // header and the samples.
    const struct {
        char riff[4] = {'R', 'I', 'F', 'F'};
        std::uint32_t rest;
        char wave[8] = {'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
        std::uint32_t formatSize = 16;
        std::uint16_t format = 1, channels = 2;
        std::uint32_t rate, bytesASecond;
        std::uint16_t frame = kFrame, bits = 16;
        char data[4] = {'d', 'a', 't', 'a'};
        std::uint32_t size;
    } header{
        .rest = size + 36, .rate = std::uint32_t(rate), .bytesASecond = std::uint32_t(rate) * kFrame, .size = size};
    return {reinterpret_cast<const char*>(&header), sizeof header};
}

void AppendWave(std::string& bytes, std::span<const glm::vec2> samples)
{
    const std::size_t before = bytes.size();
    bytes.resize(before + samples.size() * 4);
    char* target = bytes.data() + before;
    for (const glm::vec2& sample : samples) {
        // Clamped first, or the cast could overflow: 1.5 becomes 32767, and -1 becomes -32767.
        const glm::vec2 scaled = glm::round(glm::clamp(sample, -1.0f, 1.0f) * 32767.0f);
        const std::int16_t both[2] = {static_cast<std::int16_t>(scaled.x), static_cast<std::int16_t>(scaled.y)};
        std::memcpy(target, both, 4);
        target += 4;
    }
}

}  // namespace engine
