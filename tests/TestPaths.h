#pragma once

#include <filesystem>
#include <string>

/// Where tests find their files, wherever the project was built: the test programs lie in build/<preset>/bin.
inline std::string BuildFolder() { return std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path(); }

/// A file of the tests' own, by its path below tests/.
inline std::string TestFile(const std::string& path)
{
    return std::filesystem::path(BuildFolder()).parent_path().parent_path() / "tests" / path;
}
