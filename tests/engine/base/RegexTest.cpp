/*
 * Checks matching over UTF-8 text: what First, All, Matches, Split and Replace answer, and what a
 * malformed pattern throws.
 */
#include "engine/base/Regex.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

using testing::ElementsAre;

TEST(RegexTest, FindsWithLookBehindAndInAnyScript)
{
    EXPECT_EQ(Regex("(?<=\\.)[^.]+$").First("file.tar.gz"), "gz");
    EXPECT_EQ(Regex("(?<=\\.)[^.]+$").First("file"), std::nullopt);
    EXPECT_THAT(Regex("\\w+").All("猫 café 3"), ElementsAre("猫", "café", "3"));
    // An empty pattern matches before each character and at the end; é counts once despite its two
    // bytes.
    EXPECT_THAT(Regex("").All("é!"), ElementsAre("", "", ""));
    EXPECT_TRUE(
        Regex("b").Matches("a\xFF"
                           "b"))
        << "broken UTF-8";
    EXPECT_FALSE(Regex("a").Matches({}));
}

TEST(RegexTest, SplitsAndReplaces)
{
    // The pair \r\n comes first among the alternatives, or it would count as two breaks.
    EXPECT_THAT(Regex("\r\n|\r|\n").Split("a\r\nb\n\n"), ElementsAre("a", "b", "", ""));
    EXPECT_THAT(Regex(",").Split(""), ElementsAre(""));
    EXPECT_EQ(Regex("(\\w)(\\w)").Replace("abcd!", "$2$1"), "badc!");
    EXPECT_EQ(Regex("€").Replace("5 €", "$"), "5 $");
    EXPECT_EQ(Regex("a").Replace("aaa", std::string(100, 'x')), std::string(300, 'x'));
}

TEST(RegexTest, ABadPatternSaysWhereItIsWrong)
{
    // Offset 3 is the end of the pattern, where the closing parenthesis is missed.
    EXPECT_THAT([] { Regex("a(b"); }, testing::ThrowsMessage<std::invalid_argument>(testing::HasSubstr("at 3")));
}

}  // namespace
}  // namespace engine
