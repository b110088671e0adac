/*
 * Turns UTF-8 text with tags into plain characters and a list of spans that say how the text looks
 * from a given character on. The reader goes through the text once: a known tag changes the stacks
 * of sizes and colors or the count of bold, and starts a new span; everything else is decoded and
 * appended. A tag that can't be read stays in the text as it stands.
 */
#include "engine/ui/text/Markup.h"

#include <algorithm>
#include <charconv>
#include <utility>

#include "engine/base/Text.h"

namespace engine {

namespace {

constexpr std::pair<std::string_view, std::uint32_t> kColorNames[] = {
    {"aqua", 0x00ffff},      {"black", 0x000000},   {"blue", 0x0000ff},    {"brown", 0xa52a2a},  {"cyan", 0x00ffff},
    {"darkblue", 0x0000a0},  {"fuchsia", 0xff00ff}, {"gray", 0x808080},    {"green", 0x008000},  {"grey", 0x808080},
    {"lightblue", 0xadd8e6}, {"lime", 0x00ff00},    {"magenta", 0xff00ff}, {"maroon", 0x800000}, {"navy", 0x000080},
    {"olive", 0x808000},     {"orange", 0xffa500},  {"purple", 0x800080},  {"red", 0xff0000},    {"silver", 0xc0c0c0},
    {"teal", 0x008080},      {"white", 0xffffff},   {"yellow", 0xffff00},
};

std::optional<glm::vec4> ReadColor(std::string_view text)
{
    if (text.starts_with('#')) return ParseColor(text);
    const auto* named = std::ranges::find(kColorNames, text, &std::pair<std::string_view, std::uint32_t>::first);
    if (named == std::end(kColorNames)) return std::nullopt;
    const std::uint32_t rgb = named->second;
    // An orange of 0xffa500 splits into 255, 165 and 0 and becomes 1, 0.647 and 0, with full
    // alpha.
    return glm::vec4(rgb >> 16, rgb >> 8 & 0xff, rgb & 0xff, 255) / 255.0f;
}

template <class Number>
std::optional<Number> ReadNumber(std::string_view text)
{
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The number must fill the whole text: "12px" and an empty value are refused. So are negative
    // numbers, those above 10000 and, as it fails both comparisons, a NaN.
    const bool whole = error == std::errc() && end == text.data() + text.size();
    return whole && number >= 0 && number <= 10000 ? std::optional(number) : std::nullopt;
}

/// Reads the next character and moves past it. Bytes that are no UTF-8 read as U+FFFD, one by one.
char32_t TakeCharacter(std::string_view& text)
{
    const auto byte = [&](std::size_t index) { return static_cast<unsigned char>(text[index]); };
    const unsigned char first = byte(0);
    // The leading bits of the first byte tell the length; 0 marks a byte that can't begin a
    // character. For C3 A9 the length is 2, the mask 0x1f leaves 3, and 3 << 6 | 0x29 is U+00E9.
    const std::size_t length = first < 0x80 ? 1 : first >> 5 == 6 ? 2 : first >> 4 == 14 ? 3 : first >> 3 == 30 ? 4 : 0;
    char32_t character = length > 1 ? first & (0x7f >> length) : first;
    // A character cut off by the end of the text fails here, before the loop could read past it.
    bool valid = length > 0 && length <= text.size();
    for (std::size_t i = 1; valid && i < length; ++i) {
        valid = byte(i) >> 6 == 2;
        character = character << 6 | (byte(i) & 0x3f);
    }
    constexpr char32_t kLowest[] = {0, 0, 0x80, 0x800, 0x10000};
    // Refuses characters written with more bytes than they need, such as C0 80 for 0, and the
    // surrogates D800 to DFFF, which are those that give 0x1b when shifted by 11.
    valid = valid && character >= kLowest[length] && character < 0x110000 && character >> 11 != 0x1b;
    text.remove_prefix(valid ? length : 1);
    return valid ? character : 0xFFFD;
}

class MarkupReader {
public:
    MarkedText Read(std::string_view text, bool withTags)
    {
        result.characters.reserve(text.size());
        // `BeginSpan` looks at the last span, so there has to be one from the start. It also makes
        // the first begin at 0.
        result.spans.emplace_back();
        while (!text.empty())
            if (!withTags || text.front() != '<' || !TakeTag(text)) Append(TakeCharacter(text));
        return std::move(result);
    }

private:
    void Append(char32_t character)
    {
        // Tabs become blanks. Of the other control characters below the blank only the line feed
        // is kept.
        if (character == '\t') character = ' ';
        if (character >= ' ' || character == '\n') result.characters.push_back(character);
    }

    /// False, and nothing taken, if the text doesn't begin with a tag that we know.
    bool TakeTag(std::string_view& text)
    {
        const std::size_t end = text.find('>');
        if (end == text.npos) return false;
        const std::string_view tag = text.substr(1, end - 1);
        if (!Apply(tag)) return false;
        text.remove_prefix(end + 1);
        return true;
    }

    bool Apply(std::string_view tag)
    {
        const std::size_t equals = tag.find('=');
        const std::string_view name = tag.substr(0, equals);
        const std::string_view value = equals == tag.npos ? "" : tag.substr(equals + 1);
        if (tag == "b") {
            // A count, not a flag: in "<b>a<b>b</b>c</b>" the c is still bold. End tags with
            // nothing to end are taken out of the text and change nothing.
            ++bold;
        } else if (tag == "/b") {
            bold = std::max(0, bold - 1);
        } else if (tag == "/size") {
            if (!sizes.empty()) sizes.pop_back();
        } else if (tag == "/color") {
            if (!colors.empty()) colors.pop_back();
        } else if (name == "size") {
            const auto size = ReadNumber<float>(value);
            if (!size) return false;
            sizes.push_back(*size);
        } else if (name == "color") {
            const auto color = ReadColor(value);
            if (!color) return false;
            colors.push_back(*color);
        } else if (name == "sprite") {
            const auto sprite = ReadNumber<int>(value);
            if (!sprite) return false;
            // The icon's span begins before its character is added, and the call below begins the
            // next one after it. So it covers exactly one character.
            BeginSpan(*sprite);
            result.characters.push_back(kIconCharacter);
        } else {
            return false;
        }
        BeginSpan();
        return true;
    }

    void BeginSpan(int sprite = -1)
    {
        TextSpan span;
        span.begin = static_cast<std::uint32_t>(result.characters.size());
        span.size = sizes.empty() ? 0 : sizes.back();
        if (!colors.empty()) span.color = colors.back();
        span.bold = bold > 0;
        span.sprite = sprite;
        // Tags with no character between them share one span: "<b><size=20>Hi" has a single one at
        // 0, bold and of size 20. Without this, spans of no length would pile up.
        if (result.spans.back().begin == span.begin)
            result.spans.back() = span;
        else
            result.spans.push_back(span);
    }

    MarkedText result;
    std::vector<float> sizes;
    std::vector<glm::vec4> colors;
    int bold = 0;
};

}  // namespace

MarkedText ReadMarkup(std::string_view text) { return MarkupReader().Read(text, true); }
MarkedText ReadPlain(std::string_view text) { return MarkupReader().Read(text, false); }

}  // namespace engine
