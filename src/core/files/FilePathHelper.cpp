/*
 * Cuts names out of paths, GetExName by searching for separators and dots, the others by a regular
 * expression that is built once and kept; no match gives an empty view, except in RemoveExName,
 * which then returns the whole path.
 */
#include "core/files/FilePathHelper.h"

#include "engine/base/Regex.h"

namespace core {
namespace {

std::string_view First(const engine::Regex& pattern, std::string_view path) { return pattern.First(path).value_or(""); }

}  // namespace

/// The last name of a path has an extension if something stands before its last dot.
std::string_view FilePathHelper::GetExName(std::string_view path)
{
    const auto slash = path.find_last_of("/\\");
    const auto dot = path.rfind('.');
    // "a/.png" has none, since its dot directly follows the slash.
    const bool has = slash != std::string_view::npos && dot != std::string_view::npos && dot > slash + 1;
    return has ? path.substr(dot + 1) : std::string_view();
}

std::string_view FilePathHelper::GetFileName(std::string_view path)
{
    // The lookbehind needs a separator in front, so a bare name gives nothing.
    static const engine::Regex pattern(R"((?<=\\)[^\\]+$|(?<=/)[^/]+$)");
    return First(pattern, path);
}

std::string_view FilePathHelper::GetPackName(std::string_view path)
{
    static const engine::Regex pattern(R"((?<=\\)[^\\\.]+$)");
    return First(pattern, path);
}

std::string_view FilePathHelper::GetTableName(std::string_view path)
{
    // Stops at the first dot of the name: "a\b.c.txt" gives "b".
    static const engine::Regex pattern(R"((?<=\\)[^\\\.]+(?=\.))");
    return First(pattern, path);
}

std::string_view FilePathHelper::RemoveExName(std::string_view path)
{
    static const engine::Regex pattern(R"([^\.]+(?=\.))");
    return pattern.First(path).value_or(path);
}

}  // namespace core
