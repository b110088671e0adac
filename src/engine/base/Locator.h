#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// The path on this disk of a file that is named in one of the ways that a phone has for it:
///
///     /folder/file, folder/file        the path itself
///     file:///folder/file              any number of slashes
///     jar:file://DATA!/assets/file     came with the program: DATA is `Paths::data`, the file lies in its "assets"
///
/// None for other kinds of address, for other archives, and for every address with a ".." in it: part of it may be a
/// name from outside, and no such name leads out of the folder it was put behind.
std::optional<std::string> Locate(std::string_view address);

}  // namespace engine
