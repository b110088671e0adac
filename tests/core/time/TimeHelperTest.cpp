#include "core/time/TimeHelper.h"

#include <gmock/gmock.h>

#include "engine/Player.h"

namespace core {
namespace {

TEST(TimeHelper, TimestampsCountFromTheFrameworksEpoch)
{
    EXPECT_EQ(TimeHelper::ToTimestamp(engine::DateTime(1970, 1, 1, 8)), 0);
    EXPECT_EQ(TimeHelper::ToTimestampLong(engine::DateTime(1970, 1, 1, 8, 0, 1)), 1000);
    EXPECT_EQ(TimeHelper::ToDateTime(86400), engine::DateTime(1970, 1, 2, 8));
    EXPECT_EQ(TimeHelper::ToDateTimeString(0), "Thursday, January 1, 1970");
    EXPECT_EQ(TimeHelper::ToLongTimeString(std::int64_t{1000}), "Thursday, January 1, 1970 8:00:01 AM");
}

TEST(TimeHelper, DurationsAreTexts)
{
    EXPECT_EQ(TimeHelper::ToHHMMSS(3661), "1:01:01");
    EXPECT_EQ(TimeHelper::ToHHMMSS(90000), "25:00:00");
    EXPECT_EQ(TimeHelper::ToDDHHMMSS(90061), "1d01h01m");
    EXPECT_EQ(TimeHelper::ToDDHHMMSS(86400), "1d00h00m");
    EXPECT_EQ(TimeHelper::ToDDHHMMSS(86399), "23h59m59s");
    EXPECT_EQ(TimeHelper::ToDDHHMMSS(59), "00h00m59s");
    EXPECT_EQ(TimeHelper::MSecondToString(5123), "5.123");
    EXPECT_EQ(TimeHelper::MSecondToString(59999), "59.999");
    EXPECT_EQ(TimeHelper::MSecondToString(61234), "1:01.234");
    EXPECT_EQ(TimeHelper::ToMMSS({}), "");
    EXPECT_EQ(TimeHelper::ToMMSS(std::array{5, 61}), "05:61");
    EXPECT_THAT(TimeHelper::ToDDHHMMSSByArray(90061), testing::ElementsAre(1, 1, 1, 1));
}

TEST(TimeHelper, NotificationsComeLaterThanNow)
{
    engine::Player player;
    player.Frame({.utcMilliseconds = 1'750'000'000'000 - engine::Clock::ZoneOfDevice(1'750'000'000'000)});
    EXPECT_EQ(TimeHelper::ToSDKNotificationData(-1, 2, -1, -1), "2025-06-15 17:06");
    EXPECT_EQ(TimeHelper::ToSDKNotificationFixedData(20, 9, 5, 0), "2025-07-05 09:05");
    EXPECT_ANY_THROW(TimeHelper::ToSDKNotificationFixedData(0, 25, 0, 0));
}

TEST(TimeHelper, ADelayedCallFollowsTheGamesTime)
{
    engine::Player player;
    int calls = 0;
    TimeHelper::Delay(0.5f, [&] { ++calls; });
    engine::Clock::SetTimeScale(0);
    player.Frame({.passed = 1});
    EXPECT_EQ(calls, 0);
    engine::Clock::SetTimeScale(1);
    for (int i = 0; i < 3; ++i) player.Frame({.passed = 0.5});
    EXPECT_EQ(calls, 1);
}

}  // namespace
}  // namespace core
