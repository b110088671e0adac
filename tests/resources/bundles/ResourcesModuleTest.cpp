#include <gmock/gmock.h>

#include "core/files/MD5Utils.h"
#include "engine/LogLines.h"
#include "resources/ResourcesStage.h"
#include "resources/bundles/DownloadPort.h"
#include "resources/bundles/ResLoadHelper.h"

namespace resources {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using Info = std::shared_ptr<ResourcesInfo>;

constexpr const char* kCat = "prefabs/role/cat.prefab.zentra3d";
constexpr const char* kScene = "scene/shop.zentra.zentra3d";

std::string Template(std::string name)
{
    // The child gives the scene an object that can be found by name in the world once it is
    // loaded.
    return engine::WriteTemplate({.name = std::move(name), .children = {{.name = "Door"}}});
}

class ResourcesModuleTest : public testing::Test {
protected:
    ResourcesModuleTest()
    {
        const std::string cat = Template("Cat"), shop = Template("Shop");
        stage.folder->Pack(kCat, {{"Prefabs/Role/Cat.prefab", ".prefab", cat}});
        stage.folder->Pack(kScene, {{"Scene/Shop.zentra", ".zentra", shop}});
        stage.folder->PackText("data/config.zentra3d", "rows");
        stage.folder->PackText("ui/a.zentra3d", "a");
        stage.Start();
    }

    Info Load(const std::string& path, ResourcesInfo::Arguments arguments = {})
    {
        // Stays null if no answer comes within the frames that RunUntil allows.
        Info answer;
        ResLoadHelper::LoadAsset(
            path, [&](const Info& info) { answer = info; }, std::move(arguments));
        stage.RunUntil([&] { return answer != nullptr; });
        return answer;
    }
    static std::string Text(const Info& info)
    {
        const auto text = info->GetText("");
        // Tells a record without a text from one whose text is empty.
        return text ? *text : "none";
    }
    ResourcesModule& module() { return stage.Loads(); }

