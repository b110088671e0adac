#include "engine/ui/text/LineBreaks.h"

#include <unicode/ubrk.h>
#include <unicode/uchar.h>

#include <memory>

#include "engine/ui/text/Markup.h"

namespace engine {

namespace {

bool IsHangul(char32_t c) { return (c >= 0xAC00 && c < 0xD7A4) || (c >= 0x1100 && c < 0x1200); }
bool IsWide(char32_t c) { return c >= 0x2E80 && c < 0x30000 && !IsHangul(c); }

/// What the general rules miss. Korean parts its words with blanks: nobody likes a break inside one. Chinese uses the
/// quotation marks of English, but has no blanks around them. An icon belongs to the number behind it.
LineBreak BreakBetween(char32_t a, char32_t b, bool allowed)
{
    const bool opens = (b == U'“' || b == U'‘') && IsWide(a) && u_charType(a) != U_START_PUNCTUATION;
    const bool closed = (a == U'”' || a == U'’') && IsWide(b) && u_isalpha(b);
    const bool together = (IsHangul(a) && IsHangul(b)) || a == kIconCharacter;
    return (allowed && !together) || opens || closed ? LineBreak::Allowed : LineBreak::None;
}

}  // namespace

bool IsBlank(char32_t c) { return c == ' ' || c == 0xA0 || c == 0x3000 || (c >= 0x2000 && c <= 0x200B); }

std::vector<LineBreak> FindLineBreaks(const std::u32string& characters)
{
    std::u16string text;
    std::vector<std::uint32_t> ends;  // for each code unit the character that it belongs to
    for (std::uint32_t i = 0; i < characters.size(); ++i) {
        const char32_t c = characters[i];
        if (c >= 0x10000) text.push_back(static_cast<char16_t>(0xD7C0 + (c >> 10)));
        text.push_back(static_cast<char16_t>(c >= 0x10000 ? 0xDC00 | (c & 0x3FF) : c));
        ends.resize(text.size(), i);
    }
    std::vector<bool> allowed(characters.size());
    UErrorCode error = U_ZERO_ERROR;
    constexpr const char* kWholeWords = "ja@lw=phrase";  // in Chinese too; other languages have the general rules
    static const std::unique_ptr<UBreakIterator, void (*)(UBreakIterator*)> breaker(
        ubrk_open(UBRK_LINE, kWholeWords, nullptr, 0, &error), ubrk_close);
    ubrk_setText(breaker.get(), text.data(), static_cast<std::int32_t>(text.size()), &error);
    for (std::int32_t end; U_SUCCESS(error) && (end = ubrk_next(breaker.get())) != UBRK_DONE;)
        allowed[ends[end - 1]] = true;

    std::vector<LineBreak> breaks(characters.size(), LineBreak::None);
    for (std::size_t i = 0; i < characters.size(); ++i) {
        if (characters[i] == '\n')
            breaks[i] = LineBreak::Forced;
        else if (i + 1 < characters.size())
            breaks[i] = BreakBetween(characters[i], characters[i + 1], allowed[i]);
    }
    return breaks;
}

}  // namespace engine
