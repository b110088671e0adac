#include <gmock/gmock.h>

#include "engine/Player.h"
#include "engine/TemporaryFolder.h"
#include "engine/assets/Manifest.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Files.h"
#include "engine/base/Paths.h"
#include "engine/ui/text/Font.h"
#include "tools/PackFolder.h"

namespace packer {
namespace {

using engine::Files;
using engine::Ref;
using testing::ElementsAre;
using testing::IsEmpty;

struct Chair : engine::Component {
    struct Legs {
        int count = 4;
        float height = 1;
        static void Describe(engine::TypeBuilder<Legs>& type)
        {
            type.Name("Test.Legs").Field<&Legs::count>("count").Field<&Legs::height>("height");
        }
    };
    Legs legs;
    Ref<Chair> neighbour;
    std::shared_ptr<engine::Sprite> cloth;
    std::shared_ptr<engine::Template> guest;
    static void Describe(engine::TypeBuilder<Chair>& type)
    {
        type.Name("Test.Chair").Base<Component>().Field<&Chair::legs>("legs").Field<&Chair::cloth>("cloth");
        type.Field<&Chair::neighbour>("neighbour").Field<&Chair::guest>("guest");
    }
};

constexpr std::string_view kSquare =
    R"(<svg xmlns="http://www.w3.org/2000/svg" width="20" height="20" viewBox="0 0 10 10" data-border="3">
         <rect width="10" height="10" fill="#ff0000"/></svg>)";

class PackerTest : public testing::Test, protected PackFolder {
protected:
    PackerTest() { engine::ContentTypes::Get().components.Add<Chair>(); }

    PackResult Pack() { return packer::Pack(folder / "content", folder / "out", "Shop"); }
    engine::Bundle& Open(std::string_view name)
    {
        const auto load = engine::Assets::Get().OpenFile(folder / "out/" + std::string(name));
        player.Frame({});
        EXPECT_EQ(load->Error(), "");
        return *load->Get();
    }

    engine::Player player;
};

TEST_F(PackerTest, ContentBecomesBundlesThatLoad)
{
    Write("UIAtlas/Shop.spriteatlas/cloth.svg", kSquare);
    Write("UIAtlas/Shop.spriteatlas/wood.svg", kSquare);
    Write("Prefabs/Chair.prefab.json", R"({"Chair": {"legs": {"count": 3, "height": 2}}, "children": [
        {"name": "Seat", "position": [0, 1, 0]}]})");
    Write("Prefabs/Row.prefab.json", R"({"children": [
        {"name": "Left", "template": "Prefabs/Chair", "Chair": {"legs": {"height": 5}, "neighbour": "Right"}, "children": [
            {"name": "Seat", "active": false}, {"name": "Back"}]},
        {"name": "Right", "template": "Prefabs/Chair", "Chair": {"cloth": "UIAtlas/Shop:cloth"}}]})");
    Write("Data/Texts/Food.json", "[]");
    Write("Data/Texts/Level.json", "[1]");
    ASSERT_THAT(Pack().mistakes, IsEmpty());

    const auto manifest = Open("Shop").LoadAsset<engine::Manifest>("AssetBundleManifest");
    EXPECT_THAT(manifest->AllDependencies("prefabs/row.prefab.zentra3d"),
                ElementsAre("uiatlas/shop.spriteatlas.zentra3d"));
    EXPECT_EQ(Open("data/texts.zentra3d").LoadAsset<engine::TextAsset>("Level")->Text(), "[1]");
    Open("uiatlas/shop.spriteatlas.zentra3d");
    const auto row = Open("prefabs/row.prefab.zentra3d").LoadAsset<engine::Template>("Row");
    const engine::SceneObject &left = row->Root().Child(0), &right = row->Root().Child(1);
    const Chair* chair = left.GetComponent<Chair>();
    EXPECT_EQ(chair->legs.count, 3);
    EXPECT_EQ(chair->legs.height, 5);
    EXPECT_EQ(chair->neighbour, right.GetComponent<Chair>());
    EXPECT_EQ(left.ChildCount(), 2);
    EXPECT_FALSE(left.Child(0).ActiveSelf());
    EXPECT_EQ(left.Child(0).transform.LocalPosition(), glm::vec3(0, 1, 0));

    const auto cloth = right.GetComponent<Chair>()->cloth;
    EXPECT_EQ(cloth->Size(), glm::vec2(10, 10));
    EXPECT_EQ(cloth->Border(), glm::vec4(3));
    EXPECT_THAT(cloth->GetTexture()->Read({cloth->Place().x + 19, cloth->Place().y, 1, 1}),
                ElementsAre(255, 0, 0, 255));
}