    LogLines log;
    ResourcesStage stage;
};

TEST_F(ResourcesModuleTest, RequestsForOneBundleShareItsLoadAndItsRecord)
{
    std::vector<Info> answers;
    const auto answer = [&](const Info& info) { answers.push_back(info); };
    for (int i = 0; i < 10; ++i) module().LoadAsset("UI/A", answer, {i});
    EXPECT_LE(stage.RunUntil([&] { return !answers.empty(); }), 4);
    ASSERT_EQ(answers.size(), 10u);
    EXPECT_EQ(answers.front(), answers.back());
    // All ten requests share the record, and the arguments of the last one stand in it. Each gave
    // a single argument, so the second is the default, 0.
    EXPECT_EQ(answers.front()->GetArg<int>(), 9);
    EXPECT_EQ(answers.front()->GetArg<int>(1), 0);
    EXPECT_EQ(Text(answers.front()), "a");
    EXPECT_EQ(stage.folder->asked["ui/a.zentra3d"], 1);

    EXPECT_EQ(Load("UI/A", {77}), answers.front());
    // The record was complete when 77 came, so its arguments stay as they were.
    EXPECT_EQ(answers.front()->GetArg<int>(), 9) << "as it was loaded";
}

TEST_F(ResourcesModuleTest, AReleasedRecordLetsItsBundleGo)
{
    const Info first = Load("UI/A");
    engine::Bundle* bundle = first->MyAssetBundle();
    module().UnloadUnusedBundle(first);
    // The second release must not take another reference from the bundle, which the next load is
    // about to use.
    module().UnloadUnusedBundle(first);  // only a warning
    EXPECT_EQ(first->mainObject(), nullptr);
    const Info second = Load("UI/A");
    // A released record is not used again: the request gets a new one, though the bundle beneath
    // is still open within its minute.
    EXPECT_NE(second, first);
    EXPECT_EQ(second->MyAssetBundle(), bundle) << "still there";
    module().UnloadUnusedBundle("UI/A");
    stage.Pass(61);
    EXPECT_TRUE(module().GetBundleInfo("ui/a.zentra3d") == nullptr && !stage.Open("ui/a.zentra3d"));
}

TEST_F(ResourcesModuleTest, AFailedLoadAnswersWithAnEmptyRecordAndTheNextOneTriesAgain)
{
    stage.folder->Remove("ui/a.zentra3d");
    // This callback throws. The exception ends up in the log, and the next callback waiting for
    // the same load is still served.
    const auto loader = module().LoadAsset("UI/A", [](const Info&) { throw std::runtime_error("not my day"); });
    const Info missing = Load("UI/A");
    // A failure gives a record and not null, so callers have to look at its main object.
    ASSERT_TRUE(missing);
    EXPECT_TRUE(loader->isComplete());
    EXPECT_EQ(missing->mainObject(), nullptr);
    EXPECT_EQ(missing->Instantiate(), nullptr);
    // One line for the load, although two had asked for it, and one for the exception.
    EXPECT_THAT(log.TakeErrors(),
                ElementsAre(AllOf(HasSubstr("加载资源发生错误"), HasSubstr("ui/a.zentra3d")), HasSubstr("not my day")));
    stage.folder->Restore("ui/a.zentra3d");
    EXPECT_EQ(Text(Load("UI/A")), "a");
}

TEST_F(ResourcesModuleTest, AHundredLoadsRunAtATime)
{
    // Slows the loads down, so that they are still running when they are counted after one frame.
    engine::Assets::Get().SetSlow(1);
    int answers = 0;
    for (int i = 0; i < 150; ++i) {
        const std::string bundle = "ui/" + std::to_string(i) + ".zentra3d";
        stage.folder->PackText(bundle, "");
        module().LoadAssetNoExtName(bundle, [&](const Info&) { ++answers; });
    }
    stage.Frame();
    EXPECT_EQ(engine::Assets::Get().Loading(), true);
    // Of the 150 requests 100 have been started and 50 wait in line.
    EXPECT_EQ(stage.folder->asked.size(), 1 + 100u) << "and the manifest";
    // The bundle asked for here is the last in line. It starts at once, as number 101, beyond the
    // limit.
    module().LoadNowByName("UI/149", {});
    EXPECT_EQ(stage.folder->asked.size(), 1 + 101u) << "past the line";
    stage.RunUntil([&] { return answers == 150; });
    EXPECT_EQ(answers, 150);
    // When its turn in the line came, the load already made was used.
    EXPECT_EQ(stage.folder->asked["ui/149.zentra3d"], 1);
}

TEST_F(ResourcesModuleTest, ATemplateGivesCopiesUnderItsName)
{
    Info cat;
    ResLoadHelper::LoadPrefab("Role/Cat", [&](const Info& info) { cat = info; });
    stage.RunUntil([&] { return cat != nullptr; });
    // The last argument leaves the copy inactive, as is checked below.
    const engine::SceneObject* copy = cat->Instantiate({1, 2, 3}, {1, 0, 0, 0}, false);
    ASSERT_TRUE(copy);
    EXPECT_EQ(copy->Name(), "Cat");
    EXPECT_FALSE(copy->ActiveSelf());
    EXPECT_NE(cat->Instantiate(), copy);
    EXPECT_EQ(cat->LoadSprite(0, 0), nullptr);
}

TEST_F(ResourcesModuleTest, ASceneLoadsAnewForEachRequest)
{
    std::vector<float> progress;
    int loaded = 0;
    const auto load = [&](const char* name) {
        const int before = loaded;
        // Scenes answer with null in place of a record, even when they fail, so only such answers
        // are counted.
        ResLoadHelper::LoadScene(
            name, [&](const Info& info) { loaded += info == nullptr; }, false,
            [&](float value) { progress.push_back(value); });
        stage.RunUntil([&] { return loaded > before; });
    };
    load("Shop");
    EXPECT_EQ(engine::Scenes::Get().Active(), "Shop");
    EXPECT_EQ(std::count(progress.begin(), progress.end(), 1.0f), 1);
    engine::SceneObject* door = engine::World::Get().FindByName("Door");
    ASSERT_TRUE(door);
    // The number is kept because loading the scene again replaces its objects; the pointer must
    // not be used after that.
    const auto firstId = door->Id();
    load("Shop");
    EXPECT_NE(engine::World::Get().FindByName("Door")->Id(), firstId);

    load("Cellar");
    // The missing scene has answered as well. Without that, those waiting for it would be stuck.
    EXPECT_EQ(loaded, 3);
    EXPECT_THAT(log.TakeErrors(), ElementsAre(AllOf(HasSubstr("Cellar"), HasSubstr("scene/cellar.zentra.zentra3d"))));
}

TEST_F(ResourcesModuleTest, UnloadingAllAnswersThoseWhoWait)
{
    // Survives the unloading below although the list of names to keep is empty.
    const Info kept = Load("data/config");
    const Info dropped = Load("UI/A");
    engine::Assets::Get().SetSlow(3);
    std::vector<Info> answers;
    const auto answer = [&](const Info& info) { answers.push_back(info); };
    module().LoadPrefab("Prefabs/Role/Cat", answer);
    // Lets the load of the template begin, so that one request is under way and the next has only
    // just been made.
    stage.Frame();
    module().LoadAsset("UI/A", answer);
    module().UnloadAllAssetBundle({});
    // Both were answered within the unloading call, with empty records, and no frame was needed.
    ASSERT_EQ(answers.size(), 2u);
    EXPECT_TRUE(!answers[0]->mainObject() && !answers[1]->mainObject());
    EXPECT_EQ(Text(kept), "rows");
    EXPECT_EQ(module().GetBundleInfo("ui/a.zentra3d"), nullptr);
    EXPECT_EQ(Text(Load("UI/A")), "a");
}

TEST_F(ResourcesModuleTest, ThousandsOfLoadsLeaveNothingBehind)
{
    for (int i = 0; i < 50; ++i) stage.folder->PackText("ui/" + std::to_string(i) + ".zentra3d", "", {"ui/a.zentra3d"});
    std::size_t open = 0;
    // 200 rounds of 50 make 10,000 loads, each released within its own callback.
    for (int round = 0; round < 200; ++round) {
        int answers = 0;
        for (int i = 0; i < 50; ++i)
            module().LoadAsset("UI/" + std::to_string(i), [&](const Info& info) {
                ++answers;
                module().UnloadUnusedBundle(info);
            });
        stage.RunUntil([&] { return answers == 50; });
        // Taken after the third round, when the bundles in use are open. Any reference left behind
        // after that would let the number grow.
        if (round == 2) open = engine::Assets::Get().Bundles().size();
    }
    EXPECT_EQ(engine::Assets::Get().Bundles().size(), open);
    stage.Pass(61);
    EXPECT_EQ(engine::Assets::Get().Bundles().size(), 1u) << "the manifest's";
}

/// Knows one bundle that lies on the net.
struct FarBundle : IBundleServices {
    static constexpr const char* kName = "ui/far.zentra3d";
    // Copies the right bytes now, so the bundle must have been packed before. The folder is only
    // referred to and has to outlive this object.
    explicit FarBundle(PackedFolder& folder) : folder(folder), bytes(folder.files.at(kName)) {}

