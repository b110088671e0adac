#include "engine/base/Format.h"

#include <charconv>

namespace engine {
namespace {

/// What "0:D2" asks for, or nothing if it isn't a placeholder with a value.
bool AppendValue(std::string& result, std::string_view placeholder, std::span<const Value> values)
{
    std::size_t index = 0;
    const char* end = placeholder.data() + placeholder.size();
    const auto [rest, error] = std::from_chars(placeholder.data(), end, index);
    if (error != std::errc() || index >= values.size() || (rest != end && *rest != ':')) return false;
    result += values[index].ToText(rest == end ? std::string_view() : std::string_view(rest + 1, end));
    return true;
}

}  // namespace

std::string Format(std::string_view text, std::span<const Value> values)
{
    std::string result;
    result.reserve(text.size() + values.size() * 8);
    for (std::size_t at = 0; at < text.size();) {
        const auto brace = std::min(text.find_first_of("{}", at), text.size());
        result += text.substr(at, brace - at);
        at = brace;
        if (at == text.size()) break;

        const bool isDouble = at + 1 < text.size() && text[at + 1] == text[at];
        const auto close = isDouble || text[at] == '}' ? std::string_view::npos : text.find('}', at);
        if (close != std::string_view::npos && AppendValue(result, text.substr(at + 1, close - at - 1), values)) {
            at = close + 1;
        } else {
            result += text[at];
            at += isDouble ? 2 : 1;
        }
    }
    return result;
}

}  // namespace engine
