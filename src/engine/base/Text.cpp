/*
 * Writes numbers and vectors as text, reads numbers and colors back, and handles case, order and
 * UTF-16 for UTF-8 strings. Numbers with a format mostly pass through Digits, a decimal string
 * split at the point, so rounding and padding work on characters, not on binary values. Floating
 * values without a format or with "G" go through FromScientific instead, which places the point by
 * the exponent. The number parsers trim first and return none unless the whole text fits.
 * Transcoding goes one code point at a time, with U+FFFD for ill-formed input.
 */
#include "engine/base/Text.h"

#include <fmt/format.h>
#include <unicode/uchar.h>
#include <unicode/ucol.h>
#include <unicode/utf16.h>
#include <unicode/utf8.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdlib>
#include <utility>

namespace engine {
namespace {

/// A number written out in full, before it is cut to a format.
struct Digits {
    bool negative = false;
    std::string whole;
    std::string fraction;

    bool IsZero() const { return (whole + fraction).find_first_not_of('0') == std::string::npos; }

    /// Exactly this many decimals; halves go away from zero.
    void RoundTo(std::size_t decimals)
    {
        // Only the first digit dropped decides. For 9.96 to one decimal it is '6': "99" carries to
        // "00", a '1' goes in front, and "100" is cut into "10" and "0".
        const bool up = fraction.size() > decimals && fraction[decimals] >= '5';
        fraction.resize(decimals, '0');
        if (!up) return;
        std::string all = whole + fraction;
        auto digit = all.rbegin();
        for (; digit != all.rend() && *digit == '9'; ++digit) *digit = '0';
        if (digit == all.rend())
            all.insert(0, 1, '1');
        else
            ++*digit;
        whole = all.substr(0, all.size() - decimals);
        fraction = all.substr(all.size() - decimals);
    }

