#include <gmock/gmock.h>
#include <sys/wait.h>

#include <cstdio>
#include <filesystem>

#include "engine/TemporaryFolder.h"

namespace app {
namespace {

using testing::HasSubstr;

/// Runs the program as a user would, without a display.
class ProgramTest : public testing::Test {
protected:
    int Run(const std::string& options)
    {
        static const std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "cats";
        const std::string data = folder / "data";
        FILE* pipe = popen((program + " --data " + data + " " + options + " 2>&1").c_str(), "r");
        output.clear();
        for (char buffer[4096]; const auto count = std::fread(buffer, 1, sizeof buffer, pipe);)
            output.append(buffer, count);
        const int status = pclose(pipe);
        return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
    }
    TemporaryFolder folder;
    std::string output;
};

TEST_F(ProgramTest, HelpNamesOptionsAndAMistakeEndsWithStatus2)
{
    EXPECT_EQ(Run("--help"), 0);
    for (const char* option : {"--headless", "--screenshot", "--do", "slow"}) EXPECT_THAT(output, HasSubstr(option));
    EXPECT_EQ(Run("--hepl"), 2);
    EXPECT_THAT(output, HasSubstr("--hepl"));
}

}  // namespace
}  // namespace app