    bool CheckContentIntegrity(const std::string&) override { return true; }
    BundleAssetInfo GetAssetBundleInfo(const std::string& name) override
    {
        BundleAssetInfo info(name, folder.PathOf(name), "https://far", 1, false, "", "", false);
        // Size and hash describe the right file, and it is by these that a finished download can
        // be judged.
        info.Size = bytes.size();
        info.MD5 = core::MD5Utils::MD5ByteFile(bytes);
        return info;
    }
    RawAssetInfo GetRawAssetInfo(const std::string& name) override { return {name, ""}; }
    // Looks for the file itself, where PackedFolder looks in its map, so a removed or rejected
    // file counts as missing.
    bool CheckHaveLocalAsset(const std::string& name) override { return engine::Files::Exists(folder.PathOf(name)); }

    PackedFolder& folder;
    const std::string bytes;
};

/// Downloads when the test says so.
struct Downloads : DownloadPort {
    // Serves as the port for just as long as it lives; the port is emptied again when it goes.
    Downloads() { core::Port<DownloadPort>::Install(this); }
    ~Downloads() override { core::Port<DownloadPort>::Install(nullptr); }
    // There is a task, with number 7, as long as its callback is held.
    int HaveDownTask(const std::string&) override { return done ? 7 : -1; }
    int AddDownload(const std::string& to, const std::string& uri, int, std::function<void(bool)> told) override
    {
        path = to;
        done = std::move(told);
        return 7;
    }
    void ChangeDownTaskPriority(int, int wanted) override { priority = wanted; }
    void Bring(const std::string& bytes)
    {
        engine::Files::Write(path, bytes);
        // The callback is taken out before it is called, so whatever it does already finds the
        // task ended.
        std::exchange(done, nullptr)(true);
    }
    std::string path;
    std::function<void(bool)> done;
    int priority = 0;
};

TEST_F(ResourcesModuleTest, OnlyTheRightFileTakesThePlaceOfAMissingBundle)
{
    stage.folder->PackText(FarBundle::kName, "far");
    stage.folder->Remove(FarBundle::kName);
    const auto services = std::make_shared<FarBundle>(*stage.folder);
    module().bundleServices = services;
    // With no port installed nothing can be fetched, and the answer is -1, the same as for a
    // bundle that is already there.
    EXPECT_EQ(module().DownloadAsset(FarBundle::kName, 1), -1) << "there is no pool";

    Downloads downloads;
    EXPECT_EQ(module().DownloadAsset(FarBundle::kName, 1), 7);
    // The task that is running is found again, so no second one is added; only its priority goes
    // from 1 to 5.
    EXPECT_EQ(module().DownloadAsset(FarBundle::kName, 5), 7);
    EXPECT_EQ(downloads.priority, 5);
    std::string damaged = services->bytes;
    // A single bit is changed and the size stays right, so only the hash can give the file away.
    // It must be gone afterwards, or it would count as the bundle.
    damaged.back() ^= 1;
    downloads.Bring(damaged);
    EXPECT_FALSE(services->CheckHaveLocalAsset(FarBundle::kName));

    EXPECT_EQ(module().DownloadAsset(FarBundle::kName, 1), 7);
    downloads.Bring(services->bytes);
    EXPECT_EQ(module().DownloadAsset(FarBundle::kName, 1), -1) << "it is there";
    EXPECT_EQ(Text(Load("UI/Far")), "far");
}

TEST_F(ResourcesModuleTest, TheFacadeRefusesWhileThePackagesServe)
{
    core::AppSetting::UseNewRes = true;
    // Refused with null and a line in the log, and so are the two calls below in their own ways.
    // The atlas request is done at once, so nobody waits on it.
    EXPECT_EQ(ResLoadHelper::LoadAsset("UI/A", {}), nullptr);
    ResLoadHelper::LoadScene("Shop", {});
    EXPECT_TRUE(ResLoadHelper::LoadSpriteAtlasAsync("GameUI").Done());
    core::AppSetting::UseNewRes = false;
    EXPECT_EQ(log.TakeErrors().size(), 3u);
    // Only the manifest from the start was asked for: the refusals came before any bundle was
    // touched.
    EXPECT_EQ(stage.folder->asked.size(), 1u);
}

}  // namespace
}  // namespace resources
