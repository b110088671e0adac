#include "engine/base/Preferences.h"

#include <gmock/gmock.h>

#include "engine/Player.h"
#include "engine/QuietLog.h"
#include "engine/TemporaryFolder.h"
#include "engine/base/Files.h"

namespace engine {
namespace {

class PreferencesTest : public testing::Test {
protected:
    QuietLog quiet;
    TemporaryFolder folder;
    std::string file = folder / "preferences";
    Preferences preferences;
};

TEST_F(PreferencesTest, EveryValueSurvivesARestart)
{
    ASSERT_TRUE(preferences.Open(file));
    preferences.SetInt("int", -2147483648);
    preferences.SetFloat("float", 0.1f);
    preferences.SetText("text\t1", "a\tb\\n\n猫");
    preferences.SetText("gone", "x");
    ASSERT_TRUE(preferences.Flush());
    preferences.Remove("gone");
    ASSERT_TRUE(preferences.Flush());

    Preferences later;
    ASSERT_TRUE(later.Open(file));
    EXPECT_EQ(later.GetInt("int", 7), -2147483648);
    EXPECT_EQ(later.GetFloat("float"), 0.1f);
    EXPECT_EQ(later.GetText("text\t1"), "a\tb\\n\n猫");
    EXPECT_FALSE(later.Has("gone"));
    EXPECT_EQ(later.GetInt("float", 7), 7) << "another type";
    EXPECT_EQ(later.GetText("gone", "none"), "none");
}

TEST_F(PreferencesTest, AFileThatIsCutAnywhereIsReplacedByTheLastGoodOne)
{
    ASSERT_TRUE(preferences.Open(file));
    preferences.SetInt("visit", 1);
    ASSERT_TRUE(preferences.Flush());
    preferences.SetInt("visit", 2);
    ASSERT_TRUE(preferences.Flush());
    const std::string whole = *Files::Read(file);
    for (std::size_t size = 0; size < whole.size() - 1; ++size) {
        ASSERT_TRUE(Files::Write(file, whole.substr(0, size)));
        ASSERT_TRUE(preferences.Open(file));
        EXPECT_EQ(preferences.GetInt("visit"), 1) << size;
    }
}

TEST_F(PreferencesTest, AFileThatCantBeReadIsLeftAlone)
{
    ASSERT_TRUE(Files::CreateFolders(file));
    EXPECT_FALSE(preferences.Open(file));
    preferences.SetInt("a", 1);
    EXPECT_FALSE(preferences.Flush());
}

TEST_F(PreferencesTest, TheyAreOnTheDiskOnceTheProgramLosesTheFocusOrEnds)
{
    Player player;
    ASSERT_TRUE(Preferences::Get().Open(file));
    Preferences::Get().SetInt("a", 1);
    player.Frame({.notices = {Notice::FocusLost}});
    ASSERT_TRUE(preferences.Open(file));
    EXPECT_EQ(preferences.GetInt("a"), 1);
    Preferences::Get().SetInt("a", 2);
    player.Frame({.notices = {Notice::Quit}});
    ASSERT_TRUE(preferences.Open(file));
    EXPECT_EQ(preferences.GetInt("a"), 2);
}

}  // namespace
}  // namespace engine
