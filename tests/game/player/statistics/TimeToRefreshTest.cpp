#include "game/player/statistics/StatisticsFixture.h"

namespace game::statistics {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct TimeToRefreshTest : StatisticsFixture {
    /// The refreshes that a tick at this time brings.
    std::vector<std::int64_t> TickAt(std::int64_t time)
    {
        now = time - kSecond;
        Pass(1);
        return std::exchange(refreshes, {});
    }
    TimeToRefreshControl::RefreshDelegate OnRefresh()
    {
        return [this](std::int64_t time) { refreshes.push_back(time); };
    }
    std::vector<std::int64_t> refreshes;
};

TEST_F(TimeToRefreshTest, ComesOnceADayAtItsHour)
{
    const std::int64_t six = kMidnight + 6 * kHour;
    TimeToRefreshControl::I().AddRefreshHandle(6, 0, OnRefresh(), {}, 86400);
    EXPECT_THAT(TickAt(kMidnight + 3 * kHour), ElementsAre(six - kDay)) << "still the last day of May";
    EXPECT_THAT(TickAt(six - 1), IsEmpty());
    EXPECT_THAT(TickAt(six), ElementsAre(six));
    EXPECT_THAT(TickAt(six + kDay - 1), IsEmpty());
    EXPECT_THAT(TickAt(six + 5 * kDay + kHour), ElementsAre(six + 5 * kDay)) << "once for all the days away";
    EXPECT_THAT(TickAt(six + 6 * kDay - 1), IsEmpty());
}

TEST_F(TimeToRefreshTest, AClockThatWasOnceAheadHoldsNothingUp)
{
    TimeToRefreshControl::I().AddRefreshHandle(0, kMidnight + 1000 * kDay, OnRefresh(), {}, 86400);
    EXPECT_THAT(TickAt(kMidnight + kHour), IsEmpty()) << "it counts as today's";
    EXPECT_THAT(TickAt(kMidnight + kDay), ElementsAre(kMidnight + kDay));
}

TEST_F(TimeToRefreshTest, CountsDownToTheNextRefresh)
{
    std::vector<std::int64_t> left;
    const auto countdown = [&](std::int64_t remaining) { left.push_back(remaining); };
    TimeToRefreshControl::I().AddRefreshHandle(0, kMidnight, OnRefresh(), countdown, 86400);
    TimeToRefreshControl::I().AddRefreshHandle(0, kMidnight, {}, countdown, 86400);  // nothing to count down to
    TickAt(kMidnight + kDay - kSecond);
    TickAt(kMidnight + kDay + kSecond);
    EXPECT_THAT(left, ElementsAre(kSecond, kDay - kSecond));
}

TEST_F(TimeToRefreshTest, HandlersMayComeAndGoWhileOthersAreCalled)
{
    TimeToRefreshControl& control = TimeToRefreshControl::I();
    const auto second = OnRefresh();
    const auto first = [&](std::int64_t) {
        control.AddRefreshHandle(0, kMidnight, OnRefresh(), {}, 86400);
        control.RemoveRefreshHandle(0, second);
    };
    control.AddRefreshHandle(0, 0, first, {}, 86400);
    control.AddRefreshHandle(0, 0, second, {}, 86400);
    EXPECT_THAT(TickAt(now), IsEmpty());
}

TEST_F(TimeToRefreshTest, LeavingTheGameEndsAllRegistrations)
{
    TimeToRefreshControl::I().AddRefreshHandle(0, 0, OnRefresh(), {}, 86400);
    core::GlobalEventType::ExitGame.Send();
    EXPECT_THAT(TickAt(now), IsEmpty());
    TimeToRefreshControl::I().AddRefreshHandle(0, 0, OnRefresh(), {}, 86400);
    EXPECT_THAT(TickAt(now), ElementsAre(kMidnight));
}

}  // namespace
}  // namespace game::statistics
