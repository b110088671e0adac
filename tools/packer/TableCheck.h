#pragma once

#include <set>
#include <string>
#include <vector>

#include "packer/Mistakes.h"
#include "packer/Sources.h"
#include "packer/sounds/SoundStore.h"

namespace packer {

/// Reads a table that stands alone as the program will.
void CheckTable(const Sources& sources, const Source& source, Mistakes& mistakes);
/// Reads all tables as the program will, and asks the rules of its layers. `inputs` gets the other files that these
/// looked into. Returns a line for each sound of the game.
std::vector<std::string> CheckTables(const Sources& sources, const SoundStore& sounds, const SourceBundle& bundle,
                                     Mistakes& mistakes, std::set<std::string>& inputs);

}  // namespace packer
