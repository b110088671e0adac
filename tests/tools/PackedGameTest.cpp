/*
 * Packs a small game and loads it through the bundle modules, from the built-in files or from a
 * store pack, whole or damaged. A test calls Pack() and then OpenAll(), which brings up the
 * version list, the bundles and the loads in this order; after that it starts loads and lets
 * RunUntil() pass frames until they are done. Platform answers for the phone: it says where the
 * content lies and keeps the messages shown to the player. Settings, keys and ports belong to the
 * whole process, so the fixture resets them, and a test that opens the game again shuts the
 * modules down in between.
 */
#include <gmock/gmock.h>

#include "core/Ports.h"
#include "core/frame/GameFrameEntry.h"
#include "core/settings/AppSetting.h"
#include "core/settings/KeywordEncryption.h"
#include "engine/Player.h"
#include "engine/QuietLog.h"
#include "engine/assets/Sprite.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Paths.h"
#include "resources/ResLoadGroup.h"
#include "resources/ResourcesTypes.h"
#include "resources/bundles/LoadHelper.h"
#include "resources/bundles/ResourcesModule.h"
#include "resources/bundles/StreamingAssetsHelper2.h"
#include "resources/bundles/VersionMondule.h"
#include "tools/PackFolder.h"

namespace resources {
namespace {

using core::AppSetting;
using core::GameFrameEntry;
using engine::Files;
using engine::SceneObject;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Installs itself as the platform for as long as it lives. With kind 0 the built-in files are
// used; 1 and 2 stand for the two kinds of store pack, which are found at path.
struct Platform : core::PlatformPort {
    Platform() { core::Port<PlatformPort>::Install(this); }
    ~Platform() override { core::Port<PlatformPort>::Install(nullptr); }
    core::GPAssetPackType GetGameAssetType(const std::string&) override
    {
        return static_cast<core::GPAssetPackType>(kind);
    }
    std::string GetGoogleAssetPath(const std::string&) override { return path; }
    void ShowToast(const std::string& text) override { toasts.push_back(text); }

    int kind = 0;
    std::string path;
    std::vector<std::string> toasts;
};

/// A game whose content goes through the packer and comes back the way it does on a phone.
class PackedGameTest : public testing::Test, protected packer::PackFolder {
protected:
    PackedGameTest()
    {
        static int games = 0;
        game = "Cafe" + std::to_string(++games);  // lists are remembered by their game's name
        engine::Paths::Set({.data = folder / "program", .persistent = folder.path, .streamingAssets = folder / "out"});
        AppSetting::SetMineGameName(game);
        RegisterResourcesTypes();
        AppSetting::IsReleaseAB = true;
        core::KeywordEncryption::Clear();
        Write("settings.json", R"({"keys": {"saveRecords": "Abcdef", "files": "Abcdefgh", "bundles": "Abcdefghij"}})");
        Write("UIAtlas/Icons.spriteatlas/coin.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="6">
            <rect width="8" height="6" fill="#ff0000"/></svg>)");
        Write("Textures/Icon/coin.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="6"/>)");
        Write("Prefabs/Chair.prefab.json", R"({"SpriteRenderer": {"sprite": "UIAtlas/Icons:coin"}})");
    }
    // The modules are shut down while the platform, a member, is still installed.
    ~PackedGameTest() override
    {
        GameFrameEntry::Shutdown();
        core::Port<core::ResourcesPort>::Install(nullptr);
        AppSetting::IsReleaseAB = false;
        core::KeywordEncryption::Clear();
    }

    // The extra text is put in as further members of the JSON object. A comma stands before it, so
    // it must hold at least one member and no comma at its end.
    void Pack(const std::string& more = R"("seed": "Seedling")")
    {
        Write("pack.json", R"({"game": ")" + game + R"(", "folder": "k", )" + more + "}");
        ASSERT_THAT(packer::Pack(folder / "content", folder / "out").mistakes, IsEmpty());
    }
    // Gives up after 300 frames and returns whether the condition holds in the end.
    // ResourcesModule is updated by hand after each frame, but only once it exists, since the same
    // loop also serves to open the modules before it.
    template <class Condition>
    bool RunUntil(Condition condition)
    {
        for (int frame = 0; frame < 300 && !condition(); ++frame) {
            player.Frame({});
            if (auto* loads = GameFrameEntry::HaveModule<ResourcesModule>()) loads->Update(0, 0);
        }
        return condition();
    }
    // False means that the module didn't get ready within the 300 frames, which is how tests see a
    // failed opening.
    template <class Module>
    bool Open()
    {
        auto& module = GameFrameEntry::GetModule<Module>();
        GameFrameEntry::Initialize(module);
        return RunUntil([&] { return module.Initialized; });
    }
    // Stops at the first module that fails, so the later ones are never opened without those
    // before them.
    bool OpenAll() { return Open<VersionMondule>() && Open<AssetbundleModule>() && Open<ResourcesModule>(); }

