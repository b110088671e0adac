#pragma once

#include "packer/sounds/Synthesizer.h"

namespace packer {

constexpr double kRingsOut = 8;  ///< seconds after which nothing is heard of a note

/// One instrument's part, for so many seconds. Empty if the recorded instruments are missing.
Samples Play(const Score& score, const Instrument& instrument, double seconds);

}  // namespace packer
