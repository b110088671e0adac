#pragma once

#include <string_view>

namespace core {

/// Names cut out of paths; empty if there is no such part. The results point into the given path.
class FilePathHelper {
public:
    static std::string_view GetExName(std::string_view path);     ///< "png" of "a/b/c.png"
    static std::string_view GetFileName(std::string_view path);   ///< "c.png"
    static std::string_view GetPackName(std::string_view path);   ///< "b" of "a\b"; none if it has a dot
    static std::string_view GetTableName(std::string_view path);  ///< "b" of "a\b.txt"
    static std::string_view RemoveExName(std::string_view path);  ///< up to the first dot; all of it without one
};

}  // namespace core
