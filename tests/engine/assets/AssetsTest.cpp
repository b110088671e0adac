/*
 * Tests how bundles, templates, pictures, atlases and scenes load, are shared and go away again.
 * The content is written in memory by the engine's own writers, opened through Assets, and moved
 * on by Frame, since loads finish in frames and not in the call that starts them. Lamp stands in
 * for a game component and holds one field for each kind of reference a template can carry. Many
 * checks turn on ownership: a shared pointer keeps data alive, while a Ref reads as null once its
 * target is unloaded.
 */
#include <gmock/gmock.h>

#include <array>
#include <sstream>

#include "engine/Player.h"
#include "engine/QuietLog.h"
#include "engine/TemporaryFolder.h"
#include "engine/assets/Manifest.h"
#include "engine/assets/Picture.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/render/GraphicsDevice.h"
#include "engine/scene/Event.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Its fields are filled from a template's JSON under the names given in Describe. The count of
// calls is not described there, so no template can set it.
struct Lamp : Component {
    int light = 1;
    Ref<SceneObject> wall;
    Ref<Lamp> next;
    std::shared_ptr<Sprite> picture;
    std::shared_ptr<Template> spare;
    Event<int> lit;
    int calls = 0;
    void Call() { ++calls; }
    static void Describe(TypeBuilder<Lamp>& type)
    {
        type.Field<&Lamp::lit>("lit");
        type.Name("Test.Lamp").Base<Component>().Field<&Lamp::light>("light").Field<&Lamp::wall>("wall");
        type.Field<&Lamp::next>("next").Field<&Lamp::picture>("picture").Field<&Lamp::spare>("spare");
    }
};

class AssetsTest : public testing::Test {
protected:
    AssetsTest() { ContentTypes::Get().components.Add<Lamp>(); }

    // A quarter of a second per frame; the test of slow loads counts on this step.
    void Frame() { player.Frame({.passed = 0.25}); }
    /// A bundle that needs no load.
    Bundle& Open(std::string_view name, std::vector<StoredAsset> assets)
    {
        // One frame is enough for a load from memory as long as no delay has been set.
        const auto load = Assets::Get().OpenBytes(BundleFile::Write(name, assets));
        Frame();
        EXPECT_EQ(load->Error(), "");
        return *load->Get();
    }
    static std::string Room(std::string_view lamp, int lamps = 1)
    {
        // The lamps are children of the room and all get the same JSON. Their references are
        // looked up one level above the lamp, so "Lamp1" means the room's child of that name.
        TemplateObject root{.name = "Room"};
        for (int i = 0; i < lamps; ++i)
            root.children.push_back(
                {.name = "Lamp" + std::to_string(i), .components = {{"Lamp", {{.json = std::string(lamp), .up = 1}}}}});
        return WriteTemplate(root);
    }

    QuietLog quiet;
    Player player;
    TemporaryFolder folder;
};

// The second text starts with the three bytes of a UTF-8 byte order mark, which Text() must leave
// out.
const std::vector<StoredAsset> kTexts{{"Data/Menu.txt", ".txt", "tea"}, {"Data/Cats.txt", ".txt", "\xEF\xBB\xBFTom"}};

TEST_F(AssetsTest, ABundleGivesItsAssetsByNameAndKind)
{
    Bundle& bundle = Open("data/shop", kTexts);
    EXPECT_THAT(bundle.AssetNames(), ElementsAre("Data/Menu.txt", "Data/Cats.txt"));
    EXPECT_EQ(bundle.LoadAsset<TextAsset>("Data/Menu.txt")->Bytes(), "tea");
    const auto cats = bundle.LoadAsset<TextAsset>("Cats");
    EXPECT_EQ(cats->Text(), "Tom");
    EXPECT_EQ(cats->Name(), "Cats");
    // Asking again gives the same object, not a second copy. Names are case-sensitive, and a name
    // with the wrong kind gives null.
    EXPECT_EQ(bundle.LoadAsset<TextAsset>("Cats"), cats);
    EXPECT_EQ(bundle.LoadAsset<TextAsset>("cats"), nullptr);
    EXPECT_EQ(bundle.LoadAsset<Texture>("Cats"), nullptr);
}