    std::string Text() const
    {
        // The sign goes once nothing but zeros is left, so -0.001 rounded to two decimals reads
        // "0.00".
        std::string text = negative && !IsZero() ? "-" : "";
        text += whole;
        if (!fraction.empty()) text += "." + fraction;
        return text;
    }
};

std::string PadLeft(std::string digits, std::size_t width)
{
    if (digits.size() < width) digits.insert(0, width - digits.size(), '0');
    return digits;
}

/// "0.00#": so many digits at least before and after the point, with what stands around them.
std::string FormatPattern(Digits number, std::string_view pattern)
{
    const auto first = pattern.find_first_of("0#.");
    if (first == std::string_view::npos) return std::string(pattern);
    const auto last = std::min(pattern.find_first_not_of("0#.", first), pattern.size());
    const std::string_view shape = pattern.substr(first, last - first);
    const std::string_view before = shape.substr(0, shape.find('.'));
    const std::string_view after = shape.substr(std::min(before.size() + 1, shape.size()));

    number.RoundTo(after.size());
    // Rounding fills every place; zeros under a '#' then go again. "0.0##" makes the fraction of
    // 1.5 first "500", then "5", as only one '0' stands behind the point.
    const auto needed = static_cast<std::size_t>(std::count(after.begin(), after.end(), '0'));
    while (number.fraction.size() > needed && number.fraction.back() == '0') number.fraction.pop_back();
    // All leading zeros go, even the only one, and the '0's before the point bring back what they
    // ask for: 0.5 is ".5" by "#.0" but "00.5" by "00.0".
    number.whole.erase(0, std::min(number.whole.find_first_not_of('0'), number.whole.size()));
    number.whole = PadLeft(number.whole, static_cast<std::size_t>(std::count(before.begin(), before.end(), '0')));

    // Taken after rounding, and put before the pattern's own leading text: -5 by "$0.00" gives
    // "-$5.00".
    const std::string sign = number.negative && !number.IsZero() ? "-" : "";
    number.negative = false;
    return sign + std::string(pattern.substr(0, first)) + number.Text() + std::string(pattern.substr(last));
}

/// A letter with at most two digits behind it, such as "F2"; anything else is a pattern.
bool IsStandard(std::string_view format)
{
    return !format.empty() && std::isalpha(static_cast<unsigned char>(format[0])) && format.size() <= 3 &&
           format.find_first_not_of("0123456789", 1) == std::string_view::npos;
}

int Precision(std::string_view format, int fallback)
{
    return format.size() > 1 ? std::atoi(std::string(format.substr(1)).c_str()) : fallback;
}

std::string FormatNumber(Digits number, std::string_view format)
{
    if (!IsStandard(format)) return FormatPattern(std::move(number), format);
    switch (format[0]) {
        case 'P':
        case 'p':
            // Multiplies by 100 by moving two digits over the point, without arithmetic: 0.256
            // becomes "025" and "6", the leading zero goes, and "P0" rounds it to "26%".
            number.fraction.resize(std::max<std::size_t>(number.fraction.size(), 2), '0');
            number.whole += number.fraction.substr(0, 2);
            number.fraction.erase(0, 2);
            // One digit stays, so that 0 reads "0" rather than nothing.
            number.whole.erase(0, std::min(number.whole.find_first_not_of('0'), number.whole.size() - 1));
            number.RoundTo(Precision(format, 2));
            return number.Text() + "%";
        case 'D':
        case 'd':
            number.RoundTo(0);
            // The width counts digits alone: -5 by "D2" is "-05".
            number.whole = PadLeft(number.whole, Precision(format, 1));
            return number.Text();
        default:
            number.RoundTo(Precision(format, 2));
            return number.Text();
    }
}

/// From "1.25e-05": plain between 0.0001 and 10^`limit`, else as "1.25E-05".
std::string FromScientific(std::string_view text, int limit)
{
    const auto e = text.find('e');
    const int exponent = std::atoi(std::string(text.substr(e + 1)).c_str());
    std::string sign = text[0] == '-' ? "-" : "";
    std::string digits(text.substr(sign.size(), e - sign.size()));
    std::erase(digits, '.');
    digits.erase(std::max<std::size_t>(digits.find_last_not_of('0') + 1, 1));
    if (digits == "0") return "0";

    if (exponent < -4 || exponent >= limit) {
        if (digits.size() > 1) digits.insert(1, 1, '.');
        return fmt::format("{}{}E{}{:02}", sign, digits, exponent < 0 ? '-' : '+', std::abs(exponent));
    }
    // 1.25e-03 has the digits "125": two zeros go in after "0.", giving "0.00125".
    if (exponent < 0) return sign + "0." + std::string(-exponent - 1, '0') + digits;
    // So many digits stand before the point: 1.2e+03 needs four, so "12" is filled up to "1200";
    // 1.25e+01 needs two and becomes "12.5".
    const auto whole = static_cast<std::size_t>(exponent) + 1;
    if (digits.size() <= whole) return sign + digits + std::string(whole - digits.size(), '0');
    return sign + digits.insert(whole, 1, '.');
}

template <class T>
std::string FloatingText(T value, std::string_view format)
{
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value < 0 ? "-Infinity" : "Infinity";

    const bool general = IsStandard(format) && (format[0] == 'G' || format[0] == 'g');
    if (general && format.size() > 1) {
        const int precision = std::max(Precision(format, 1), 1);
        // Scientific text has one digit before the point, hence one decimal fewer than significant
        // digits. The precision is also the limit for plain writing: 1234567 by "G3" gives
        // "1.23E+06".
        return FromScientific(fmt::format("{:.{}e}", value, precision - 1), precision);
    }
    if (format.empty() || general) {
        constexpr int kPlainDigits = 15;
        char buffer[64];
        const auto end = std::to_chars(buffer, std::end(buffer), value, std::chars_format::scientific).ptr;
        return FromScientific({buffer, end}, kPlainDigits);
    }
    // So many decimals that no half is taken for one that it isn't.
    constexpr int kDecimals = 40;
    // The long expansion keeps the double 2.675, stored as slightly less, from rounding up: "F2"
    // gives "2.67". The sign travels apart, so the digits are those of the absolute value.
    const std::string full = fmt::format("{:.{}f}", std::abs(value), kDecimals);
    const auto point = full.find('.');
    return FormatNumber({std::signbit(value), full.substr(0, point), full.substr(point + 1)}, format);
}

template <class T>
std::optional<T> ParseFloating(std::string_view text)
{
    text = Trim(text);
    // from_chars takes no leading plus. Before a minus it stays, so that "+-5" is refused instead
    // of read as -5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    // from_chars would also read "inf" and "nan"; this keeps them out.
    if (text.find_first_not_of("0123456789.eE+-") != std::string_view::npos) return std::nullopt;
    T value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The end is checked before the range, since from_chars sets it even for a number out of
    // range: "1e999x" is no number at all.
    if (error == std::errc::invalid_argument || end != text.data() + text.size()) return std::nullopt;
    if (error == std::errc::result_out_of_range) {
        // A negative exponent tells underflow, read as zero, from overflow, read as none: "1e-999"
        // against "1e999".
        if (text.find("e-") == std::string_view::npos && text.find("E-") == std::string_view::npos) return std::nullopt;
        return T{0};  // too small to be told from nothing
    }
    return value;
}

template <class V>
std::string VectorText(const V& vector, std::string_view format)
{
    std::string text = "(";
    for (int i = 0; i < V::length(); ++i)
        text += (i ? ", " : "") + ToText(vector[i], format.empty() ? std::string_view("F2") : format);
    return text + ")";
}

// Moves `at` past the character it returns. Ill-formed bytes give U+FFFD and still move it on, so
// the loops that call this come to an end.
UChar32 NextCharacter(std::string_view text, std::size_t& at)
{
    UChar32 character;
    U8_NEXT_OR_FFFD(text.data(), at, text.size(), character);
    return character;
}

void AppendUtf8(std::string& text, UChar32 character)
{
    char bytes[U8_MAX_LENGTH];
    int length = 0;
    // This macro checks nothing, so the character must be a valid code point, as those from the
    // OR_FFFD macros are.
    U8_APPEND_UNSAFE(bytes, length, character);
    text.append(bytes, length);
}

}  // namespace

std::string ToText(bool value, std::string_view) { return value ? "True" : "False"; }

std::string ToText(std::int64_t value, std::string_view format)
{
    if (format.empty()) return fmt::format_int(value).str();
    std::string digits = fmt::format_int(value).str();
    // The minus is cut from the text rather than the value negated, since the lowest int64 has no
    // positive counterpart.
    if (value < 0) digits.erase(0, 1);
    return FormatDigits(value < 0, std::move(digits), format);
}

std::string ToText(std::uint64_t value, std::string_view format)
{
    return FormatDigits(false, fmt::format_int(value).str(), format);
}

std::string ToText(float value, std::string_view format) { return FloatingText(value, format); }
std::string ToText(double value, std::string_view format) { return FloatingText(value, format); }

std::string ToText(const glm::vec2& value, std::string_view format) { return VectorText(value, format); }
std::string ToText(const glm::vec3& value, std::string_view format) { return VectorText(value, format); }
std::string ToText(const glm::vec4& value, std::string_view format) { return VectorText(value, format); }

std::string FormatDigits(bool negative, std::string digits, std::string_view format)
{
    Digits number{negative, std::move(digits), {}};
    return format.empty() || format == "G" ? number.Text() : FormatNumber(std::move(number), format);
}

std::optional<std::int64_t> ParseInteger(std::string_view text)
{
    text = Trim(text);
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    std::int64_t value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return value;
}

std::optional<int> ParseInt(std::string_view text)
{
    const auto number = ParseInteger(text);
    return number && std::in_range<int>(*number) ? std::optional(static_cast<int>(*number)) : std::nullopt;
}

std::optional<double> ParseNumber(std::string_view text) { return ParseFloating<double>(text); }
std::optional<float> ParseFloat(std::string_view text) { return ParseFloating<float>(text); }

std::optional<glm::vec4> ParseColor(std::string_view text)
{
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return std::nullopt;
    // Alpha stays 1 when only six digits follow.
    glm::vec4 color(1);
    for (int i = 0; i * 2 + 1 < static_cast<int>(text.size()); ++i) {
        unsigned part = 0;
        const char* begin = text.data() + 1 + i * 2;
        // A pair with a bad second digit, such as "1g", stops after one character and is refused.
        if (std::from_chars(begin, begin + 2, part, 16).ptr != begin + 2) return std::nullopt;
        color[i] = static_cast<float>(part) / 255;
    }
    return color;
}

std::string_view Trim(std::string_view text)
{
    constexpr std::string_view kBlanks = " \t\r\n\v\f";
    const auto first = text.find_first_not_of(kBlanks);
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(kBlanks) + 1 - first);
}

