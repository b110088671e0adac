/*
 * Runs PCRE2's 8-bit functions over UTF-8 text. The constructor compiles the pattern, and later
 * calls only read the compiled code. First and All step through the text with a Search, which
 * remembers where to go on; Split cuts the text at what All finds, while Replace leaves both
 * finding and writing to pcre2_substitute.
 */
#include "engine/base/Regex.h"

// Must stand before pcre2.h, which picks its function and type names by this width.
#define PCRE2_CODE_UNIT_WIDTH 8
#include <fmt/format.h>
#include <pcre2.h>

namespace engine {
namespace {

// A default-made view has a null pointer; PCRE2 gets an empty text instead.
PCRE2_SPTR Units(std::string_view text) { return reinterpret_cast<PCRE2_SPTR>(text.data() ? text.data() : ""); }

std::string Message(int code)
{
    std::array<PCRE2_UCHAR, 256> buffer{};
    pcre2_get_error_message(code, buffer.data(), buffer.size());
    return reinterpret_cast<const char*>(buffer.data());
}

/// Finds one match after the other in a text.
class Search {
public:
    Search(const pcre2_code* code, std::string_view text)
        : code(code), text(text), data(pcre2_match_data_create_from_pattern(code, nullptr), &pcre2_match_data_free)
    {
    }

    bool Next()
    {
        // Equal to the size is still allowed, since a pattern such as "$" matches empty at the
        // very end.
        if (next > text.size()) return false;
        const int found = pcre2_match(code, Units(text), text.size(), next, 0, data.get(), nullptr);
        if (found <= 0) return false;
        const auto match = Match();
        next = static_cast<std::size_t>(match.data() - text.data()) + match.size();
        // An empty match would otherwise be found at the same place forever.
        if (match.empty()) SkipCharacter();
        return true;
    }

    std::string_view Match() const
    {
        const std::size_t* ends = pcre2_get_ovector_pointer(data.get());
        return text.substr(ends[0], std::max(ends[0], ends[1]) - ends[0]);  // \K in a look-ahead swaps them
    }

private:
    void SkipCharacter()
    {
        // Goes on past continuation bytes (10xxxxxx), so the next search doesn't begin inside a
        // character. At the end of the text it steps beyond the size, which stops Next.
        do ++next;
        while (next < text.size() && (static_cast<unsigned char>(text[next]) & 0xC0) == 0x80);
    }

    const pcre2_code* code;
    std::string_view text;
    std::unique_ptr<pcre2_match_data, decltype(&pcre2_match_data_free)> data;
    std::size_t next = 0;
};

}  // namespace

Regex::Regex(std::string_view pattern)
{
    int error = 0;
    std::size_t place = 0;
    // With PCRE2_MATCH_INVALID_UTF, broken bytes in a text match nothing rather than making the
    // search fail.
    pcre2_code* compiled = pcre2_compile(Units(pattern), pattern.size(),
                                         PCRE2_UTF | PCRE2_UCP | PCRE2_MATCH_INVALID_UTF, &error, &place, nullptr);
    if (!compiled)
        throw std::invalid_argument(
            fmt::format("regular expression \"{}\", at {}: {}", pattern, place, Message(error)));
    code.reset(compiled, &pcre2_code_free);
}

std::optional<std::string_view> Regex::First(std::string_view text) const
{
    Search search(code.get(), text);
    return search.Next() ? std::optional(search.Match()) : std::nullopt;
}

std::vector<std::string_view> Regex::All(std::string_view text) const
{
    std::vector<std::string_view> matches;
    for (Search search(code.get(), text); search.Next();) matches.push_back(search.Match());
    return matches;
}

std::vector<std::string_view> Regex::Split(std::string_view text) const
{
    // One part more than there are matches: "," on "a,b," gives "a", "b" and an empty one.
    std::vector<std::string_view> parts;
    std::size_t start = 0;
    for (const auto match : All(text)) {
        const auto end = static_cast<std::size_t>(match.data() - text.data());
        parts.push_back(text.substr(start, end - start));
        start = end + match.size();
    }
    parts.push_back(text.substr(start));
    return parts;
}

std::string Regex::Replace(std::string_view text, std::string_view replacement) const
{
    constexpr auto options = PCRE2_SUBSTITUTE_GLOBAL | PCRE2_SUBSTITUTE_UNSET_EMPTY | PCRE2_SUBSTITUTE_OVERFLOW_LENGTH;
    const auto substitute = [&](std::uint32_t more, std::string& result, std::size_t& size) {
        size = result.size();
        return pcre2_substitute(code.get(), Units(text), text.size(), 0, options | more, nullptr, nullptr,
                                Units(replacement), replacement.size(), reinterpret_cast<PCRE2_UCHAR*>(result.data()),
                                &size);
    };
    // A first guess at the room. If it is too small, PCRE2_SUBSTITUTE_OVERFLOW_LENGTH makes the
    // call report the size needed, and the second call fits.
    std::string result(text.size() * 2 + 64, '\0');
    for (const std::uint32_t more : {0u, PCRE2_SUBSTITUTE_LITERAL}) {  // "cost: 5 $" names no group and means itself
        std::size_t size = 0;
        int count = substitute(more, result, size);
        if (count == PCRE2_ERROR_NOMEMORY) {
            result.resize(size);
            count = substitute(more, result, size);
        }
        if (count >= 0) return result.resize(size), result;
    }
    // Both readings of the replacement failed, so the text comes back unchanged.
    return std::string(text);
}

}  // namespace engine
