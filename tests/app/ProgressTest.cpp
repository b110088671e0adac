/*
 * Checks what survives from one run of the program to the next. Each case plays once with its
 * orders, then starts again on the same data folder and looks for the expected text in the line
 * that "state" prints. The expected gold comes from the game's tables through StateOf and GoldOf,
 * so new starting amounts there need no change here. A last test does the same with a clock that
 * is set by hand.
 */
#include <gmock/gmock.h>

#include "PlayGame.h"
#include "engine/TemporaryFolder.h"

namespace app {
namespace {

// The row of LevelConfig whose first gold the activity's gold is reckoned from.
constexpr int kActivity = 1001;

// One case: its name, which also names the test, the orders of the first run, and a part of the
// state line that the second run must print.
struct Progress {
    const char* name;
    std::vector<std::string> orders;
    std::string nextTime;
};
// GoogleTest finds this by its name and prints the case with it; otherwise it would show the bytes
// of the struct.
void PrintTo(const Progress& progress, std::ostream* out) { *out << progress.name; }

class ProgressTest : public testing::TestWithParam<Progress> {};

TEST_P(ProgressTest, IsThereTheNextTime)
{
    const TemporaryFolder folder;
    // The run may last 40 seconds, which leaves room for the latest order, a crash at 37. Its
    // result isn't looked at, since some of the cases end in a crash.
    Play(folder / "data", 40, GetParam().orders);
    EXPECT_THAT(LinesWith("state: ", Play(folder / "data", 4, {"3 state"}).output),
                testing::HasSubstr(GetParam().nextTime));
}

// What is asked for in the same frame as a change of shops happens on the way.
INSTANTIATE_TEST_SUITE_P(
    Ends, ProgressTest,
    testing::Values(
        Progress{
            "Closed",
            {"3 gold 123456789012345678901234567890", "3 diamonds 3"},
            StateOf(1, *engine::BigInteger::Parse("123456789012345678901234567890")) + " activity gold , diamonds 3"},
        Progress{"FocusLostThenCrashed", {"3 gold 500", "4 focus", "4 crash"}, StateOf(1, 500)},
        Progress{"CrashedAfterHalfAMinute", {"3 gold 500", "37 crash"}, StateOf(1, 500)},
        Progress{"LeftAndBegunAgain", {"3 gold 500", "4 leave", "9 gold 30", "9 focus", "9 crash"}, StateOf(1, 530)},
        Progress{"PassedTwiceAtOnce", {"3 gold 900", "4 pass", "4 pass"}, StateOf(2)},
        Progress{"SentToTheLevelThatIsOpen", {"3 gold 900", "4 activity 1"}, StateOf(1, 900)},
        Progress{"PassedWhileGoldFlew",
                 {"3 pass", "3 fly 500 3"},
                 StateOf(2) + " activity gold " + GoldOf(kActivity) + ", diamonds 3"},
        Progress{"TheLastOfTheLevelsAskedForCounts", {"3 level 2", "3 level 1001", "3 level 3"}, StateOf(3)},
        Progress{"AskedForALevelWhileTheFirstOneLoads", {"0 slow 1", "7 level 2"}, StateOf(2)},
        Progress{"CrashedOnTheWayIntoAnActivity",
                 {"3 gold 900", "4 activity 1001", "4 gold 7", "4 focus", "4 crash"},
                 StateOf(1, 907) + " activity gold " + GoldOf(kActivity)},
        Progress{"CrashedInAnActivity",
                 {"3 gold 900", "4 activity 1001", "7 gold 30", "7 focus", "7 crash"},
                 StateOf(1, 900) + " activity gold " + GoldOf(kActivity, 30)},
        Progress{"CrashedOnTheWayBack",
                 {"3 gold 900", "4 activity 1001", "7 level 1", "7 gold 5", "7 focus", "7 crash"},
                 StateOf(1, 900) + " activity gold " + GoldOf(kActivity, 5)}),
    [](const auto& test) { return test.param.name; });

TEST(Progress, TimeAwayIsCountedUnlessTheClockWasSetBack)
{
    const TemporaryFolder folder;
    // Each call is a run of 10 seconds on the same saves, beginning at the given time.
    const auto stateAt = [&](const std::string& clock) {
        const std::string program = BuildFolder() + "/bin/cats --clock \"" + clock + "\"";
        return LinesWith("state: ", Play(folder / "data", 10, {"4 full", "5 state"}, program).output);
    };
    EXPECT_THAT(stateAt("2026-05-01 12:00:00"), testing::HasSubstr("offline 0 s, login days 1"));
    // The first run began at 12:00:00 and lasted 10 seconds, so from its end to 13:00:10 it is
    // 3600 seconds.
    EXPECT_THAT(stateAt("2026-05-01 13:00:10"), testing::HasSubstr("offline 3600 s, login days 1"));
    // This start lies before the end of the last run. The earlier 3600 s remain, with nothing
    // added or taken away.
    EXPECT_THAT(stateAt("2026-04-30 13:00:00"), testing::HasSubstr("offline 3600 s"));
}

}  // namespace
}  // namespace app