std::string ToLower(std::string_view text)
{
    std::string lower;
    lower.reserve(text.size());
    for (std::size_t at = 0; at < text.size();) {
        const char letter = text[at];
        if (static_cast<unsigned char>(letter) < 0x80) {
            lower += letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter + ('a' - 'A')) : letter;
            ++at;
        } else {
            // Maps one code point to one, whatever its place in a word; the number of bytes may
            // change.
            AppendUtf8(lower, u_tolower(NextCharacter(text, at)));
        }
    }
    return lower;
}

int CompareOrdinal(std::string_view a, std::string_view b)
{
    const auto [left, right] = std::mismatch(a.begin(), a.end(), b.begin(), b.end());
    // One text is the start of the other, or both are equal: the shorter comes first.
    if (left == a.end() || right == b.end()) return (left != a.end()) - (right != b.end());
    // char may be signed, which would put bytes from 0x80 up before ASCII.
    const auto x = static_cast<unsigned char>(*left);
    const auto y = static_cast<unsigned char>(*right);
    // UTF-8 sorts like UTF-16 but for the characters written as pairs: these come before U+E000 and what follows it.
    constexpr unsigned char kPair = 0xF0;
    // U+E000 begins with byte 0xEE, and characters beyond U+FFFF with 0xF0 or more. So U+1F600
    // (0xF0) comes before U+FF01 (0xEF), as its first UTF-16 unit, 0xD83D, is below 0xFF01.
    constexpr unsigned char kAfterPairs = 0xEE;
    if (x >= kPair && y >= kAfterPairs && y < kPair) return -1;
    if (y >= kPair && x >= kAfterPairs && x < kPair) return 1;
    return x < y ? -1 : 1;
}

