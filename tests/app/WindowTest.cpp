/*
 * Runs the program in a real window, takes its display away in the middle of the game, and checks
 * that the next start still has the last state it reported.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "Display.h"
#include "PlayGame.h"
#include "engine/TemporaryFolder.h"

namespace app {
namespace {

TEST(Window, WhoLogsOutOfTheDesktopLosesNothing)
{
    // Held by a pointer so that it can end before the test does.
    auto display = std::make_unique<Display>();
    const TemporaryFolder folder;
    std::string command = BuildFolder() + "/bin/cats --size 270x480 --data " + folder / "data";
    // Asks every second, as the test can't know when loading is over.
    for (int second = 1; second < 60; ++second)  // they fail until the game has begun
        command += fmt::format(" --do \"{0} gold 500\" --do \"{0} state\"", second);
    FILE* game = popen((command + " --seconds 60 2>&1").c_str(), "r");
    std::string told;
    for (char buffer[4096]; std::fgets(buffer, sizeof buffer, game);) {
        const std::string line = buffer;
        const auto state = line.find("state: level");
        if (state == line.npos) continue;
        told = line.substr(state, line.find(", activity") - state);
        // The first state ends the display; further calls find the pointer empty and do nothing.
        // The loop reads on until the output ends, so "told" is the last state printed.
        display.reset();
    }
    pclose(game);
    EXPECT_THAT(told, testing::HasSubstr("gold"));
    // The comma makes the amount end there: gold 1100 must not pass for gold 11000.
    EXPECT_THAT(Play(folder / "data", 5, {"4 state"}).output, testing::HasSubstr(told + ","));
}

}  // namespace
}  // namespace app
