/*
 * Text helpers that keep nothing between calls except two compiled regular expressions. The
 * pattern functions turn away empty input first, then build an engine::Regex for the one call and
 * copy what it finds into strings the caller owns. The version comparison consumes two views part
 * by part through TakeVersionPart. SubstringIndexOf returns a view into its input, so that input
 * has to outlive the result.
 */
#include "core/utils/StringTools.h"

#include <algorithm>

#include "engine/base/FrameworkException.h"
#include "engine/base/Regex.h"
#include "engine/base/Split.h"
#include "engine/base/Text.h"

namespace core {
namespace {

// Copies the views, so the result doesn't depend on the searched text staying alive.
std::vector<std::string> ToTexts(const std::vector<std::string_view>& parts) { return {parts.begin(), parts.end()}; }

/// Takes the next part of a version; one that is missing counts as 0.
std::int64_t TakeVersionPart(std::string_view& version)
{
    if (version.empty()) return 0;
    // The last part has no point behind it; both minimums then stop at the end, so "10" yields 10
    // and leaves the view empty.
    const auto point = std::min(version.find('.'), version.size());
    const auto part = engine::ParseInteger(version.substr(0, point));
    if (!part) throw engine::FrameworkException("A version has a part that is no number.");
    version.remove_prefix(std::min(point + 1, version.size()));
    return *part;
}

}  // namespace

std::string StringTools::GetFirstMatch(std::string_view text, std::string_view pattern)
{
    if (text.empty() || pattern.empty()) return {};
    return std::string(engine::Regex(pattern).First(text).value_or(""));
}

std::vector<std::string> StringTools::GetAllMatchs(std::string_view text, std::string_view pattern)
{
    if (text.empty() || pattern.empty()) return {};
    return ToTexts(engine::Regex(pattern).All(text));
}

std::vector<std::string> StringTools::Split(std::string_view text, std::string_view pattern)
{
    if (text.empty() || pattern.empty()) return {};
    return ToTexts(engine::Regex(pattern).Split(text));
}

std::vector<std::string> StringTools::SplitStr(std::string_view text, char separator)
{
    return text.empty() ? std::vector<std::string>() : ToTexts(engine::Split(text, separator));
}

std::string StringTools::Replace(std::string_view text, std::string_view pattern, std::string_view replacement)
{
    // An empty pattern gives an empty text too, not the text unchanged.
    if (text.empty() || pattern.empty()) return {};
    return engine::Regex(pattern).Replace(text, replacement);
}

std::string StringTools::RemoveReturn(std::string_view text)
{
    std::string line(text);
    std::erase_if(line, [](char character) { return character == '\r' || character == '\n'; });
    return line;
}

std::string StringTools::Format(std::string_view text, std::span<const engine::Value> arguments)
{
    static const engine::Regex placeholder(R"(\{[0-9]+\})");
    const std::size_t count = std::min(placeholder.All(text).size(), arguments.size());
    std::string filled(text);
    for (std::size_t i = 0; i < count; ++i) {
        const std::string mark = "{" + std::to_string(i) + "}";
        const std::string value = arguments[i].ToText();
        // The search goes on behind the inserted value; otherwise a value that contains its own
        // mark would be replaced without end.
        for (auto at = filled.find(mark); at != filled.npos; at = filled.find(mark, at + value.size()))
            filled.replace(at, mark.size(), value);
    }
    return filled;
}

std::string_view StringTools::SubstringIndexOf(std::string_view text, char character, int n)
{
    if (n < 0) return text;
    auto end = text.npos;
    // For "a/b/c" and n = 1, end becomes 1, then 3, and n falls below 0: the answer is "a/b". If
    // the character doesn't occur, end stays npos and the whole text comes back.
    for (auto at = text.find(character); at != text.npos && n >= 0; at = text.find(character, at + 1), --n) end = at;
    return text.substr(0, end);
}

bool StringTools::IsNumber(std::string_view text)
{
    static const engine::Regex number(R"(^\-?[0-9]+(\.[0-9]*)?$)");
    return number.Matches(text);
}

std::string StringTools::GetExName(std::string_view path)
{
    const auto point = path.rfind('.');
    return point == path.npos ? "" : std::string(path.substr(point + 1));
}

std::string StringTools::RemoveExName(std::string_view path)
{
    const auto point = path.rfind('.');
    // A name whose only point comes first, such as ".profile", stays whole; so does one without a
    // point, since npos reaches to the end.
    return std::string(point == 0 ? path : path.substr(0, point));
}

std::string StringTools::ChangePathFormat(std::string_view path)
{
    std::string changed(path);
    std::replace(changed.begin(), changed.end(), '\\', '/');
    return changed;
}

bool StringTools::isNeedUpdata(std::string_view newVersion, std::string_view currentVersion)
{
    if (currentVersion.empty()) return true;
    // Parts compare as numbers, and the first difference decides: "1.2.10" beats "1.2.9" because
    // 10 > 9. "1.2" and "1.2.0" are equal, as the missing part counts as 0.
    while (!newVersion.empty() || !currentVersion.empty()) {
        const std::int64_t offered = TakeVersionPart(newVersion);
        const std::int64_t present = TakeVersionPart(currentVersion);
        if (offered != present) return offered > present;
    }
    return false;
}

int StringTools::String2Unicode(std::string_view text)
{
    const std::u16string units = engine::ToUtf16(text);
    std::uint32_t number = 0;
    // The first unit fills the low 16 bits, the second the high ones: "AB" gives 0x00420041, which
    // is 4325441. An empty text gives 0, and a second unit from 0x8000 on makes the result
    // negative.
    for (std::size_t i = 0; i < std::min<std::size_t>(units.size(), 2); ++i)
        number |= std::uint32_t{units[i]} << (16 * i);
    return static_cast<int>(number);
}

std::vector<int> StringTools::String2Unicodes(std::string_view text)
{
    const std::u16string units = engine::ToUtf16(text);
    return {units.begin(), units.end()};
}

}  // namespace core