int CompareCultural(std::string_view a, std::string_view b)
{
    // Opened once, at the first call, and kept for the whole run; if ICU can't open it, the order
    // is ordinal.
    static const UCollator* const collator = [] {
        UErrorCode error = U_ZERO_ERROR;
        return ucol_open("en_US", &error);
    }();
    if (!collator) return CompareOrdinal(a, b);
    UErrorCode error = U_ZERO_ERROR;
    return ucol_strcollUTF8(collator, a.data(), static_cast<int>(a.size()), b.data(), static_cast<int>(b.size()),
                            &error);
}

std::size_t Utf16Length(std::string_view text)
{
    std::size_t length = 0;
    for (std::size_t at = 0; at < text.size();) length += U16_LENGTH(NextCharacter(text, at));
    return length;
}

std::u16string ToUtf16(std::string_view text)
{
    std::u16string units;
    // Enough for any text: no character takes more UTF-16 units than UTF-8 bytes.
    units.reserve(text.size());
    for (std::size_t at = 0; at < text.size();) {
        const UChar32 character = NextCharacter(text, at);
        if (character > 0xFFFF) units += static_cast<char16_t>(U16_LEAD(character));
        units += static_cast<char16_t>(character > 0xFFFF ? U16_TRAIL(character) : character);
    }
    return units;
}

std::string FromUtf16(std::u16string_view text)
{
    std::string utf8;
    utf8.reserve(text.size());
    for (std::size_t at = 0; at < text.size();) {
        UChar32 character;
        // A surrogate without its partner becomes U+FFFD.
        U16_NEXT_OR_FFFD(text.data(), at, text.size(), character);
        AppendUtf8(utf8, character);
    }
    return utf8;
}

}  // namespace engine