TEST_F(AssetsTest, EveryOpeningEndsWithABundleOrAnErrorInTheNextFrame)
{
    const std::string bytes = BundleFile::Write("data/shop", kTexts);
    // The bundle starts after 512 bytes of filler, which the offset given to OpenFile has to skip.
    Files::Write(folder / "good", std::string(512, '?') + bytes);
    Files::Write(folder / "short", bytes.substr(0, bytes.size() - 1));
    Assets& assets = Assets::Get();
    const auto good = assets.OpenFile(folder / "good", 512);
    const auto missing = assets.OpenFile(folder / "none");
    const auto cut = assets.OpenFile(folder / "short");
    const auto stream = assets.OpenStream(std::make_unique<std::istringstream>(bytes));
    Files::Write(folder / "plain", bytes);
    const auto web = assets.OpenRequest("file://" + folder / "plain");
    const auto nowhere = assets.OpenRequest("file://" + folder / "none");
    // Even a missing file reports nothing before the next frame, so a caller always has time to
    // start waiting for the result.
    EXPECT_FALSE(good->Done() || missing->Done() || cut->Done() || stream->Done());
    Frame();
    ASSERT_TRUE(good->Done() && missing->Done() && cut->Done() && stream->Done());
    EXPECT_TRUE(good->Get() && stream->Get());
    EXPECT_THAT(missing->Error(), HasSubstr("none is missing"));
    EXPECT_THAT(cut->Error(), HasSubstr("short is no whole bundle"));
    EXPECT_FALSE(missing->Get() || cut->Get());

    // Requests may take more than one frame. The limit keeps a request that never ends from
    // hanging the test.
    for (int i = 0; i < 100 && !(web->Done() && nowhere->Done()); ++i) Frame();
    EXPECT_TRUE(web->Get());
    EXPECT_FALSE(nowhere->Get() || nowhere->Error().empty());
}

TEST_F(AssetsTest, DamageInAnyByteCostsTheBundleOrOneAsset)
{
    const std::string whole = BundleFile::Write("data/shop", kTexts);
    for (std::size_t i = 0; i < whole.size(); ++i) {
        std::string bytes = whole;
        bytes[i] ^= 0x20;
        const auto file = BundleFile::Read(bytes);
        if (!file) continue;
        // Exactly one of the two assets may be lost: both being whole would mean the damage went
        // unnoticed, and both missing that it spread.
        EXPECT_NE(file->Asset(0).has_value(), file->Asset(1).has_value()) << "byte " << i;
    }
}

TEST_F(AssetsTest, SlowLoadsHoldNoFrameUp)
{
    Actions::Get().Run("slow 1");
    const auto load = Assets::Get().OpenBytes(BundleFile::Write("data/shop", kTexts));
    // A delay of 1 second at 0.25 a frame gives three steps of progress and ends in the fourth
    // frame.
    for (const float progress : {0.25f, 0.5f, 0.75f}) {
        Frame();
        EXPECT_FLOAT_EQ(load->Progress(), progress);
    }
    Frame();
    EXPECT_TRUE(load->Get());
}

TEST_F(AssetsTest, UnloadedAssetsReadNoneButKeepTheirDataForWhoShowsThem)
{
    Bundle& bundle = Open("data/shop", kTexts);
    const auto shown = bundle.LoadAsset<TextAsset>("Menu");
    const Ref<TextAsset> remembered = shown.get();
    // The shared pointer is gone at the end of this line, so nothing holds Cats when unused assets
    // are released, while Menu is still held by shown.
    const Ref<TextAsset> unused = bundle.LoadAsset<TextAsset>("Cats").get();
    Assets::Get().ReleaseUnused();
    Frame();
    EXPECT_TRUE(remembered && !unused);
    // Asked for before the unload but due after it: the load must still end, with null.
    const auto late = bundle.LoadAssetAsync("Cats", TypeOf<TextAsset>());
    bundle.Unload(Bundle::Objects::Unload);
    EXPECT_FALSE(remembered);
    EXPECT_EQ(shown->Bytes(), "tea");
    Frame();
    EXPECT_TRUE(late->Done());
    EXPECT_EQ(late->Get<TextAsset>(), nullptr);
}

