#pragma once

#include <string>
#include <vector>

namespace packer {

struct PackResult {
    std::vector<std::string> mistakes;  ///< "FILE:LINE: what is wrong"; any of them leaves the last pack as it was
    std::vector<std::string> missing;   ///< "FILE: FIELD still lacks …": assets that the game can do without
    std::vector<std::string> heard;     ///< "1003 audio/once/coin.wav: -22.0 LUFS …", for each sound of the game
    int packed = 0;                     ///< bundles that were made anew
    int written = 0;                    ///< files that changed
};

/// Turns a content folder into the built-in files of the program (see `FileTree`). What has been packed before and
/// didn't change is left alone. With a name they are plain bundles instead, and their manifest has that name. Needs a
/// `Player` and the classes of all layers: the content is checked against them.
PackResult Pack(const std::string& content, const std::string& output, const std::string& name = "");

}  // namespace packer
