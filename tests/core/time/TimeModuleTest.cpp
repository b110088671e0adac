#include "core/time/TimeModule.h"

#include <gmock/gmock.h>

#include "core/CoreFixture.h"
#include "core/messages/GlobalEventType.h"

namespace core {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class TimeModuleTest : public CoreFixture<TimeModule> {
protected:
    /// A handler that writes down its name and what it is told.
    auto Note(std::string name)
    {
        return [this, name](auto... values) {
            std::string line = name;
            ((line += " " + engine::ToText(values)), ...);
            events.push_back(line);
        };
    }
    auto Take() { return std::exchange(events, {}); }

    std::vector<std::string> events;
};

TEST_F(TimeModuleTest, ACountdownTellsWhatIsLeftAndEndsOnce)
{
    RunFrames(2, 0.1);  // the first pass of a new module counts from the clock's beginning
    EXPECT_EQ(module.SetCountDown(2, Note("end"), Note("left")), 1);
    RunFrames(30, 0.1);
    EXPECT_THAT(Take(), ElementsAre("left 1 1", "left 1 0", "end 1"));

    EXPECT_EQ(module.SetCountDown(1, {}, Note("left")), -1);
    EXPECT_EQ(module.SetEverySecond({}), -1);
    EXPECT_THROW(module.SetDeadLineStr("soon", Note("end")), engine::FrameworkException);
    module.SetDeadLineMs(module.GetNowTime() + 250, Note("deadline"));
    module.SetCountDownByMillisecond(300, Note("end"), Note("left"));
    RunFrames(4, 0.1);
    EXPECT_THAT(Take(), ElementsAre("left 3 200", "left 3 100", "deadline 2", "end 3"));
}

TEST_F(TimeModuleTest, HandlersMayAddAndRemoveClockTimers)
{
    int second = 0;
    module.SetCountDown(1, [&](int) {
        module.RemoveTime(second);
        module.SetCountDown(0, Note("added"));
    });
    second = module.SetCountDown(1, Note("removed"));
    module.SetCountDown(1, [](int) { throw std::runtime_error("on purpose"); });
    EXPECT_THROW(Run(1), std::runtime_error);
    EXPECT_THAT(Take(), IsEmpty());
    Run(0.1);
    EXPECT_THAT(Take(), ElementsAre("added 4")) << "and nobody throws twice";
}

TEST_F(TimeModuleTest, PeriodicHandlersKeepTheirPeriodsAndAnAdjustedClock)
{
    Run(0.1);
    module.SetEverySecond(Note("seconds"), 2);
    module.SetEveryMinute(Note("minute"));
    RunFrames(59, 1);
    EXPECT_EQ(Take().size(), 29u);
    Run(1);
    EXPECT_THAT(Take(), ElementsAre("seconds 1 0", "minute 2 0"));

    utc -= 3'600'000;  // somebody sets the device's clock back
    RunFrames(3, 1);
    EXPECT_THAT(Take(), ElementsAre("seconds 1 0"));
}

TEST_F(TimeModuleTest, TheClockFollowsTheServer)
{
    module.SetServerTime(1000);
    Run(2.5);
    EXPECT_DOUBLE_EQ(TimeModule::GetNowTime(), 1'002'500);
    TimeModule::ServerOffsetMs = 0;
    TimeModule::SetStartTime(2025, 6, 1);
    const auto now = engine::DateTime::FromUnixMilliseconds(engine::Clock::LocalMilliseconds());
    EXPECT_EQ(TimeModule::GetNowTimeLong(), (now - engine::DateTime(2025, 6, 1)) / 1000);
    EXPECT_EQ(TimeModule::GetToDayZeroTime() % 86400, 0);
    EXPECT_EQ(TimeModule::GetNextDayTwoTime() - TimeModule::GetToDayZeroTime(), 86400);
}

TEST_F(TimeModuleTest, LoopTimersStepPauseAndReset)
{
    const int whole = module.AddLoopTimer(2, Note("whole"), true, false);
    const int part = module.AddLoopTimer(0.5f, false, true, true, Note("part"));
    RunFrames(7, 0.3);
    EXPECT_THAT(Take(), ElementsAre("part 0.5", "part 0.5", "part 0.5", "whole 2"));

    module.PauseLoopTimer(part, Note("pause"));
    Run(0.9);
    Run(1.1);  // nobody counts so long a frame
    module.RemoveLoopTimer(whole, Note("remove"));
    EXPECT_THAT(Take(), ElementsAre("pause 0", "remove 0"));
    EXPECT_EQ(module.GetLoopTimerValue(whole), 3);
    module.PlayLoopTimer(part);
    module.ResetLoopTimer(part, true);
    RunFrames(5, 0.5);
    EXPECT_EQ(module.GetLoopTimerValue(part), 2);
    EXPECT_EQ(module.GetLoopTimerValue(whole), 0) << "it is gone";
}

TEST_F(TimeModuleTest, FrameTimersTellTheirProgressAndKeepWhatIsOver)
{
    module.AddFrameTimer(1, true, Note("end"), Note("at"), Note("companion"));
    module.AddFrameTimer(0, true, Note("at once"));
    const int repeating = module.AddFrameEverySecondTimer(false, Note("second"));
    Run(0.75);
    EXPECT_THAT(Take(), ElementsAre("at 0.75", "at once"));
    Run(0.5);
    EXPECT_THAT(Take(), ElementsAre("companion", "second", "at 1.25", "end"));
    Run(0.75);
    EXPECT_THAT(Take(), ElementsAre("second")) << "0.25 s were kept";
    module.RemoveFrameTimer(repeating);
    RunFrames(3, 0.75);
    EXPECT_THAT(Take(), IsEmpty());
}

TEST_F(TimeModuleTest, ATimerRemovedBeforeItBeganNeverRuns)
{
    module.RemoveLoopTimer(module.AddLoopTimer(0, Note("loop"), true, false));
    module.RemoveFrameTimer(module.AddFrameTimer(0, false, Note("frame")));
    module.RemoveTime(module.SetCountDown(0, Note("clock")));
    RunFrames(2, 0.1);
    EXPECT_THAT(Take(), IsEmpty());
}

// The player clicks into another window for a minute, then pauses the game and does it again.
TEST_F(TimeModuleTest, PlayTimeStandsStillWhileTheGameHasNoFocus)
{
    using engine::Notice;
    const int playTime = module.AddLoopTimer(30, true, Note("played"), true, false);
    module.SetCountDown(30, Note("countdown over"));
    RunFrames(20, 0.5);
    Run(0, {Notice::FocusLost});
    EXPECT_THAT(Take(), ElementsAre("played 10")) << "a pause hands over what was counted";
    EXPECT_TRUE(GameFrameEntry::IsPauseGame());
    RunFrames(120, 0.5);
    EXPECT_THAT(Take(), ElementsAre("countdown over 2")) << "that one follows the clock on the wall";
    Run(0.5, {Notice::FocusGained});
    EXPECT_FALSE(GameFrameEntry::IsPauseGame());
    RunFrames(3, 0.5);
    EXPECT_EQ(module.GetLoopTimerValue(playTime), 12);

    GameFrameEntry::PauseGame(true, false);
    Run(0.5, {Notice::FocusLost});
    Run(0.5, {Notice::FocusGained});
    EXPECT_TRUE(GameFrameEntry::IsPauseGame()) << "only the game itself ends its pause";
    GameFrameEntry::PauseGame(false, false);
    EXPECT_FALSE(GameFrameEntry::IsPauseGame());
}

TEST_F(TimeModuleTest, NothingOfOneRoundReachesTheNext)
{
    const auto made = [] {
        int count = 0;
        for (const ReferencePoolInfo& info : ReferencePool::GetAllReferencePoolInfos())
            count += info.AddReferenceCount - info.RemoveReferenceCount;
        return count;
    };
    for (int round = 0; round < 100; ++round) {
        auto& time = GameFrameEntry::GetModule<TimeModule>();
        if (!time.Initialized) {
            GameFrameEntry::Initialize(time);
            GameFrameEntry::Start();
        }
        EXPECT_EQ(time.SetCountDown(5, Note("countdown"), Note("left")), 1) << "numbers begin anew";
        time.AddLoopTimer(1, true, Note("loop"), true, false);
        time.AddFrameTimer(1, false, Note("frame"));
        Run(0.1);
        time.AddFrameTimer(1, false, Note("still waiting"));
        GameFrameEntry::Shutdown();
        Take();
        GlobalEventType::NewGamePause.Send(true, PauseSource::AppFocus);
        EXPECT_THAT(Take(), IsEmpty());
    }
    EXPECT_EQ(made(), 0);
}

}  // namespace
}  // namespace core
