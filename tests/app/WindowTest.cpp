#include <gmock/gmock.h>

#include "Display.h"
#include "PlayGame.h"
#include "engine/Player.h"
#include "engine/TemporaryFolder.h"
#include "engine/assets/Picture.h"
#include "engine/base/Files.h"

namespace app {
namespace {

/// Plays in a real window, where loads take frames. The answer is its last picture.
std::shared_ptr<engine::Texture> PlayInWindow(const std::string& options)
{
    const Display display;
    const TemporaryFolder folder;
    const std::string picture = folder / "a.png";
    RunProgram(BuildFolder() + "/bin/cats --seed 1 --size 270x480 --data " + folder / "data" + " --screenshot " +
               picture + " " + options);
    const std::string bytes = engine::WriteTexture(engine::Files::Read(picture).value_or(""), 1);
    return std::dynamic_pointer_cast<engine::Texture>(engine::ReadTexture({"a.png", ".png", bytes, {}}));
}

TEST(Window, AChangeOfLevelsHasItsBackgroundHoweverLateThatIsLoaded)
{
    const auto picture = PlayInWindow("--seconds 9.5 --do \"4 slow 2\" --do \"5 pass\"");
    ASSERT_TRUE(picture);
    std::set<std::vector<std::uint8_t>> colours;
    for (int x = 0; x < 270; ++x) colours.insert(picture->Read({x, 440, 1, 1}));
    EXPECT_GT(colours.size(), 20u) << "a plain sky";
}

}  // namespace
}  // namespace app
