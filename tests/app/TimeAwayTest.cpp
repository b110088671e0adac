/*
 * Feeds TimeAway with the gold of each minute and checks its summary of how many minutes of play a
 * fixed reward is worth.
 */
#include "app/TimeAway.h"

#include <gtest/gtest.h>

namespace app {
namespace {

TEST(TimeAway, IsWorthLessJustBeforePricesRise)
{
    TimeAway away;
    int earned = 0;
    for (int minute = 0; minute < 100; ++minute) {
        away.Note(4, minute, earned, 200);
        earned += minute < 50 ? 10 : 100;  // a minute
    }
    // Until minute 50 gold comes at 10 a minute, then at 100. After minute 50 the reward of 200
    // takes 2 minutes to earn. After minute 31 it takes 19 minutes for 190 and one more for the
    // rest, so 20.
    EXPECT_EQ(away.Summary(), "two hours away, in minutes of play: 2 (after 50) to 20 (after 31) in shop 4\n");
}

TEST(TimeAway, SaysNothingOfAShopThatIsLeftBefore)
{
    TimeAway away;
    // At most 90 is earned here, so the 200 are never reached and there is nothing to compare.
    for (int minute = 0; minute < 10; ++minute) away.Note(1, minute, minute * 10, 200);
    EXPECT_EQ(away.Summary(), "");
}

}  // namespace
}  // namespace app
