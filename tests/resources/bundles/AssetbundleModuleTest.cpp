/*
 * Checks the module that loads the manifest and then hands out templates, assets and scenes from
 * the bundles. What is not yet loaded is answered some frames later, but what is at hand is
 * answered within the call, and the tests look at the answers right after the call to tell the two
 * apart. Errors are gathered from the log, so each failure can be checked for its line there.
 */
#include <gmock/gmock.h>

#include "engine/LogLines.h"
#include "resources/ResourcesStage.h"
#include "resources/bundles/LoadHelper.h"

namespace resources {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class AssetbundleModuleTest : public testing::Test {
protected:
    AssetbundleModuleTest()
    {
        const std::string cat = engine::WriteTemplate({.name = "Cat"});
        stage.folder->Pack("prefabs/role/cat.prefab.zentra3d", {{"Prefabs/Role/Cat.prefab", ".prefab", cat}});
        stage.folder->Pack("ui/menu.txt.zentra3d", {{"UI/Menu.txt", ".txt", "tea"}});
    }

    AssetbundleModule& module() { return stage.Assets(); }

    LogLines log;
    ResourcesStage stage;
};

TEST_F(AssetbundleModuleTest, IsReadyTwoFramesAfterTheManifest)
{
    stage.folder->PackManifest();
    int frame = 0, known = 0, ready = 0;
    // Notes the frame in which the callback came. The loop below notes the first frame after which
    // the manifest was known, and the two must lie exactly two apart.
    core::GameFrameEntry::Initialize(module(), [&] { ready = frame; });
    for (frame = 1; frame < 20; ++frame) {
        stage.Frame();
        if (!known && module().Initialized) known = frame;
    }
    EXPECT_EQ(ready, known + 2);
    bool again = false;
    // Once the module is ready, another start calls back at once and does not read the manifest
    // again.
    core::GameFrameEntry::Initialize(module(), [&] { again = true; });
    EXPECT_TRUE(again) << "in the same call";
    EXPECT_EQ(stage.folder->asked["cats"], 1);
}

// No manifest is packed here. The module still becomes ready, so a game without one is not left
// waiting; the log gets two lines.
TEST_F(AssetbundleModuleTest, AMissingManifestIsToldAndHoldsNobodyUp)
{
    bool ready = false;
    core::GameFrameEntry::Initialize(module(), [&] { ready = true; });
    stage.RunUntil([&] { return ready; });
    EXPECT_TRUE(ready && module().Initialized);
    EXPECT_THAT(log.TakeErrors(), ElementsAre(HasSubstr("cats的Manifest文件加载失败"), HasSubstr("cats is missing")));
}

TEST_F(AssetbundleModuleTest, EachRequestForATemplateGivesACopyOfItsOwn)
{
    stage.Start();
    std::vector<engine::SceneObject*> copies;
    const AssetbundleModule::ObjectResult keep = [&](engine::SceneObject* copy) { copies.push_back(copy); };
    module().SynLoadPrefab("Prefabs/Role/Cat", keep);
    // The bundle has yet to be read, so nothing is answered within this call.
    EXPECT_TRUE(copies.empty());
    stage.RunUntil([&] { return !copies.empty(); });
    module().SynLoadPrefab("Prefabs/Role/Cat", keep);
    auto awaited = module().LoadPrefab("Prefabs/Role/Cat");
    ASSERT_TRUE(copies.size() == 2 && awaited.Done()) << "at hand, so within the call";
    EXPECT_TRUE(copies[0] && copies[0] != copies[1] && awaited.Take() != copies[1]);

    // With the bundle closed the template kept from it is no use any more. The next request has to
    // load again and so answers in a later frame.
    AssetBundleManager::ForceUnloadBundle("prefabs/role/cat.prefab.zentra3d");
    module().SynLoadPrefab("Prefabs/Role/Cat", keep);
    EXPECT_EQ(copies.size(), 2u) << "loads again";
    stage.RunUntil([&] { return copies.size() == 3; });
    EXPECT_TRUE(copies.back());
}

TEST_F(AssetbundleModuleTest, WhatCantBeLoadedIsNoneAfterOneLineInTheLog)
{
    stage.Start();
    int answers = 0;
    // Counts only an answer without an object, so the wait ends just when the callback was given
    // null.
    module().SynLoadPrefab("Prefabs/Dog", [&](engine::SceneObject* dog) { answers += !dog; });
    stage.RunUntil([&] { return answers == 1; });
    EXPECT_THAT(log.TakeErrors(), ElementsAre(HasSubstr("加载资源失败:prefabs/dog.prefab.zentra3d  AssName:Dog")));

    auto prefab = module().LoadPrefab("Prefabs/Dog");
    stage.RunUntil([&] { return prefab.Done(); });
    // The awaited form tells of the failure by throwing when the result is taken, where the
    // callback form gives null.
    EXPECT_THROW(prefab.Take(), std::runtime_error);
    // The bundle and the asset exist, but it is a text. That gives null and a line in the log, not
    // an exception.
    auto texture = module().LoadAsset<engine::Texture>("UI/Menu.txt", "Menu");
    stage.RunUntil([&] { return texture.Done(); });
    EXPECT_EQ(texture.Take(), nullptr) << "of another kind";
    EXPECT_EQ(log.TakeErrors().size(), 2u);
}

TEST_F(AssetbundleModuleTest, WhoeverAsksForASceneIsCalledBackWithTheNumberOfTheLoad)
{
    const std::string shop = engine::WriteTemplate({.name = "Shop"});
    stage.folder->Pack("scene/shop.zentra.zentra3d", {{"Scene/Shop.zentra", ".zentra", shop}});
    stage.Start();
    int taken = -1, loaded = -1;
    LoadHelper::LoadScene(
        "Shop", [&](int id) { loaded = id; }, [&](int id) { taken = id; }, false);
    // The number is given within the call, the end of the load only later with the same number.
    // Both begin at -1, which is no valid number.
    EXPECT_TRUE(taken >= 0 && loaded == -1);
    stage.RunUntil([&] { return loaded >= 0; });
    EXPECT_EQ(loaded, taken);
    EXPECT_EQ(engine::Scenes::Get().Active(), "Shop");
}

TEST_F(AssetbundleModuleTest, AssetsAreAtHandOnceTheyWereLoaded)
{
    stage.Start();
    std::vector<std::shared_ptr<engine::TextAsset>> answers;
    const auto load = [&] {
        module().SynLoadAsset<engine::TextAsset>("UI/Menu.txt", "Menu",
                                                 [&](const auto& text) { answers.push_back(text); });
    };
    load();
    stage.RunUntil([&] { return !answers.empty(); });
    load();
    ASSERT_EQ(answers.size(), 2u);
    EXPECT_EQ(answers[0]->Text(), "tea");
    // Unlike templates, which are copied, an asset is shared: both callers get the same object.
    EXPECT_EQ(answers[0], answers[1]);
}

}  // namespace
}  // namespace resources
