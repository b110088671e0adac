/*
 * Writes small content folders with deliberate mistakes, packs them and compares the lines that
 * the packer reports. The fixture registers the content types and writes the two settings files;
 * each test adds its own files and then calls `Mistakes`. That call packs the folder and also
 * fills `lacking`, which is empty until then.
 */
#include <gmock/gmock.h>

#include "app/Start.h"
#include "core/data/ContentTables.h"
#include "engine/Player.h"
#include "tools/PackFolder.h"

namespace app {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::IsSupersetOf;

/// The packer with all classes and rules of the program.
struct ContentCheckTest : testing::Test, packer::PackFolder {
    ContentCheckTest()
    {
        AddContentTypes(engine::ContentTypes::Get());
        Write("settings.json", R"({"keys": {"saveRecords": "Abcdef", "files": "Abcdefgh", "bundles": "Abcdefghij"}})");
        Write("pack.json", R"({"game": "Cafe", "folder": "k"})");
    }
    // The table types are shared by the whole process, so they are emptied for the next test.
    ~ContentCheckTest() override { core::TableTypes::Get() = {}; }
    /// Without those about templates that a test doesn't write.
    std::vector<std::string> Mistakes()
    {
        std::vector<std::string> mistakes = packer::Pack(folder / "content", folder / "out").mistakes;
        // The stable partition keeps the packer's order in both groups, which `ElementsAre` relies
        // on below. `rest` is a view into `mistakes`, so its lines are copied to `lacking` before
        // they are erased.
        const auto rest = std::ranges::stable_partition(mistakes, [](auto& line) { return !line.ends_with(kLacks); });
        lacking.assign(rest.begin(), rest.end());
        mistakes.erase(rest.begin(), rest.end());
        return mistakes;
    }

    static constexpr std::string_view kLacks = " is missing, and the program loads it";
    std::vector<std::string> lacking;
    engine::Player player;
};

// The line breaks inside the raw strings count: "Imaeg" stands in the second line of its file and
// is expected as ":2:". Whoever reformats the JSON must change the expected numbers too.
TEST_F(ContentCheckTest, OneRunNamesTenMistakes)
{
    Write("UI/MainMenu/LoadingUI.prefab.json", R"({ "UIOutlet": ["Mask", "Slider"], "children": [
        { "name": "Mask", "Imaeg": {} },
        { "name": "Slider", "Slider": {
            "valeu": 1,
            "value": "much",
            "fill": "Bar" } },
        { "name": "Coin", "Image": { "sprite": "UIAtlas/GameUI:coin" } } ] })");
    // Both rows have the key 3, so "row 3" in the expected line is the key and not a position. The
    // misspelt field is named by its index instead, which counts from 0.
    Write("Data/Config/LargeNumConfig.json", R"({ "Datas": [
        { "mag": 3, "magNaem": "K" },
        { "mag": 3, "magName": "M" } ] })");
    Write("Prefabs/Cat.prefab.json", R"({ "template": "Prefabs/Dog" })");
    Write("Prefabs/Dog.prefab.json", R"({ "template": "Prefabs/Cat" })");
    // Differs from the file above only in its capital letter, which is enough for the two to
    // collide.
    Write("Prefabs/dog.prefab.json", "{}");
    const std::vector<std::string> mistakes = Mistakes();
    const std::string window = "UI/MainMenu/LoadingUI.prefab.json:", table = "Data/Config/LargeNumConfig.json:";
    // A superset is enough here, since the packer may find more to say about files as bare as
    // these.
    EXPECT_THAT(mistakes, IsSupersetOf(std::vector<std::string>{
                              window + "2: LoadingUI/Mask Imaeg is no component",
                              window + "4: LoadingUI/Slider Slider.valeu is no field of Slider",
                              window + "5: LoadingUI/Slider Slider.value is no number",
                              window + "6: LoadingUI/Slider Slider.fill doesn't know \"Bar\"",
                              window + "7: LoadingUI/Coin Image.sprite doesn't know \"UIAtlas/GameUI:coin\"",
                              table + "2: Datas[0].magNaem is no field of LargeNumConfig",
                              table + "3: row 3 is there already, in line 2",
                              "Prefabs/Cat.prefab.json:1: contains itself by way of \"Prefabs/Dog\"",
                              "Prefabs/Dog.prefab.json:1: contains itself by way of \"Prefabs/Cat\"",
                              "Prefabs/dog.prefab.json:1: gets the same name as Prefabs/Dog.prefab.json",
                              window + "1: LoadingUI has no outlet \"TxtTitle\""}));
}

