#pragma once

#include <string>
#include <unordered_map>

#include "engine/bridge/JavaBridge.h"

namespace resources {

/// Whether a file came with the program. On a phone it lies inside the installed package, where only the host activity
/// can see it.
class StreamingAssetsHelper2 {
public:
    /// The path counts from the built-in files' folder. Each answer is remembered for as long as the program runs.
    static bool FileExists(const std::string& path);

    static const engine::JavaObject& CurrentActivity();
    static const engine::JavaObject& PlayerClass();

    /// Without a phone: a host activity that looks into the folder of the built-in files.
    static void DefineHostActivity();

private:
    static std::unordered_map<std::string, bool>& Answers();
};

}  // namespace resources
