#pragma once

#include <string>

namespace engine {

/// Where the program's files lie, without a slash at the end. Set once, before anything else runs.
struct Paths {
    std::string data;             ///< what came with the program; nothing is ever written there
    std::string streamingAssets;  ///< the files in it that are read one by one; may be an address for `Locate`
    std::string persistent;       ///< what has to last: saves and preferences
    std::string temporary;        ///< what may be gone at the next start

    static const Paths& Get();
    static void Set(Paths paths);
};

}  // namespace engine
