#pragma once

#include <span>
#include <string>

#include <glm/glm.hpp>

namespace engine {

// A sound as plain samples, which cost next to nothing to play: the content of a WAV file with 16 bits a sample.

/// What stands before so many samples.
std::string WaveHeader(std::uint64_t count, int rate);
void AppendWave(std::string& bytes, std::span<const glm::vec2> samples);

}  // namespace engine
