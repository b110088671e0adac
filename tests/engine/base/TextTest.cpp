/*
 * Checks the conversions between values and text: numbers shown by format, placeholders, numbers,
 * colours and dates read back, and strings compared and measured. The readers answer bad input
 * with an empty result, whereas a DateTime built from impossible parts throws. Lengths and ordinal
 * order count UTF-16 code units, although the strings themselves are UTF-8.
 */
#include "engine/base/Text.h"

#include <gmock/gmock.h>

#include <limits>

#include "engine/base/DateTime.h"
#include "engine/base/Format.h"
#include "engine/base/FrameworkException.h"

namespace engine {
namespace {

enum class Size { Small, Big };
std::span<const EnumEntry> EnumNames(Size)
{
    // Static, because the returned span only points at the table.
    static constexpr EnumEntry names[] = {{"Small", 0}, {"Big", 1}};
    return names;
}

TEST(Text, NumbersFollowTheirFormat)
{
    // Halves go away from zero: 0.125 is exact in binary and becomes 0.13. A result that rounds to
    // zero loses its sign. Without a format a number gets just the digits needed to read it back,
    // so 0.1f is 0.1, but 0.1 + 0.2 needs seventeen digits.
    const struct {
        Value value;
        std::string_view format, text;
    } cases[] = {
        {7, "D2", "07"},
        {-7, "D3", "-007"},
        {5, "00", "05"},
        {3, "F2", "3.00"},
        {0.125, "F2", "0.13"},
        {2.675, "F2", "2.67"},  // the nearest double lies below the half
        {9.999f, "F2", "10.00"},
        {-0.001, "F2", "0.00"},
        {0.5f, "0.000", "0.500"},
        {12.5, "0.##", "12.5"},
        {0.256, "P0", "26%"},
        {1, "P0", "100%"},
        {1.0f / 3, "G7", "0.3333333"},
        {0.1f, "", "0.1"},
        {0.1 + 0.2, "", "0.30000000000000004"},
        {16777216.0f, "", "16777216"},
        {2e9f, "", "2000000000"},
        {1e15, "", "1E+15"},
        {-0.00002, "", "-2E-05"},
        {0.0001, "", "0.0001"},
        {100.0, "", "100"},
        {std::numeric_limits<std::int64_t>::min(), "", "-9223372036854775808"},
        {glm::vec3(1, 2.5f, -3), "", "(1.00, 2.50, -3.00)"},
        {true, "", "True"},
        {Size::Big, "", "Big"},
        {nullptr, "", "null"},
    };
    for (const auto& [value, format, text] : cases) EXPECT_EQ(value.ToText(format), text) << format;
}

TEST(Text, PlaceholdersWithoutAValueStay)
{
    EXPECT_EQ(Format("{0:D2}h{1:D2}m", 3, 45), "03h45m");
    EXPECT_EQ(Format("{1:00} of {0}, {{0}}", "cats", 7), "07 of cats, {0}");
    // Index 3 has no argument, x is no index and the last brace never closes, so all three stay as
    // written.
    EXPECT_EQ(Format("{0} {3} {x} {", 1), "1 {3} {x} {");
}

TEST(Text, OnlyWholeNumbersAreRead)
{
    EXPECT_EQ(ParseInteger(" +42 "), 42);
    EXPECT_EQ(ParseInteger("4.2"), std::nullopt);
    // One more than the largest 64-bit integer gives nothing instead of wrapping around.
    EXPECT_EQ(ParseInteger("9223372036854775808"), std::nullopt);
    EXPECT_EQ(ParseNumber("-1.5E3"), -1500);
    // A number too small for a float becomes 0, while 1e999, too large for a double, is refused
    // below.
    EXPECT_EQ(ParseFloat("1e-60"), 0);
    for (const char* text : {"", "1x", "nan", "inf", "1e999", "--1", "+-1"})
        EXPECT_EQ(ParseNumber(text), std::nullopt) << text;
}

TEST(Text, ColoursHaveThreeOrFourPairsOfDigits)
{
    // A pair of digits is divided by 255: hexadecimal 33 is 51, and 51 / 255 = 0.2. Without a
    // fourth pair alpha is 1.
    EXPECT_EQ(ParseColor("#Ff0033"), glm::vec4(1, 0, 0.2f, 1));
    EXPECT_EQ(ParseColor("#00ff0066"), glm::vec4(0, 1, 0, 0.4f));
    for (const char* text : {"", "red", "#12345", "#12345g"}) EXPECT_FALSE(ParseColor(text)) << text;
}

TEST(Text, OrdinalOrderCountsCodeUnits)
{
    // U+1F431 is written as a pair of units that begins with D83D: before U+FF01, though greater.
    EXPECT_LT(CompareOrdinal("\U0001F431", "\uFF01"), 0);
    EXPECT_GT(CompareOrdinal("\uFF01", "\U0001F431"), 0);
    EXPECT_GT(CompareOrdinal("\U0001F431", "\u732B"), 0);
    EXPECT_LT(CompareOrdinal("B", "a"), 0);
    EXPECT_LT(CompareOrdinal("a", "ab"), 0);
    EXPECT_EQ(CompareOrdinal("a", "a"), 0);
    EXPECT_GT(CompareCultural("B", "a"), 0);
}

TEST(Text, LengthsCountCodeUnits)
{
    const std::string text = "a\u732B\U0001F431z";
    // Three characters take one unit each and U+1F431 takes two.
    EXPECT_EQ(Utf16Length(text), 5u);
    EXPECT_EQ(FromUtf16(ToUtf16(text)), text);
    EXPECT_EQ(ToUtf16("\xff"), u"\uFFFD");
    EXPECT_EQ(ToLower("\u00C4\u0416-ABC\u732B"), "\u00E4\u0436-abc\u732B");
}

TEST(DateTime, ShowsAndReadsPatterns)
{
    const DateTime date(2025, 1, 31, 9, 5, 7, 42);
    EXPECT_EQ(ToText(date, "yyyy-MM-dd HH:mm:ss"), "2025-01-31 09:05:07");
    EXPECT_EQ(ToText(date, "HH:mm:ss:fff"), "09:05:07:042");
    EXPECT_EQ(ToText(date, "F"), "Friday, January 31, 2025 9:05:07 AM");
    EXPECT_EQ(ToText(date, "d") + "-" + ToText(date, "t"), "1/31/2025-9:05 AM");
    EXPECT_EQ(ToText(DateTime(), "D"), "Monday, January 1, 0001");

    // Both patterns carry the milliseconds; without fff the 42 would be lost and the dates would
    // differ.
    for (const char* pattern : {"yyyy-MM-dd HH:mm:ss:fff", "dddd, MMMM d, yyyy h:mm:ss.fff tt"})
        EXPECT_EQ(ParseDateTime(ToText(date, pattern), pattern), date) << pattern;
    for (const char* text : {"2025-02-29", "2025-2-28", "2025-02-28 ", "x", ""})
        EXPECT_FALSE(ParseDateTime(text, "yyyy-MM-dd")) << text;
    EXPECT_THROW(DateTime(2025, 1, 31, 24), FrameworkException);
}

TEST(DateTime, CountsFromBothStarts)
{
    EXPECT_EQ(DateTime(1970, 1, 1, 8).UnixMilliseconds(), 8 * 3600 * 1000);
    EXPECT_EQ(DateTime(1, 1, 1), DateTime());
    // The millisecond before 1970 has to fall into 1969; a division that cuts toward zero would
    // put it on the first day of 1970.
    EXPECT_EQ(DateTime::FromUnixMilliseconds(-1).GetParts().year, 1969);
    EXPECT_EQ(DateTime(2024, 2, 28, 23).AddDays(1).Date(), DateTime(2024, 2, 29));
}

}  // namespace
}  // namespace engine
