#pragma once

#include <string>
#include <string_view>

#include "packer/Mistakes.h"

namespace packer {

/// False, with the line at fault among the mistakes, if the text is no JSON. Whoever reads it further needn't care.
bool CheckJson(const std::string& file, std::string_view text, Mistakes& mistakes);

}  // namespace packer