    engine::Player player;
    Platform platform;
    std::string game;
};

TEST_F(PackedGameTest, ItsContentComesBack)
{
    Pack();
    ASSERT_TRUE(OpenAll());
    const auto chair = LoadHelper::LoadPrefab("Chair");
    ASSERT_TRUE(RunUntil([&] { return chair.Done(); }));
    EXPECT_FALSE(chair.Failed());

    const auto sprite = LoadHelper::LoadSprite("Icon/coin");
    ASSERT_TRUE(RunUntil([&] { return sprite.Done(); }));
    // Asks the module directly, without a load: the finished one must have left its sprite there.
    const auto known = GameFrameEntry::GetModule<AssetbundleModule>().GetSprite("Icon/coin");
    ASSERT_TRUE(known);
    EXPECT_EQ(known->Pivot(), glm::vec2(0));
    EXPECT_EQ(known->Place().width, 8);
    // No frame runs in between, so a sprite that is known is given at once.
    EXPECT_TRUE(LoadHelper::LoadSprite("Icon/coin").Done());
}

TEST_F(PackedGameTest, ItPlaysFromAStorePack)
{
    for (const int kind : {1, 2}) {
        SCOPED_TRACE(kind);
        platform.kind = kind;
        // Kind 1 is addressed within the program's own assets, kind 2 by a full path on the disk.
        // Both lead to the same packed folder here.
        platform.path = kind == 1 ? "assets/Pack" : folder / "out/Pack";
        Pack(R"("seed": "Seedling", "storePack": {"name": "Pack", "kind": )" + std::to_string(kind) + "}");
        ASSERT_TRUE(OpenAll());
        const auto chair = LoadHelper::LoadPrefab("Chair");
        ASSERT_TRUE(RunUntil([&] { return chair.Done(); }));
        EXPECT_FALSE(chair.Failed());
        // The next round needs modules that ask the platform again.
        GameFrameEntry::Shutdown();
    }
}

TEST_F(PackedGameTest, WithoutAListThePlayerReadsWhy)
{
    const QuietLog quiet;
    // Tries to open the list and returns what the player was shown. The old messages are cleared
    // first, so each case is judged alone.
    const auto fails = [&](int kind, const std::string& path) {
        platform.kind = kind;
        platform.path = path;
        platform.toasts.clear();
        EXPECT_FALSE(Open<VersionMondule>());
        GameFrameEntry::Shutdown();
        return platform.toasts;
    };
    const std::string list = folder / "out/Android/k/ABFiles.txt";
    Pack();
    // An empty path means that the pack hasn't arrived, and has a message of its own. A path
    // without a list behind it gives the other one.
    EXPECT_THAT(fails(2, ""), ElementsAre("警告：谷歌资源未下载完成"));
    EXPECT_THAT(fails(1, "assets/Nowhere"), ElementsAre("警告：谷歌资源abfile文件为空"));
    EXPECT_THAT(fails(2, folder / "Nowhere"), ElementsAre("警告：谷歌资源abfile文件为空"));
    const std::string whole = *Files::Read(list);
    // Empty, cut in half, and readable text that is no list.
    for (const std::string& bytes : {std::string(), whole.substr(0, whole.size() / 2), std::string("1|2|3")}) {
        Files::Write(list, bytes);
        EXPECT_THAT(fails(0, ""), ElementsAre(HasSubstr("加载ABFileStreaming错误：")));
    }
    Files::Delete(list);
    EXPECT_THAT(fails(0, ""), ElementsAre(HasSubstr("加载ABFileStreaming错误：")));
    Files::Write(list, whole);
    // With the list whole again the game opens: the failures before it left nothing behind that
    // stands in the way.
    EXPECT_TRUE(Open<VersionMondule>());
}

/// Cut in half, emptied, or with one byte changed: each file in turn.
TEST_F(PackedGameTest, ADamagedFileEndsWithAnErrorOrDoesNoHarm)
{
    const QuietLog quiet;
    Pack();
    // Opened once before any damage. The list file is among those damaged below, and play() can
    // still open the game then because its list is remembered by the game's name.
    ASSERT_TRUE(OpenAll());
    GameFrameEntry::Shutdown();
    int told = 0;
    // Plays one start with the damage in place. Either an error was logged or the chair loaded; a
    // load that fails silently is what must not happen.
    const auto play = [&] {
        const int errors = engine::Log::ErrorCount();
        ASSERT_TRUE(OpenAll());
        const auto chair = LoadHelper::LoadPrefab("Chair");
        ASSERT_TRUE(RunUntil([&] { return chair.Done(); }));
        const bool isTold = engine::Log::ErrorCount() > errors;
        EXPECT_TRUE(isTold || !chair.Failed());
        told += isTold;
        GameFrameEntry::Shutdown();
    };
    const auto files = Files::ListTree(folder / "out/Android/k");
    for (const std::string& file : files) {
        const std::string whole = *Files::Read(file);
        std::string changed = whole;
        // Changes the last byte but not the length, so the size can't give it away. This needs
        // files that aren't empty.
        changed.back() ^= 0x55;
        for (const std::string& bytes : {whole.substr(0, whole.size() / 2), std::string(), changed}) {
            SCOPED_TRACE(file + " with " + std::to_string(bytes.size()) + " bytes");
            Files::Write(file, bytes);
            play();
        }
        Files::Write(file, whole);
    }
    // Three kinds of damage for each of three files make nine. Damage to the others, such as the
    // single icon, must not be told, as the chair doesn't need them.
    EXPECT_EQ(told, 3 * 3) << "the template, its atlas and the manifest are needed";
}

TEST_F(PackedGameTest, CallbacksBelongToTheirNumbers)
{
    const QuietLog quiet;
    Pack();
    ASSERT_TRUE(OpenAll());
    std::vector<int> taken, answered;
    const auto take = [&](int id) { taken.push_back(id); };
    // A load that fails is noted as its negative number, so one list shows both which callback
    // came and how it ended.
    LoadHelper::LoadPrefab(
        "Chair", [&](int id, SceneObject* object) { answered.push_back(object ? id : -id); }, take);
    LoadHelper::LoadTexture(
        "Icon/none", [&](int id, const auto& texture) { answered.push_back(texture ? id : -id); }, take);
    // Both numbers are handed out within the calls, before any frame and before any answer.
    ASSERT_EQ(taken.size(), 2u);
    EXPECT_EQ(taken[1], taken[0] + 1);
    ASSERT_TRUE(RunUntil([&] { return answered.size() == 2; }));
    // The order of the answers is left open; what counts is that the chair answers to the first
    // number and the missing texture to the second.
    EXPECT_THAT(answered, testing::UnorderedElementsAre(taken[0], -taken[1]));
}

TEST_F(PackedGameTest, PicturesAreCutOutOfAtlasesOnce)
{
    const QuietLog quiet;
    Pack();
    ASSERT_TRUE(OpenAll());
    // Returns whether the cut failed, not whether it worked: false for coin, true for bill, which
    // the atlas doesn't have.
    const auto cut = [&](const char* sprite) {
        auto task = LoadHelper::LoadTexture2DForAtlas("Icons", sprite);
        EXPECT_TRUE(RunUntil([&] { return task.Done(); }));
        return task.Failed();
    };
    EXPECT_FALSE(cut("coin"));
    EXPECT_TRUE(cut("bill"));
    const auto coin = GameFrameEntry::GetModule<AssetbundleModule>().GetTexture2D("coin");
    ASSERT_TRUE(coin);
    EXPECT_EQ(coin->Height(), 6);
    // The far corner of the 8 by 6 picture, at x = 7 and y = 5. Opaque red there shows that the
    // cut has the right place and size.
    EXPECT_THAT(coin->Read({7, 5, 1, 1}), ElementsAre(255, 0, 0, 255));
}

TEST_F(PackedGameTest, AGroupTellsHowFarItIs)
{
    const QuietLog quiet;
    Pack();
    ASSERT_TRUE(OpenAll());
    std::vector<float> progress;
    ResLoadGroup group([&](float value) { progress.push_back(value); });
    // A group without loads is complete at once.
    EXPECT_TRUE(group.WaiteComplete().Done());
    // The first two paths differ only in case and count as one load, so four calls make three
    // steps. The path that doesn't exist counts as finished too; otherwise the group would never
    // reach 1.
    for (const char* path : {"Prefabs/Chair.prefab", "PREFABS/chair.prefab", "Textures/Icon/coin.png", "none"})
        group.AddResLoad(path);
    const auto all = group.WaiteComplete();
    EXPECT_FALSE(all.Done());
    ASSERT_TRUE(RunUntil([&] { return all.Done(); }));
    EXPECT_THAT(progress, ElementsAre(1 / 3.0f, 2 / 3.0f, 1));
}

TEST_F(PackedGameTest, TheHostActivitySeesBuiltInFiles)
{
    Pack();
    EXPECT_FALSE(StreamingAssetsHelper2::FileExists("late.txt"));
    Files::Write(folder / "out/late.txt", "");
    // The file exists by now, but the earlier answer still holds: built-in files are taken not to
    // change while the game runs.
    EXPECT_FALSE(StreamingAssetsHelper2::FileExists("late.txt"));
    EXPECT_TRUE(StreamingAssetsHelper2::FileExists("Android/buildpackege"));
}

}  // namespace
}  // namespace resources