TEST_F(PackerTest, APictureThatIsDrawnBeyondItsSizeStaysOffItsNeighbours)
{
    Write("UIAtlas/Shop.spriteatlas/air.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"/>)");
    Write("UIAtlas/Shop.spriteatlas/beam.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8">
        <rect x="-20" width="40" height="8" fill="#ff0000"/></svg>)");
    ASSERT_THAT(Pack().mistakes, IsEmpty());
    const auto atlas = Open("uiatlas/shop.spriteatlas.zentra3d").LoadAsset<engine::Atlas>("Shop");
    const auto pixel = [&](const char* sprite) {
        const auto picture = atlas->GetSprite(sprite);
        return picture->GetTexture()->Read({picture->Place().x + 7, picture->Place().y, 1, 1});
    };
    EXPECT_THAT(pixel("air"), ElementsAre(0, 0, 0, 0));
    EXPECT_THAT(pixel("beam"), ElementsAre(255, 0, 0, 255));
}

TEST_F(PackerTest, SharedColoursAndSizesGoByTheirNames)
{
    Write("look.json", R"({"cloth": "#00ff00", "legs": "6"})");
    Write("cloth.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="4" height="4"><rect width="4" height="4"
        fill="$cloth"/></svg>)");
    Write("A.prefab.json", R"({"Chair": {"legs": {"count": "$legs"}}, "children": [{"name": "costs $5, $cloth"}]})");
    ASSERT_THAT(Pack().mistakes, IsEmpty());
    EXPECT_THAT(Open("cloth.png.zentra3d").LoadAsset<engine::Texture>("cloth")->Read({0, 0, 1, 1}),
                ElementsAre(0, 255, 0, 255));
    const auto chair = Open("a.prefab.zentra3d").LoadAsset<engine::Template>("A");
    EXPECT_EQ(chair->Root().GetComponent<Chair>()->legs.count, 6);
    EXPECT_EQ(chair->Root().Child(0).Name(), "costs $5, #00ff00");

    Write("look.json", R"({"legs": "3"})");
    EXPECT_THAT(Pack().mistakes,
                ElementsAre("A.prefab.json:1: $cloth isn't in look.json", "cloth.svg:2: $cloth isn't in look.json"));
}

TEST_F(PackerTest, BuiltInResourcesNeedNoOpening)
{
    Write("Resources/Font/Default.font.json", R"({"names": ["NotoSans"]})");
    Write("Resources/Greeting.txt", "Hello");
    ASSERT_THAT(Pack().mistakes, IsEmpty());
    const engine::Paths before = engine::Paths::Get();
    engine::Paths::Set({.data = folder.path, .streamingAssets = folder / "out"});
    auto& assets = engine::Assets::Get();
    const auto font = assets.BuiltIn<engine::Font>("Font/Default");
    engine::Paths::Set(before);
    ASSERT_TRUE(font);
    EXPECT_THAT(font->names, ElementsAre("NotoSans"));
    EXPECT_EQ(assets.BuiltIn<engine::TextAsset>("Greeting")->Text(), "Hello");
    EXPECT_FALSE(assets.BuiltIn<engine::TextAsset>("Font/Default"));
    EXPECT_FALSE(assets.BuiltIn<engine::TextAsset>("Farewell"));
}

TEST_F(PackerTest, OneRunNamesEveryMistakeAndLeavesTheLastPackAlone)
{
    Write("A.prefab.json", R"({"Chair": {"legs": {"count": 3}}})");
    ASSERT_THAT(Pack().mistakes, IsEmpty());
    const std::string last = *Files::Read(folder / "out/a.prefab.zentra3d");

    Write("A.prefab.json", R"({"children": [
        {"name": "One", "Stool": {}},
        {"name": "Two", "Chair": {"leg": 1,
            "legs": {"count": "four"},
            "neighbour": "Three", "cloth": "UIAtlas/Shop:silk", "guest": "Prefabs/Dog"}, "colour": 1}]})");
    Write("B.prefab.json", R"({"template": "C"})");
    Write("C.prefab.json", R"({"children": [
        {"template": "B"}]})");
    Write("D.prefab.json", R"({"Chair": )");
    Write("c.prefab.json", R"({})");
    EXPECT_THAT(Pack().mistakes,
                ElementsAre("A.prefab.json:2: A/One Stool is no component",
                            "A.prefab.json:3: A/Two Chair.leg is no field of Chair",
                            "A.prefab.json:4: A/Two Chair.legs.count is no whole number",
                            "A.prefab.json:5: A/Two Chair.cloth doesn't know \"UIAtlas/Shop:silk\"",
                            "A.prefab.json:5: A/Two Chair.guest doesn't know \"Prefabs/Dog\"",
                            "A.prefab.json:5: A/Two Chair.neighbour doesn't know \"Three\"",
                            "A.prefab.json:5: Two colour is no field of SceneObject",
                            "B.prefab.json:1: contains itself by way of \"C\"",
                            "C.prefab.json:2: contains itself by way of \"B\"", "D.prefab.json:1: lacks a value here",
                            "c.prefab.json:1: gets the same name as C.prefab.json"));
    EXPECT_EQ(Files::Read(folder / "out/a.prefab.zentra3d"), last);
}

