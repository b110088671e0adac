/*
 * Takes pieces out of copies of the program and plays on with a save that the whole program made,
 * to see what the log says and what the player keeps. The fixture's constructor makes that save;
 * `PlayOn` then continues in the same folder, so a second call in a test starts from whatever the
 * first one left.
 */
#include <gmock/gmock.h>

#include "PlayGame.h"
#include "ProgramCopy.h"

namespace app {
namespace {

using testing::HasSubstr;

/// A player who has earned 500 gold in the first shop, or has just come to the second one.
struct MissingContentTest : testing::Test {
    explicit MissingContentTest(const std::vector<std::string>& orders = {"3 gold 500"})
    {
        Play(folder / "data", 8, orders);
    }

    // Tries to pass the level in second 3 and asks for the state in second 7. The answer has the
    // errors first, then the states.
    std::string PlayOn(const ProgramCopy& program) const
    {
        const std::string log = Play(folder / "data", 8, {"3 pass", "7 state"}, program.Program()).output;
        return LinesWith("error: ", log) + LinesWith("state: ", log);
    }
    std::string Record() const { return *engine::Files::Read(folder / "data/LocalFile/orvex/PlayerDataManager.txt"); }

    TemporaryFolder folder;
};

struct InTheSecondShopTest : MissingContentTest {
    InTheSecondShopTest() : MissingContentTest({"3 pass"}) {}
};

void RemoveLevel(const ProgramCopy& program, int id)
{
    program.ChangeTables([id](const std::string& name, std::string text) -> std::optional<std::string> {
        if (!name.ends_with("/LevelConfig")) return text;
        // The comma belongs to the key, so that 1 doesn't match 10. The row gets another number
        // instead of being cut out, which keeps the JSON well formed.
        const std::string key = "\"ID\": " + std::to_string(id) + ",";
        const auto place = text.find(key);
        EXPECT_NE(place, std::string::npos);
        return text.replace(place, key.size(), "\"ID\": 900,");
    });
}

TEST_F(MissingContentTest, WithoutWhatEveryGameNeedsNothingIsSaved)
{
    const std::string record = Record();
    // Each call changes a fresh copy, so one thing is missing at a time. The save is shared, and
    // is compared with the record from before the first call.
    const auto playWithout = [&](const std::string& what, auto remove) {
        const ProgramCopy program;
        remove(program);
        EXPECT_THAT(PlayOn(program), HasSubstr(what + " is missing: the game can't go on"));
        EXPECT_EQ(Record(), record) << what;
    };
    playWithout("ABFiles.txt", [](const ProgramCopy& program) { program.RemoveList(); });
    playWithout("orvex", [](const ProgramCopy& program) { program.Remove("orvex"); });
    playWithout("UI/UIRoot", [](const ProgramCopy& program) { program.Remove("ui/uiroot.prefab.zentra3d"); });
    playWithout("data/config", [](const ProgramCopy& program) { program.Remove("data/config.zentra3d"); });
    playWithout("SettingConfig", [](const ProgramCopy& program) {
        program.ChangeTables([](const std::string& name, std::string text) {
            // No text means that the table is left out; the others pass unchanged.
            return name.ends_with("/SettingConfig") ? std::nullopt : std::optional(std::move(text));
        });
    });
    playWithout("LevelConfig 1", [](const ProgramCopy& program) { RemoveLevel(program, 1); });
}

// The pass in second 3 should lead to shop 2, which lacks its row in one copy and its map in the
// other. Both times the player must still be in shop 1 with the 500 gold.
TEST_F(MissingContentTest, WithoutTheNextShopThePlayerStays)
{
    const ProgramCopy withoutRow, withoutMap;
    RemoveLevel(withoutRow, 2);
    withoutMap.Remove("prefabs/maps/map2.prefab.zentra3d");
    EXPECT_THAT(PlayOn(withoutRow), AllOf(HasSubstr("there is no level 2"), HasSubstr(StateOf(1, 500))));
    EXPECT_THAT(PlayOn(withoutMap), AllOf(HasSubstr("the map of level 2 is missing"), HasSubstr(StateOf(1, 500))));
}

// Here the player is already in shop 2 when it goes missing. The state must still name level 2
// rather than fall back to the first.
TEST_F(InTheSecondShopTest, ItsProgressStaysWhileTheShopIsMissing)
{
    const ProgramCopy withoutRow, withoutMap;
    RemoveLevel(withoutRow, 2);
    withoutMap.Remove("prefabs/maps/map2.prefab.zentra3d");
    EXPECT_THAT(PlayOn(withoutRow), AllOf(HasSubstr("LevelConfig 2 is missing"), HasSubstr(StateOf(2))));
    EXPECT_THAT(PlayOn(withoutMap), AllOf(HasSubstr("Maps/Map2 is missing"), HasSubstr(StateOf(2))));
}

TEST(BrokenTexts, CostOneLineAndNothingElse)
{
    const ProgramCopy program;
    program.ChangeTables([](const std::string& name, std::string text) {
        // Half of the text breaks off in the middle of the table, so it can't be read as a whole.
        return std::optional(name.ends_with("/LanguageConfig") ? text.substr(0, text.size() / 2) : std::move(text));
    });
    const TemporaryFolder data;
    const ProgramRun run = Play(data / "", 30, {}, program.Program() + " --autoplay");
    const std::string errors = LinesWith("error: ", run.output);
    // Counts line ends: a broken table may be reported once, not again for each text that is
    // looked up.
    EXPECT_EQ(std::count(errors.begin(), errors.end(), '\n'), 1) << errors;
    EXPECT_THAT(errors, HasSubstr("LanguageConfig"));
    EXPECT_THAT(LinesWith("shop: served", run.output), Not(HasSubstr("served 0")));
}

}  // namespace
}  // namespace app
