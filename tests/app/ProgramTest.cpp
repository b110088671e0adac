/*
 * Runs the built program as a process of its own and judges it by its exit status, its output and
 * the files it writes. Each test has a temporary folder for the saves, so none continues the game
 * of another. Most runs go through Play, which is headless with a fixed seed; that is what lets
 * two runs be compared with each other.
 */
#include <gmock/gmock.h>

#include "PlayGame.h"
#include "engine/TemporaryFolder.h"
#include "engine/base/Files.h"
#include "engine/base/FolderLock.h"

namespace app {
namespace {

using testing::HasSubstr;

TEST(Program, HelpNamesOptionsAndAMistakeEndsWithStatus2)
{
    const TemporaryFolder folder;
    // The slash binds tighter than the plus, so the folder's path is joined first and then added
    // to the command.
    const std::string program = BuildFolder() + "/bin/cats --data " + folder / "data";
    const ProgramRun help = RunProgram(program + " --help");
    EXPECT_EQ(help.status, 0);
    for (const char* option : {"--headless", "--screenshot", "--do", "slow"})
        EXPECT_THAT(help.output, HasSubstr(option));
    const ProgramRun mistake = RunProgram(program + " --hepl");
    EXPECT_EQ(mistake.status, 2);
    EXPECT_THAT(mistake.output, HasSubstr("--hepl"));
}

TEST(Program, CanBeClosedWhileItLoads)
{
    const TemporaryFolder folder;
    // Both runs share one data folder, so the second one starts on whatever the first left there.
    for (const char* seconds : {"0.5", "0.9"}) {
        const ProgramRun run =
            RunProgram(BuildFolder() + "/bin/cats --headless --seconds " + seconds + " --data " + folder / "data");
        EXPECT_EQ(run.status, 0) << run.output;
    }
}

TEST(Program, ActionsAreHarmlessOnceTheGameWasLeft)
{
    const TemporaryFolder folder;
    const ProgramRun run =
        Play(folder.path, 12, {"4 leave home", "8 rate", "9 window SettingUI", "10 language AR", "10 language EN"});
    // LinesWith ends each line it finds with a line break, so counting the breaks below counts the
    // errors. The one allowed is that of "rate"; the window and the two languages must pass
    // without any.
    const std::string errors = LinesWith("error: ", run.output);
    EXPECT_THAT(errors, HasSubstr("rate: the game hasn't begun yet"));
    EXPECT_EQ(std::ranges::count(errors, '\n'), 1) << errors;
}

TEST(Program, TwoNeverPlayWithTheSameSaves)
{
    const TemporaryFolder folder;
    const auto play = [&] { return Play(folder.path, 4, {"3 gold 500", "3 state"}); };
    {
        // The test itself holds the lock in place of a first program. The inner scope lets go of
        // it before the last run, which needs the folder.
        engine::FolderLock first;
        ASSERT_TRUE(first.Take(folder.path));
        const ProgramRun second = play();
        EXPECT_EQ(second.status, 1);
        EXPECT_THAT(second.output, HasSubstr("already running"));
    }
    // Exactly 500 above the first gold also shows that the refused run has saved nothing: its
    // order would have made it 1000.
    EXPECT_THAT(play().output, HasSubstr(StateOf(1, 500)));
}

// Without orders, since the program is to play by itself with --autoplay.
ProgramRun PlayItself(int seconds, const std::string& data)
{
    return Play(data, seconds, {}, BuildFolder() + "/bin/cats --autoplay");
}

TEST(Program, TenMinutesOfPlayLeaveNobodyStuck)
{
    const TemporaryFolder folder;
    const ProgramRun run = PlayItself(600, folder / "data");
    EXPECT_EQ(run.status, 0) << LinesWith("error", run.output);
    // The first part stays within one line and the end is anchored, so the summary must be the
    // last line of the output.
    EXPECT_THAT(run.output, testing::ContainsRegex("\nshop: served [^\n]*stuck 0\n$")) << "the last line sums it up";
}

TEST(Program, TheSameSeedPlaysTheSameGame)
{
    const TemporaryFolder folder;
    // Each run has its own data folder; in a shared one the second would go on from the saves of
    // the first.
    const std::string once = LinesWith("shop: served", PlayItself(60, folder / "a").output);
    // Without this, two runs that print no such line would count as equal.
    EXPECT_THAT(once, Not(testing::IsEmpty()));
    EXPECT_EQ(LinesWith("shop: served", PlayItself(60, folder / "b").output), once);
}

TEST(Program, RecordsWhatOneWouldHear)
{
    const TemporaryFolder folder;
    const auto record = [&](const std::string& name) {
        const ProgramRun run =
            Play(folder / name, 20, {}, BuildFolder() + "/bin/cats --sound " + folder / (name + ".wav"));
        EXPECT_THAT(run.output, testing::ContainsRegex("\nheard: -[0-9.]+ LUFS, peak -[0-9.]+ dB, clipped 0\n$"));
        return engine::Files::Read(folder / (name + ".wav")).value_or("");
    };
    const std::string first = record("a");
    // 20 seconds of 48000 frames with 4 bytes each, after a header of 44 bytes: 3840044 bytes.
    EXPECT_EQ(first.size(), 44 + 20 * 48000 * 4);
    // Compared inside EXPECT_TRUE, as EXPECT_EQ would print both recordings, megabytes long, when
    // they differ.
    EXPECT_TRUE(record("b") == first) << "to the byte";
}

}  // namespace
}  // namespace app