TEST_F(PackerTest, ASlipIsNamedWhereItWasMade)
{
    const struct {
        const char *json, *mistake;
    } slips[] = {
        {"{\n\"name\": \"A\"\n\"active\": true }", "A.prefab.json:2: lacks a comma or \"}\" here"},
        {"{ \"children\": [\n{},\n\n] }", "A.prefab.json:2: has a comma too many"},
        {"{ \"children\": [\n{}\n", "A.prefab.json:2: lacks a comma or \"]\" here"},
        {"{\n\"name\" \"A\" }", "A.prefab.json:2: lacks a colon here"},
        {"{\n\"name: \"A\" }", "A.prefab.json:2: lacks a colon here"},
        {"{\n\"name\": \"A\n}", "A.prefab.json:2: has a text without an end here"},
        {"{\n\"name\": A }", "A.prefab.json:2: has \"A\" where a value belongs"},
        {"{\n\"children\": {} }", "A.prefab.json:2: children is no list"},
        {"{} }", "A.prefab.json:1: goes on behind its end"},
        {"", "A.prefab.json:1: is empty"},
    };
    for (const auto& [json, mistake] : slips) {
        Write("A.prefab.json", json);
        EXPECT_THAT(Pack().mistakes, ElementsAre(mistake));
    }
}

TEST_F(PackerTest, OnlyWhatChangedIsPackedAgain)
{
    Write("Chair.prefab.json", R"({"Chair": {}})");
    Write("Row.prefab.json", R"({"children": [{"template": "Chair", "Chair": {"cloth": "Icon"}}]})");
    Write("Icon.svg", kSquare);
    EXPECT_EQ(Pack().packed, 3);
    const PackResult again = Pack();
    EXPECT_EQ(again.packed + again.written, 0);

    Write("Chair.prefab.json", R"({"Chair": {"legs": {"count": 3}}})");
    EXPECT_EQ(Pack().packed, 2);
    Write("Row.prefab.json", "{}");
    Files::Delete(folder / "content/Icon.svg");
    Pack();
    EXPECT_FALSE(Files::Exists(folder / "out/icon.png.zentra3d"));

    Files::DeleteTree(folder / "content");
    EXPECT_FALSE(Pack().mistakes.empty());
    EXPECT_TRUE(Files::Exists(folder / "out/chair.prefab.zentra3d"));
}

}  // namespace
}  // namespace packer