TEST_F(AssetsTest, ATemplatesReferencesLeadIntoEachCopy)
{
    const std::string bytes = Room(R"({"light": 3, "wall": "", "next": "Lamp1", "enabled": false})", 2);
    Bundle& bundle = Open("ui/room", {{"UI/Room.prefab", ".prefab", bytes}});
    const auto room = bundle.LoadAsset<Template>("Room");
    SceneObject& copy = SceneObject::Copy(room->Root());
    // The copy is looked at only after its bundle has gone. Its references must point to the
    // copy's own objects, not to those of the template.
    bundle.Unload(Bundle::Objects::Unload);
    const Lamp* lamp = copy.Child(0).GetComponent<Lamp>();
    EXPECT_EQ(lamp->light, 3);
    EXPECT_EQ(lamp->wall, &copy);
    EXPECT_EQ(lamp->next, copy.Child(1).GetComponent<Lamp>());
    EXPECT_FALSE(lamp->Enabled());
}

TEST_F(AssetsTest, APresetCallGoesWithEachCopyAndAListenerStays)
{
    ObjectMessages::Get().Add<&Lamp::Call>("Call");
    const std::string room = Room(R"({"lit": {"calls": [{"target": "Lamp0", "method": "Call"}]}})");
    const auto made = Open("ui/room", {{"UI/Room.prefab", ".prefab", room}}).LoadAsset<Template>("Room");
    Lamp& first = *SceneObject::Copy(made->Root()).Child(0).GetComponent<Lamp>();
    int heard = 0;
    // Added before the second copy is made, so the copy could have taken it along. It hears 5 and
    // not 10, because listeners stay with the original.
    first.lit.Add([&](int light) { heard += light; });
    Lamp& second = *SceneObject::Copy(first.GetObject()).GetComponent<Lamp>();
    first.lit(5);
    second.lit(5);
    // The sum leaves open which lamp the second preset call lands on.
    EXPECT_EQ(first.calls + second.calls, 2);
    EXPECT_EQ(heard, 5);
}

TEST_F(AssetsTest, TemplatesThatHoldEachOtherEnd)
{
    const std::string bytes = Room(R"({"light": 2, "spare": "UI/Room"})");
    // The template's only link leads back to itself. Loading must finish all the same, and the
    // inner reference stays null.
    Bundle& bundle = Open("ui/room", {{"UI/Room.prefab", ".prefab", bytes, {{"UI/Room", "ui/room", "Room", ""}}}});
    const auto room = bundle.LoadAsset<Template>("Room");
    ASSERT_TRUE(room);
    EXPECT_EQ(room->Root().Child(0).GetComponent<Lamp>()->spare, nullptr);
}

/// Red and green above blue and white.
std::string FourPixels()
{
    // A binary PPM: a header with width, height and largest value, then three raw bytes for each
    // pixel, top row first.
    std::string picture = "P6 2 2 255\n";
    for (const auto& [red, green, blue] : {std::array{255, 0, 0}, {0, 255, 0}, {0, 0, 255}, {255, 255, 255}})
        for (const int channel : {red, green, blue}) picture += static_cast<char>(channel);
    return picture;
}

TEST_F(AssetsTest, PicturesKeepTheirSizeHoweverFinelyTheyAreDrawn)
{
    // Places count from the lower left, so blue is the pixel at 0, 0. With 2 pixels to a unit, the
    // 2 × 1 pixels of "top" measure 1 × 0.5.
    const std::string bytes = WriteAtlas(FourPixels(), 2, {{"blue", {0, 0, 1, 1}}, {"top", {0, 1, 2, 1}}});
    Bundle& bundle = Open("uiatlas/game", {{"UIAtlas/Game.spriteatlas", ".spriteatlas", bytes}});
    const auto atlas = bundle.LoadAsset<Atlas>("Game");
    const auto blue = atlas->GetSprite("blue");
    EXPECT_THAT(blue->GetTexture()->Read(blue->Place()), ElementsAre(0, 0, 255, 255));
    EXPECT_EQ(atlas->GetSprite("top")->Size(), glm::vec2(1, 0.5f));
    EXPECT_EQ(atlas->GetSprite("bottom"), nullptr);
}

