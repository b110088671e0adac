#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Value.h"

namespace core {

/// Small operations on texts. Patterns are regular expressions with look-ahead and look-behind. Where there is no
/// match, or no text or pattern at all, the answer is empty.
class StringTools {
public:
    static std::string GetFirstMatch(std::string_view text, std::string_view pattern);
    static std::vector<std::string> GetAllMatchs(std::string_view text, std::string_view pattern);
    static std::vector<std::string> Split(std::string_view text, std::string_view pattern);
    static std::vector<std::string> SplitStr(std::string_view text, char separator);  ///< empty parts are kept
    static std::string Replace(std::string_view text, std::string_view pattern, std::string_view replacement);
    static std::string RemoveReturn(std::string_view text);  ///< without line breaks

    /// Fills "{0}", "{1}" … as far as there are arguments, but no higher number than there are placeholders: a lone
    /// "{1}" stays.
    static std::string Format(std::string_view text, std::span<const engine::Value> arguments);
    /// The text before the n-th occurrence, counted from 0, or before the last if there are fewer.
    static std::string_view SubstringIndexOf(std::string_view text, char character, int n);
    static bool IsNumber(std::string_view text);  ///< "-12", "3.5", "3."

    // --- file names
    static std::string GetExName(std::string_view path);     ///< what follows the last point
    static std::string RemoveExName(std::string_view path);  ///< and what stands before it
    static std::string ChangePathFormat(std::string_view path);

    /// Whether a version such as "1.2.10" is newer than the current one. Without a current one it is.
    static bool isNeedUpdata(std::string_view newVersion, std::string_view currentVersion);

    /// The first two UTF-16 code units as one number; the units one by one.
    static int String2Unicode(std::string_view text);
    static std::vector<int> String2Unicodes(std::string_view text);
};

}  // namespace core
