#include <gmock/gmock.h>

#include "Display.h"
#include "PlayGame.h"
#include "engine/Player.h"
#include "engine/TemporaryFolder.h"
#include "engine/assets/Picture.h"
#include "engine/base/Files.h"

namespace app {
namespace {

/// Headless, every load is over after a frame; in a real window they take as long as they take.
TEST(Window, AChangeOfLevelsHasItsBackgroundHoweverLateThatIsLoaded)
{
    const Display display;
    const TemporaryFolder folder;
    const std::string file = folder / "a.png";
    const ProgramRun run =
        RunProgram(BuildFolder() + "/bin/cats --seed 1 --size 270x480 --seconds 20.5 --data " + folder / "data" +
                   " --screenshot " + file + " --do \"9 slow 4\" --do \"10 pass\"");
    EXPECT_THAT(run.output, Not(testing::HasSubstr("hasn't begun"))) << "this machine is too slow";
    const std::string bytes = engine::WriteTexture(engine::Files::Read(file).value_or(""), 1);
    const auto picture = std::dynamic_pointer_cast<engine::Texture>(engine::ReadTexture({"a.png", ".png", bytes, {}}));
    ASSERT_TRUE(picture);
    std::set<std::vector<std::uint8_t>> colours;
    for (int y = 0; y < 480; ++y) colours.insert(picture->Read({3, y, 1, 1}));
    EXPECT_GT(colours.size(), 20u) << "a plain sky";
}

TEST(Window, WhoLogsOutOfTheDesktopLosesNothing)
{
    auto display = std::make_unique<Display>();
    const TemporaryFolder folder;
    const std::string command = BuildFolder() + "/bin/cats --size 270x480 --seconds 60 --data " + folder / "data" +
                                " --do \"12 gold 500\" --do \"12 state\" 2>&1";
    FILE* game = popen(command.c_str(), "r");
    char line[4096];
    while (std::fgets(line, sizeof line, game) && !std::strstr(line, "state: ")) continue;
    display.reset();
    pclose(game);
    EXPECT_THAT(LinesWith("state: ", Play(folder / "data", 5, {"4 state"}).output),
                testing::HasSubstr("level 1, gold 600,"));
}

}  // namespace
}  // namespace app