TEST_F(AssetsTest, ADamagedPictureIsAnErrorAndNoEndlessLoad)
{
    const TemporaryFolder folder;
    Texture picture(40, 40);
    for (int i = 0; i < 40; ++i) picture.Write({i, i, 1, 1}, std::array<std::uint8_t, 4>{200, 100, 50, 255});
    ASSERT_TRUE(SavePng(picture, folder / "a.png"));
    const std::string whole = *Files::Read(folder / "a.png");
    const auto decodes = [](const std::string& png) {
        const std::string bytes = WriteTexture(png, 1);
        return DecodePicture({"a.png", ".png", bytes, {}}) != nullptr;
    };
    EXPECT_TRUE(decodes(whole));
    for (std::size_t at = 0; at < whole.size(); ++at) {
        // A picture cut short at any length must be refused. With a changed byte either answer is
        // accepted, and what counts is that decoding comes back.
        EXPECT_FALSE(decodes(whole.substr(0, at)));
        std::string damaged = whole;
        damaged[at] = static_cast<char>(damaged[at] ^ 0x40);
        decodes(damaged);  // some bytes are of no importance
    }
    ASSERT_TRUE(SavePng(Texture(kLargestPicture + 1, 1), folder / "wide.png"));
    EXPECT_FALSE(decodes(*Files::Read(folder / "wide.png")));
}

TEST_F(AssetsTest, WhatIsDamagedIsTriedOnceForEachOpeningOfItsBundle)
{
    const std::string atlas = WriteAtlas(FourPixels(), 1, {{"blue", {0, 0, 1, 1}}});
    std::string bytes = BundleFile::Write("uiatlas/game", {{{"Game", ".spriteatlas", atlas}}});
    // Damage in the last byte hits the atlas but leaves the bundle able to open.
    bytes.back() ^= 1;
    const std::string room = Room(R"({"picture": "UIAtlas/Game:blue"})");
    const AssetLink link{"UIAtlas/Game:blue", "uiatlas/game", "Game", "blue"};
    const auto shown = Open("ui/room", {{"UI/Room.prefab", ".prefab", room, {link}}}).LoadAsset<Template>("Room");
    for (int opening = 0; opening < 2; ++opening) {
        const auto before = Log::ErrorCount();
        const auto load = Assets::Get().OpenBytes(bytes);
        // The room's sprite still wants its atlas in all five frames, yet only one error may be
        // logged. Unloading and opening the bundle again allows exactly one more try.
        for (int i = 0; i < 5; ++i) Frame();
        EXPECT_EQ(Log::ErrorCount(), before + 1);
        load->Get()->Unload(Bundle::Objects::Unload);
    }
}

TEST_F(AssetsTest, AnAtlasStaysWhileOneOfItsSpritesIsShown)
{
    const std::string bytes = WriteAtlas(FourPixels(), 1, {{"blue", {0, 0, 1, 1}}});
    Bundle& bundle = Open("uiatlas/game", {{"UIAtlas/Game.spriteatlas", ".spriteatlas", bytes}});
    // Only the sprite is held here, not the atlas. Getting the very same sprite after the release
    // shows that the atlas was not loaded a second time.
    const auto shown = bundle.LoadAsset<Atlas>("Game")->GetSprite("blue");
    Assets::Get().ReleaseUnused();
    Frame();
    EXPECT_EQ(bundle.LoadAsset<Atlas>("Game")->GetSprite("blue"), shown);
}

