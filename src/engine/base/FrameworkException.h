#pragma once

#include <stdexcept>

namespace engine {

/// Misuse of the framework: its text says what was wrong with the call.
class FrameworkException : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

}  // namespace engine
