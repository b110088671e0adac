#include "game/player/TimeUtil.h"

#include "game/player/ProgressFixture.h"

namespace game {
namespace {

TEST(TimeUtil, WritesDurations)
{
    struct Case {
        std::string (*write)(int);
        int seconds;
        const char* text;
    };
    for (const auto& [write, seconds, text] : {Case{&TimeUtil::ParseTimeSceond, 125, "02m05s"},
                                               {&TimeUtil::ParseTimeSceond, 120, "02m"},
                                               {&TimeUtil::ParseTimeSceond, 5, "05s"},
                                               {&TimeUtil::ParseTimeSceondNoPadding, 125, "2m5s"},
                                               {&TimeUtil::ParseTime2, 3599, "59m59s"},
                                               {&TimeUtil::ParseTime2, 3600, "01h00m"},
                                               {&TimeUtil::ParseTime, 3725, "01h02m05s"},
                                               {&TimeUtil::ParseActivityTimeSceondNoPadding, 90061, "1d1h"},
                                               {&TimeUtil::ParseActivityTimeSceondNoPadding, 86400, "1d"},
                                               {&TimeUtil::ParseActivityTimeSceondNoPadding, 3660, "1h1m"},
                                               {&TimeUtil::ParseActivityTimeSceondNoPadding, 3659, "1h"},
                                               {&TimeUtil::ParseActivityTimeSceondNoPadding, 61, "1m1s"}})
        EXPECT_EQ(write(seconds), text);
}

TEST(TimeUtil, ADayEndsAtMidnightInUtcPlus8)
{
    constexpr std::int64_t kDay = 86400, kMidnight = 100 * kDay + 16 * 3600;
    EXPECT_EQ(TimeUtil::CheckAcrossDays(kMidnight - 1, kMidnight), 1);
    EXPECT_EQ(TimeUtil::CheckAcrossDays(kMidnight, kMidnight + kDay - 1), 0);
    EXPECT_EQ(TimeUtil::CheckAcrossDays(kMidnight, kMidnight + 2 * kDay), 2);
    EXPECT_EQ(TimeUtil::CheckAcrossDays(kMidnight, kMidnight - 1), 0) << "a clock that was set back";
}

TEST_F(ProgressFixture, AnIntervalEndsWithItsLastSecond)
{
    const std::int64_t now = TimeUtil::GetTimeTicks();
    int remaining = -1;
    EXPECT_FALSE(TimeUtil::CheckAcrossInterval(now - 50, 60, remaining));
    EXPECT_EQ(remaining, 10);
    EXPECT_TRUE(TimeUtil::CheckAcrossInterval(now - 50, 50, remaining));
    EXPECT_EQ(remaining, 0);
}

}  // namespace
}  // namespace game
