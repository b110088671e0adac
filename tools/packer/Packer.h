#pragma once

#include <string>
#include <vector>

namespace packer {

struct PackResult {
    std::vector<std::string> mistakes;  ///< "FILE:LINE: what is wrong"; any of them leaves the last pack as it was
    int packed = 0;                     ///< bundles that were made anew
    int written = 0;                    ///< files that changed
};

/// Turns a content folder into bundles and their manifest, which is written last, under its own name. What has been
/// packed before and didn't change is left alone. Needs a `Player`, whose classes the content is checked against.
PackResult Pack(const std::string& content, const std::string& output, const std::string& manifestName);

}  // namespace packer
