#include <gmock/gmock.h>

#include "PlayGame.h"
#include "engine/TemporaryFolder.h"

namespace app {
namespace {

using testing::HasSubstr;

TEST(Program, HelpNamesOptionsAndAMistakeEndsWithStatus2)
{
    const TemporaryFolder folder;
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
    for (const char* seconds : {"0.5", "0.9"}) {
        const ProgramRun run =
            RunProgram(BuildFolder() + "/bin/cats --headless --seconds " + seconds + " --data " + folder / "data");
        EXPECT_EQ(run.status, 0) << run.output;
    }
}

ProgramRun PlayItself(int seconds, const std::string& data)
{
    return Play(data, seconds, {}, BuildFolder() + "/bin/cats --autoplay");
}

TEST(Program, TenMinutesOfPlayLeaveNobodyStuck)
{
    const TemporaryFolder folder;
    const ProgramRun run = PlayItself(600, folder / "data");
    EXPECT_EQ(run.status, 0) << LinesWith("error", run.output);
    EXPECT_THAT(run.output, testing::ContainsRegex("\nshop: served [^\n]*stuck 0\n$")) << "the last line sums it up";
}

TEST(Program, TheSameSeedPlaysTheSameGame)
{
    const TemporaryFolder folder;
    const std::string once = LinesWith("shop: served", PlayItself(60, folder / "a").output);
    EXPECT_THAT(once, Not(testing::IsEmpty()));
    EXPECT_EQ(LinesWith("shop: served", PlayItself(60, folder / "b").output), once);
}

}  // namespace
}  // namespace app
