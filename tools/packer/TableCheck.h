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
/// looked into. With a store the sounds of the game are measured, too; it returns a line for each.
std::vector<std::string> CheckTables(const Sources& sources, const SourceBundle& bundle, Mistakes& mistakes,
                                     std::set<std::string>& inputs, const SoundStore* sounds = nullptr);

}  // namespace packer
