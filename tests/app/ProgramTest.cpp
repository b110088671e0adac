#include <gmock/gmock.h>

#include "RunProgram.h"
#include "TestPaths.h"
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

TEST(Program, PlaysWithoutADisplay)
{
    const TemporaryFolder folder;
    const ProgramRun run =
        RunProgram(BuildFolder() + "/bin/cats --headless --seconds 20 --seed 1 --data " + folder / "data");
    EXPECT_EQ(run.status, 0) << run.output;
}

}  // namespace
}  // namespace app
