#pragma once

#include <set>

#include "packer/Mistakes.h"
#include "packer/Sources.h"

namespace packer {

/// Reads all tables as the program will, and asks the rules of its layers. `inputs` gets the other files that these
/// looked into.
void CheckTables(const Sources& sources, const SourceBundle& bundle, Mistakes& mistakes, std::set<std::string>& inputs);

}  // namespace packer
