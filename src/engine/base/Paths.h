#pragma once

#include <string>

namespace engine {

/// Where the program's files lie, without a slash at the end. Set once, before anything else runs.
struct Paths {
    std::string data;        ///< what came with the program; nothing is ever written there
    std::string persistent;  ///< what has to last: saves and preferences
    std::string temporary;   ///< what may be gone at the next start
    /// The files in `data` that are read one by one. An address for `Locate`, which a phone needs because they are
    /// packed there; made from `data` if it is left empty.
    std::string streamingAssets;

    static const Paths& Get();
    /// Makes the folders absolute, so that nothing depends on where the program was started.
    static void Set(Paths paths);
};

}  // namespace engine
