#pragma once

#include <set>
#include <string>
#include <vector>

#include "core/data/ContentTables.h"
#include "packer/sounds/SoundStore.h"

namespace packer {

/// Measures all that "AudioConfig" plays, as loud as it will be heard, and tells it in a line for each row. `inputs`
/// gets the files that it looked into.
std::vector<std::string> CheckSounds(const core::ContentTables& tables, const Sources& sources,
                                     const SoundStore& sounds, std::set<std::string>& inputs);

}  // namespace packer
