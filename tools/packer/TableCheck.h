#pragma once

#include "packer/Mistakes.h"
#include "packer/Sources.h"

namespace packer {

/// Reads all tables as the program will, and asks the rules of its layers.
void CheckTables(const Sources& sources, const SourceBundle& bundle, Mistakes& mistakes);

}  // namespace packer
