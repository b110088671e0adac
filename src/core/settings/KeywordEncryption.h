#pragma once

#include <string>
#include <string_view>

#include "engine/tasks/Task.h"

namespace core {

/// The folder names behind which the built-in bundles of a game stand.
class KeywordEncryption {
public:
    /// The keyword's value, or the name itself if it has none.
    static std::string GetValue(const std::string& name);
    /// Reads the enciphered list that came with the program. Keywords that are known keep their values.
    static engine::Task<> LoadKeywords();
    static void AddLines(std::string_view text);
    static void Clear();
};

}  // namespace core
