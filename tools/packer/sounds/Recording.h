#pragma once

#include <string>

#include "packer/sounds/Players.h"

namespace packer {

/// Plays a score and mixes its instruments, each as loud as the score says. Empty if the recorded instruments are
/// missing.
Samples Record(const Score& score);

/// The same samples always give the same bytes.
std::string WriteOgg(const Samples& samples);
std::string WriteWave(const Samples& samples);

}  // namespace packer
