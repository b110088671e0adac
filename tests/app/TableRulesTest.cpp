/*
 * Checks the packer's rules for the game's tables by breaking many fields of the real content at
 * once. kChanges lists each change with the complaints it must cause. The test copies the content
 * to a temporary folder, lets Apply edit the JSON texts one after another, and runs the packer's
 * table check a single time over the result. The complaints found must then match the expected
 * ones one to one, so a rule that stays silent fails the test just as an unexpected complaint
 * does.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <regex>

#include "TestPaths.h"
#include "app/Start.h"
#include "core/data/ContentTables.h"
#include "engine/Player.h"
#include "engine/QuietLog.h"
#include "engine/base/Split.h"
#include "packer/TableCheck.h"
#include "tools/PackFolder.h"

namespace app {
namespace {

using testing::Contains;
using testing::StartsWith;
using testing::UnorderedElementsAreArray;

/// One field of the game's own tables gets another value.
struct Change {
    std::string place;  ///< table, row and field
    std::string value;
    /// What the packer says the field must do, or whole lines where it is another place that is wrong now. Only how
    /// each begins.
    std::vector<std::string> mistakes;
};

// The changes are applied in this order, each to the file that the earlier ones have left. Once a
// row's ID is changed, it can't be found under its old key any more, so other changes to that row
// must stand before. Since all are checked together, they must not hide each other's complaints
// either. An empty list means that the change brings no mistake by itself: the two rows of
// ActivityMapConfig that are switched off share the one complaint listed with the first.
const std::vector<Change> kChanges{
    {"LevelConfig 1 ShopName", R"("Shop.Nowhere")", {"be a text of LanguageConfig"}},
    {"LevelConfig 1 NextLevel", "3", {"be 2"}},
    {"LevelConfig 1 ExpandPrice", R"("1000_5")", {"look like \"1001_#\""}},
    {"LevelConfig 1 ExpandReward", R"("2001_1")", {"look like"}},
    {"LevelConfig 2 InitGoldNum", "1", {"pay for machine 201"}},
    {"LevelConfig 3 InitGoldNum", "1000000000", {"not pay for machine 302"}},
    {"LevelConfig 3 KitchenwareMap", R"("301,4;302,5;303,66")", {"name a level table, not 66"}},
    {"LevelConfig 1001 InitCustomerNum", "50", {"leave a seat for everybody"}},
    {"LevelConfig 1001 ChapterID", "7", {"name a row of ChapterConfig, not 7"}},
    {"LevelConfig 1001 MapPrams", R"(["50_56"])", {"hold texts like"}},
    {"LevelConfig 1001 FoodPriceRate", "-1", {"be at least 0"}},
    {"LevelResponsibilityConfig 1 WaiterResp", R"(["2", "1", "1"])", {"name each of 1, 2, 3 once"}},
    {"LevelResponsibilityConfig 2 CustomerResp", R"(["101"])", {"be 101 to 105"}},
    {"KitchenwareConfig 101 IconRes", R"("Food/Stone")", {}},
    {"KitchenwareConfig 101 LevelUpStars", "[10, 10, 50, 75]", {"ascend"}},
    {"KitchenwareConfig 102 AddMachineLevel", "[2, 3, 10]", {"start with 1"}},
    {"KitchenwareConfig 103 AddMachineLevel", "[1, 3]", {"have an entry for each"}},
    {"KitchenwareConfig 201 ProductionTime", "0", {"be above 0"}},
    {"KitchenwareConfig 202 LevelUpStars", "[10, 25, 61, 75]", {"must end between the third and fourth star"}},
    {"KitchenwareConfig 203 OrderType", "4", {"be between 1 and 3"}},
    {"KitchenLevelUp4Config 7 Level", "8", {"be 7"}},
    {"KitchenLevelUp4Config 8 LevelUpCost", R"("1K")", {"look like \"#\""}},
    {"ShopFacilityConfig 10001 LevelUpCost", R"("99999")", {"leave enough of the first minute"}},
    {"ShopFacilityConfig 10002 LevelUpCondition", R"("100000_3_1")", {"be about role"}},
    {"ShopFacilityConfig 10003 LevelUpCondition", R"("100002_201")", {"be about a machine"}},
    {"ShopFacilityConfig 10005 LevelUpCondition", R"("100004_1")", {"look like"}},
    {"ShopFacilityConfig 1001001 LevelID", "1", {"row 1001001 ID must lie below 1000000 in a shop"}},
    {"CatConfig 41 ChapterIDs",
     "[1, 2, 3]",
     {"must have a cat of type 4 for chapter 1001", "must have a cat of type 4 for chapter 1002"}},
    {"MapPassConfig 2 LevelId", "1", {"be 2"}},
    {"MapPassUIConfig 2 FontColor", R"("red")", {"be a text with one {0}"}},
    {"MapPassUIConfig 3 ChapterId", "4", {"be 3"}},
    {"ActivityMapConfig 1001 ActivityTime", "0", {"be above 0"}},
    {"ActivityMapConfig 1001 ActiveActivityMap", "0", {"must have an active row"}},
    {"ActivityMapConfig 1002 ActiveActivityMap", "0", {}},
    {"ActivityMapConfig 1001 ActivityTask",
     R"(["1999_2001"])",
     {"name a row of TaskConfig, not 1999", "name a row of TaskConfig, not 2000"}},
    {"TaskConfig 2001 TaskCondition", R"("1002_100101")", {"look like"}},
    {"TaskConfig 2002 TaskReward", R"("2004_1")", {"look like", "name a row of PropsTypeConfig"}},
    {"TaskConfig 2003 TaskReward", R"("2001_1")", {"look like"}},
    {"ShopBuffConfig 1001 ID", "1007", {"must have a row 1001", "must have a row for level 0"}},
    {"ShopBuff1006LevelUpConfig 0 LevelUpAddition", "0", {"be above 0"}},
    {"DecorationConfig 1002 DecrorationPropertiesID", "[1001]", {"have 4 entries"}},
    {"DecorationConfig 2003 ID", "2013", {"must have a row 2003"}},
    {"DecorationPropertyConfig 1003 PropertyValue", "31", {"be between 0 and 30"}},
    {"DecorationLevelUp1Config 3 Level", "4", {"be 3"}},
    {"DecorationPropertyConfig 1015 ID",
     "1099",
     {"must have a row 1015", "row 1099 ID must have a factor or a chance",
      "row 2005 DecrorationPropertiesID must name a row", "row 3005 DecrorationPropertiesID must name a row"}},
    {"ShopSpecialsConfig 1001 PackPriceBefore", R"("Price.13_99")", {"row 1001 Discount must say -29%"}},
    {"ShopSpecialsConfig 1003 PackContent", R"(["2001_1"])", {"hold texts like"}},
    {"ShopSpecialsConfig 1005 PackContent", R"(["1_999_1"])", {"name a row of DecorationConfig, not 999"}},
    {"ShopBoostersConfig 1002 Type", "1", {"be 2"}},
    {"ShopBoostersConfig 1002 EarnsRate", "3", {"be 2"}},
    {"ShopBoostersConfig 1003 EarnsTime", "600", {"be 300"}},
    {"ShopGemsConfig 1001 ProductPriceInfo", "[100, 80]", {}},
    {"ShopGemsConfig 1002 ProductPriceInfo", "[100, 90]", {"begin with an amount of its own"}},
    {"ShopGemsConfig 1003 ProductKey",
     R"("orvex.gem1")",
     {"be a key of ShopGamekeyConfig that no other", "row 1003 GameKey must have a row that says"}},
    {"ShopGemsConfig 1004 ProductPrice",
     R"("Price.4_99")",
     {R"(row 1004 GameKey must have "cats.gems.casket" among "products" in platform.json)"}},
    {"ShopGamekeyConfig 1016 id", "1099", {"must have a row 1016", "row 1099 id must be one of kStoreOffers"}},
    {"LimitedTimePackConfig 10001 Discount", R"("-40%")", {"say -50%"}},
    {"LimitedTimePackConfig 10001 EndTime", R"("2023/12/31/23:59:59")", {"lie after StartTime"}},
    {"LargeNumConfig 9 mag", "10", {"row 10 mag must be 9"}},
    {"ShopFacilityConfig 20015 LevelUpCost", '"' + std::string(130, '9') + '"', {"must name numbers of 133 digits"}},
    {"SettingConfig 1 InitRoleSpeed", "[2, 3]", {"have 4 entries"}},
    {"SettingConfig 1 EarnsBuffBaseRate", "2.5", {"be whole"}},
    {"SettingConfig 1 PiggyBankSaveDiamondNum", "2", {"fill the piggy bank with 15"}},
    {"SettingConfig 1 VintageBoxTierAppearChance", R"(["1_0.5"])", {"add up to 1"}},
    {"SettingConfig 1 PublicityUnlockLevel", "4", {"be between 1 and 3"}},
    {"LanguageConfig Common.Max ja", R"("")", {"be translated"}},
    {"VideoBtnConfig 1001 showType", "1", {"be MultipleShow"}},
    {"VideoBtnConfig 1002 AudioId", "9999", {"be -1 or a sound"}},
    {"VideoBtnConfig 1003 ReportLable", R"("EarningsBoost")", {"be a name of its own"}},
};

/// From the field's value on to its end.
std::size_t EndOfValue(const std::string& json, std::size_t at)
{
    // Walks on to the first comma, closing brace or line break outside texts and square brackets.
    // For "[10, 25], " the depth is 1 from the opening bracket to the closing one, so the inner
    // comma doesn't count and the result is the place of the comma after the bracket. That comma
    // isn't part of the value.
    int depth = 0;
    for (bool isText = false; depth > 0 || isText || std::string_view(",}\n").find(json[at]) == std::string_view::npos;
         ++at) {
        if (json[at] == '"') isText = !isText;
        // Stands after the quote has been handled, so brackets within a text leave the depth
        // alone.
        if (!isText) depth += (json[at] == '[') - (json[at] == ']');
    }
    return at;
}

// Edits the text rather than parsed JSON, so all but the one value stays as it was, down to the
// spaces. The row must exist and have the field: the search for the field runs on from the row's
// start and doesn't stop at its end.
void Apply(const std::string& key, const std::string& field, const std::string& value, std::string& json)
{
    std::smatch row;  // its key stands first
    // Finds a brace followed by a first field with this key as its value, with or without quotes.
    // The comma at the end makes it the whole value: key 1 doesn't find row 10 or 1001.
    std::regex_search(json, row, std::regex(R"(\{\s*"\w+": "?)" + key + "\"?,"));
    const std::string name = "\"" + field + "\": ";
    // The search begins at the row's opening brace, so the key field itself can be changed too. It
    // expects one space after the colon.
    const std::size_t at = json.find(name, row.position()) + name.size();
    json.replace(at, EndOfValue(json, at) - at, value);
}

/// The game's content with all changes at once: each of them is named, and nothing else.
struct TableRulesTest : testing::Test, packer::PackFolder {
    // Registers the types that the tables are read into, before the test body needs them.
    TableRulesTest() { AddContentTypes(engine::ContentTypes::Get()); }
    // The table types are shared by the whole process; emptied here, they don't reach into the
    // tests that follow.
    ~TableRulesTest() override { core::TableTypes::Get() = {}; }
    engine::Player player;
};

// Goes in three steps: apply the changes and gather the expected complaints, run the check once,
// compare.
TEST_F(TableRulesTest, EachIsAsked)
{
    const QuietLog quiet;
    // Files that the folder holds already are kept, as skip_existing passes over them.
    std::filesystem::copy(TestFile("../content"), folder / "content",
                          std::filesystem::copy_options::recursive | std::filesystem::copy_options::skip_existing);
    std::vector<testing::Matcher<std::string>> expected;
    for (const Change& change : kChanges) {
        // "LevelConfig 1 NextLevel" gives the table, which is also the file's name, then the row's
        // key and the field.
        const auto names = engine::Split(change.place, ' ');
        const std::string row(names[1]), field(names[2]), file = fmt::format("Data/Config/{}.json", names[0]);
        // Read again for each change, so that several changes to one table add up instead of the
        // last one replacing the others.
        std::string json = *engine::Files::ReadText(folder / "content/" + file);
        Apply(row, field, change.value, json);
        Write(file, json);
        for (const std::string& mistake : change.mistakes) {
            // A mistake that begins with "must " or "row " is already the beginning of a whole
            // complaint. Any other gets the place in front: "be 2" for "LevelConfig 1 NextLevel"
            // becomes "row 1 NextLevel must be 2".
            const bool isWhole = mistake.starts_with("must ") || mistake.starts_with("row ");
            expected.push_back(StartsWith(isWhole ? mistake : fmt::format("row {} {} must {}", row, field, mistake)));
        }
    }
    packer::Mistakes mistakes;
    // The sources get the same list of mistakes as the check below, so whatever they complain
    // about counts as well.
    const packer::Sources sources(folder / "content", mistakes);
    std::set<std::string> inputs;
    packer::CheckTables(sources, sources.Bundles().at("data/config.zentra3d"), mistakes, inputs);

    std::vector<std::string> rules;
    // Cuts off all up to the first colon and space, where the file's name ends, since the expected
    // texts begin with the rule.
    for (const std::string& line : mistakes.Lines()) rules.push_back(line.substr(line.find(": ") + 2));
    // In any order, but each line needs an expectation of its own. A complaint that appears twice
    // must therefore be expected twice, as with the row of PropsTypeConfig or the texts that begin
    // with "look like".
    EXPECT_THAT(rules, UnorderedElementsAreArray(expected));
    // Comes from the change of IconRes to "Food/Stone", which has no mistakes in the list: a
    // picture that isn't there is reported apart from them.
    const std::string missing = "Data/Config/KitchenwareConfig.json: IconRes still lacks Textures/Food/Stone";
    EXPECT_THAT(mistakes.Missing(), Contains(missing)) << "what may still be drawn is no mistake";
    // The check also gathers the files it depends on, and a map has to be among them though it is
    // no table.
    EXPECT_TRUE(inputs.contains("Prefabs/Maps/Map1.prefab.json")) << "the tables are checked again when a map changes";
}

}  // namespace
}  // namespace app