TEST_F(AssetsTest, ASpriteAsksForItsAtlasAndShowsOnceThatIsThere)
{
    std::vector<std::string> asked;
    Assets::AtlasAnswer answer;
    Assets::Get().atlasRequested.Add([&](const std::string& tag, const Assets::AtlasAnswer& callback) {
        asked.push_back(tag);
        answer = callback;
    });
    const std::string room = Room(R"({"picture": "UIAtlas/Game:blue"})", 2);
    const AssetLink link{"UIAtlas/Game:blue", "uiatlas/game", "Game", "blue"};
    Bundle& bundle = Open("ui/room", {{"UI/Room.prefab", ".prefab", room, {link}}});
    // The sprite is there before its atlas, but without a texture.
    const auto sprite = bundle.LoadAsset<Template>("Room")->Root().Child(0).GetComponent<Lamp>()->picture;
    ASSERT_TRUE(sprite);
    EXPECT_EQ(sprite->GetTexture(), nullptr);
    Frame();
    Frame();
    // Two lamps want the same picture and two frames have passed, but the atlas is asked for once.
    EXPECT_THAT(asked, ElementsAre("Game"));

    int bound = 0;
    sprite->bound.Add([&] { ++bound; });
    const std::string atlas = WriteAtlas(FourPixels(), 1, {{"blue", {0, 0, 1, 1}}});
    // The answer may come late and from a bundle of another name; the sprite is bound within this
    // call.
    answer(Open("elsewhere", {{"Game", ".spriteatlas", atlas}}).LoadAsset<Atlas>("Game"));
    EXPECT_EQ(bound, 1);
    EXPECT_TRUE(sprite->GetTexture());
}

TEST_F(AssetsTest, AVariantIsNamedBeforeTheEnding)
{
    // A variant is the part just before the endings. Neither ".prefab" nor a dot in a folder's
    // name, as in "v1.2", makes one.
    const std::array<std::string_view, 3> names[] = {
        {"UI/Icons.hd.png", "hd", "UI/Icons.png"},
        {"ui/icons.hd.png.zentra3d", "hd", "ui/icons.png.zentra3d"},
        {"prefabs/cat.prefab.zentra3d", "", "prefabs/cat.prefab.zentra3d"},
        {"data/v1.2/menu.zentra3d", "", "data/v1.2/menu.zentra3d"},
        {"Menu", "", "Menu"},
    };
    for (const auto& [name, variant, plain] : names) {
        EXPECT_EQ(VariantName(name).variant, variant) << name;
        EXPECT_EQ(VariantName(name).Plain(), plain);
    }
}

TEST_F(AssetsTest, ASceneReplacesAllThatIsNotKept)
{
    Bundle& bundle = Open("scene/garden", {{"Scene/Garden.zentra", ".zentra", Room(R"({"next": "Lamp1"})", 2)}});
    SceneObject::Create("old");
    World::Get().KeepAcrossScenes(SceneObject::Create("kept"));
    const auto load = Scenes::Get().LoadAsync(bundle, "Garden");
    // The old scene stays until the load is carried out in the next frame.
    EXPECT_TRUE(World::Get().FindByName("old"));
    Frame();
    EXPECT_TRUE(load->Done());
    EXPECT_EQ(Scenes::Get().Active(), "Garden");
    std::vector<std::string> names;
    for (const auto& root : World::Get().Roots()) names.push_back(root->Name());
    // The room itself does not appear: its children become roots, after the object that was kept.
    EXPECT_THAT(names, ElementsAre("kept", "Lamp0", "Lamp1"));
    EXPECT_EQ(World::Get().Roots()[1]->GetComponent<Lamp>()->next->Name(), "Lamp1");

    EXPECT_FALSE(Scenes::Get().Load("Cellar"));
    EXPECT_TRUE(Scenes::Get().Load("Garden", SceneMode::Beside));
    // The three roots from before plus two lamps from the scene loaded beside them.
    EXPECT_EQ(World::Get().Roots().size(), 5u);
}

TEST_F(AssetsTest, ASceneGoesWithItsBundleEvenIfAnotherHasOneOfItsName)
{
    const std::string room = Room("{}", 1);
    Bundle& left = Open("game", {{"Scene/Garden.zentra", ".zentra", room}});
    const auto load = Scenes::Get().LoadAsync(left, "Garden");
    // The load is still waiting when its bundle goes. It must fail and not pick the scene of the
    // same name from the other bundle, so "next" is not replaced.
    left.Unload(Bundle::Objects::Unload);
    SceneObject::Create("next");
    Open("nextgame", {{"Scene/Garden.zentra", ".zentra", room}});
    Frame();
    EXPECT_TRUE(load->Failed());
    EXPECT_TRUE(World::Get().FindByName("next"));
}

}  // namespace
}  // namespace engine
