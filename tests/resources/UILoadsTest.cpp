/*
 * Checks the handles through which the user interface loads prefabs, pictures, scenes and assets.
 * A test asks for a load, runs frames until the handle is done, and then looks both at the handle
 * and at whether the bundle beneath is still open. Handles on one bundle hold it independently,
 * and it goes about a minute after the last was released. The last test takes the way of the core
 * instead, through its resources port.
 */
#include "resources/UILoads.h"

#include <gmock/gmock.h>

#include "resources/ResourcesStage.h"

namespace resources {
namespace {

constexpr const char* kCat = "prefabs/role/cat.prefab.zentra3d";

class UILoadsTest : public testing::Test {
protected:
    UILoadsTest()
    {
        const std::string cat = engine::WriteTemplate({.name = "Cat"}), shop = engine::WriteTemplate({.name = "Shop"});
        stage.folder->Pack(kCat, {{"Prefabs/Role/Cat.prefab", ".prefab", cat}});
        stage.folder->Pack("scene/shop.zentra.zentra3d", {{"Scene/Shop.zentra", ".zentra", shop}});
        stage.folder->Pack("data/config.zentra3d", {{"Food.txt", ".txt", "rice"}, {"Cats.txt", ".txt", "Tom"}});
        stage.Start();
    }
    UILoads::Handle Await(UILoads::Handle load)
    {
        stage.RunUntil([&] { return load->Done(); });
        return load;
    }

    QuietLog quiet;
    ResourcesStage stage;
    UILoads& loads = UILoads::Get();
};

// The first handle is released while its load is still under way, the second twice in a row.
// Neither may cost the remaining handle its bundle, which would happen if the repeated release
// were counted.
TEST_F(UILoadsTest, WhatOneReleasesStaysForTheOthers)
{
    const auto early = loads.LoadPrefab("Prefabs/Role/Cat");
    early->Release();  // before it is there
    const auto first = Await(loads.LoadPrefab("Prefabs/Role/Cat")),
               second = Await(loads.LoadPrefab("Prefabs/Role/Cat"));
    EXPECT_FALSE(first->Failed()) << "the same load had brought it for somebody who had gone";
    first->Release();
    first->Release();
    EXPECT_EQ(first->Instantiate(), nullptr);
    // Longer than the minute an unused bundle is kept, so it is the second handle alone that holds
    // it open.
    stage.Pass(61);
    EXPECT_TRUE(stage.Open(kCat));
    EXPECT_EQ(second->Instantiate()->Name(), "Cat");
    second->Release();
    stage.Pass(61);
    EXPECT_FALSE(stage.Open(kCat));
}

TEST_F(UILoadsTest, APictureThatWasShownAMomentAgoComesAtOnce)
{
    const char* path = "Prefabs/Role/Cat.prefab";
    Await(loads.LoadPicture(path))->Release();
    for (int turn = 0; turn < 3; ++turn) {
        // Each pause is shorter than a minute, but the three make 150 seconds. The picture is
        // there in each turn only if every use starts the minute anew.
        stage.Pass(50);
        const auto again = loads.LoadPicture(path);
        EXPECT_TRUE(again->Done() && !again->Failed()) << "turn " << turn;
        again->Release();
    }
    stage.Pass(61);
    EXPECT_FALSE(stage.Open(kCat));
}

TEST_F(UILoadsTest, WhatWasDamagedCanBeLoadedOnceItIsMended)
{
    std::string damaged = stage.folder->files.at(kCat);
    // One bit is flipped in a copy. The folder's map keeps the whole bytes, from which Restore
    // writes the file again.
    damaged.back() ^= 1;
    engine::Files::Write(stage.folder->PathOf(kCat), damaged);
    EXPECT_TRUE(Await(loads.LoadPrefab("Prefabs/Role/Cat"))->Failed());
    stage.folder->Restore(kCat);
    stage.Pass(61);
    EXPECT_FALSE(Await(loads.LoadPrefab("Prefabs/Role/Cat"))->Failed());
}

TEST_F(UILoadsTest, EveryLoadAnswersAndTellsWhetherItHasFailed)
{
    int answers = 0;
    const auto count = [&](const UILoads::Handle&) { ++answers; };
    EXPECT_FALSE(Await(loads.LoadScene("Shop", count))->Failed());
    EXPECT_TRUE(Await(loads.LoadScene("Cellar", count))->Failed());
    EXPECT_TRUE(Await(loads.LoadAsset("UI/Nothing", count))->Failed());
    EXPECT_FALSE(Await(loads.LoadAssetNow("Prefabs/Role/Cat.prefab", count))->Failed());
    core::AppSetting::UseNewRes = true;
    // Refused within the call, so no frames have to run. The callback is told all the same, which
    // makes it the fifth answer after two scenes and two assets.
    EXPECT_TRUE(loads.LoadPrefab("Prefabs/Role/Cat", count)->Failed()) << "another road serves";
    // The switch is static and would make the loads of later tests fail.
    core::AppSetting::UseNewRes = false;
    EXPECT_EQ(answers, 5);
}

TEST_F(UILoadsTest, TheCoreFindsTextsByTheirNames)
{
    std::shared_ptr<core::IResCallBackInfo> config;
    core::Port<core::ResourcesPort>::Get().LoadAsset("data/config", [&](const auto& loaded) { config = loaded; });
    stage.RunUntil([&] { return config != nullptr; });
    // An empty name gives the first text of the bundle, here Food.txt. Other names are given
    // without their extension, and an unknown one gives null.
    EXPECT_EQ(*config->GetText(""), "rice");
    EXPECT_EQ(*config->GetText("Cats"), "Tom");
    EXPECT_EQ(config->GetText("Dogs"), nullptr);
}

}  // namespace
}  // namespace resources
