#pragma once

#include <string>
#include <vector>

#include <glm/glm.hpp>

#include "packer/sounds/Score.h"

namespace packer {

using Samples = std::vector<glm::vec2>;
constexpr int kSampleRate = 48000;  ///< that of the program's mixer
constexpr double kRingsOut = 8;     ///< seconds after which nothing is heard of a note

/// Recorded instruments, from a Debian package. A score sounds the same as long as this file does.
constexpr const char* kInstruments = "/usr/share/sounds/sf3/MuseScore_General_Lite.sf3";

/// One instrument's part, for so many seconds. Empty if the recorded instruments are missing.
Samples Play(const Score& score, const Instrument& instrument, double seconds);

}  // namespace packer
