#pragma once

#include <map>
#include <string>

#include "packer/Mistakes.h"

namespace packer {

/// "look.json" in the content folder gives names to the colours and sizes that everything shares. Pictures and
/// templates use them as `fill="$ink"` and `"fontSize": "$titleSize"`; the game sees only what they stand for.
class Look {
public:
    static constexpr const char* kFile = "look.json";

    Look(const std::string& folder, Mistakes& mistakes);

    /// The text of a source with what its names stand for.
    std::string Apply(const std::string& file, const std::string& text, Mistakes& mistakes) const;

private:
    std::map<std::string, std::string> values;
};

}  // namespace packer
