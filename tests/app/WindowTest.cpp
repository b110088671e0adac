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

}  // namespace
}  // namespace app
