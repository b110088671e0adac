#pragma once

#include <string>

namespace engine {

/// The functions that are being called right now, innermost first, one a line. Costs some microseconds.
/// `skip`: how many of the innermost to leave out, this function aside.
std::string StackTrace(int skip = 0);

}  // namespace engine