// The files are valid by themselves, but lack things that the window and map classes ask for.
// Windows that aren't written at all, such as ShopUI, end up in `lacking`; LoadingUI is written,
// so it must not appear there.
TEST_F(ContentCheckTest, WindowsAndMapsHaveWhatTheirCodeLooksFor)
{
    Write("UI/MainMenu/LoadingUI.prefab.json", R"({ "UIOutlet": ["Mask", "Slider"], "children": [
        { "name": "Mask" },
        { "name": "Slider" } ] })");
    Write("UI/Activity/ActivityTaskUI.prefab.json", R"({ "UIOutlet": ["Content"], "children": [
        { "name": "Content", "DynamicList": { "prefabItem": "Content/Row" }, "children": [
            { "name": "Row", "template": "UI/Row" } ] } ] })");
    Write("UI/Row.prefab.json", R"({ "UIOutlet": ["TxtDes"], "children": [ { "name": "TxtDes", "Label": {} } ] })");
    Write("Prefabs/Maps/Map1.prefab.json", R"({ "children": [ { "tag": "StartPos" } ] })");
    const std::vector<std::string> mistakes = Mistakes();
    EXPECT_THAT(lacking, Contains("UI/Store/ShopUI.prefab.json:1:" + std::string(kLacks)));
    EXPECT_THAT(lacking, Not(Contains(HasSubstr("LoadingUI"))));
    EXPECT_THAT(mistakes, Contains(HasSubstr("LoadingUI.prefab.json:1: LoadingUI has no outlet \"TxtTitle\"")));
    // The object named Slider exists, but without a component of that kind, so its name alone
    // doesn't satisfy the window.
    EXPECT_THAT(mistakes, Contains(HasSubstr("LoadingUI.prefab.json:3: LoadingUI/Slider has no Slider")));
    // The row comes from the template UI/Row, yet the mistake is expected in the third line of
    // ActivityTaskUI, where the template is used.
    EXPECT_THAT(mistakes, Contains("UI/Activity/ActivityTaskUI.prefab.json:3: ActivityTaskUI/Content/Row has no outlet "
                                   "\"TxtReward\""));
    EXPECT_THAT(mistakes, Contains("Prefabs/Maps/Map1.prefab.json:1: Map1 has no GlobalSetting"));
    EXPECT_THAT(mistakes, Contains("Prefabs/Maps/Map1.prefab.json:1: Map1 has nothing with the tag \"EndPos\""));
    // Map1 has this tag, so no line may mention it; without this check a packer that always
    // complained would pass.
    EXPECT_THAT(mistakes, Not(Contains(HasSubstr("StartPos"))));
}

TEST_F(ContentCheckTest, TheFrameworksOwnTextsAreATableToo)
{
    Write("Resources/Config/GFLanguageConfig.txt.json",
          "[ { \"id\": \"a\", \"EN\": \"A\" },\n{ \"id\": \"a\", \"EM\": \"B\" } ]");
    const std::string file = "Resources/Config/GFLanguageConfig.txt.json:";
    EXPECT_THAT(Mistakes(), testing::ElementsAre(file + "2: [1].EM is no field of GFLanguageConfig",
                                                 file + "2: row a is there already, in line 1"));
}

// A window's outlet is called after the last part of its path, so "Left/Text" and "Right/Text" are
// both "Text". A model's outlet states its name in `NodeName`.
TEST_F(ContentCheckTest, OutletsHaveNamesOfTheirOwn)
{
    Write("UI/Shelf.prefab.json", R"({ "UIOutlet": ["Left/Text", "Right/Text"], "children": [
        { "name": "Left", "children": [ { "name": "Text" } ] }, { "name": "Right", "children": [ { "name": "Text" } ] } ] })");
    Write("Prefabs/Cat.prefab.json", R"({ "children": [ { "name": "Rig", "ModelOutlet": { "OutletInfos": [
        { "NodeName": "Hat", "transform": "Rig" }, { "NodeName": "Hat", "transform": "" } ] } } ] })");
    EXPECT_THAT(Mistakes(),
                testing::UnorderedElementsAre("UI/Shelf.prefab.json:1: Shelf has two outlets \"Text\"",
                                              "Prefabs/Cat.prefab.json:1: Cat/Rig has two outlets \"Hat\""));
}

}  // namespace
}  // namespace app
