#pragma once

#include <string>

namespace engine {

/// What was copied, here or in another program. Without a window it is the program's own.
class Clipboard {
public:
    static std::string Text();
    static void SetText(const std::string& text);
};

}  // namespace engine
