#include "game/flow/LevelChange.h"

#include <gtest/gtest.h>

#include "engine/QuietLog.h"
#include "engine/TemporaryFolder.h"
#include "engine/render/GraphicsDevice.h"
#include "game/GameRun.h"
#include "game/base/GameNames.h"
#include "game/player/LevelControl.h"
#include "game/windows/boot/TransitionUI.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using resources::LoadHandle;
using resources::UILoads;

/// Another road for all loads: each answers a few frames after the first one has.
class LaterLoads : public UILoads, public engine::TaskOwner {
public:
    void TakeOver()
    {
        first = &UILoads::Get();
        core::Port<UILoads>::Install(this);
    }
    ~LaterLoads() override { core::Port<UILoads>::Install(nullptr); }

    Handle LoadAsset(const std::string& path, Loaded loaded) override
    {
        return Pass(path, first->LoadAsset(path), std::move(loaded));
    }
    Handle LoadScene(const std::string& name, Loaded loaded) override
    {
        return Pass(name, first->LoadScene(name), std::move(loaded));
    }
    std::shared_ptr<engine::Asset> FindLoaded(const std::string& path) override { return first->FindLoaded(path); }

    std::map<std::string, int> held;  ///< how many loads of each path weren't released yet
    std::string missing;              ///< a path that brings nothing

private:
    Handle Pass(const std::string& path, Handle source, Loaded loaded)
    {
        const auto load = std::make_shared<LoadHandle>(std::move(loaded));
        Answer(path, std::move(source), load);
        return load;
    }
    engine::Task<> Answer(std::string path, Handle source, Handle load)
    {
        co_await engine::Done(source);
        co_await engine::Frames(7);
        if (path == missing) co_return LoadHandle::End(load, {});
        ++held[path];
        LoadHandle::End(load, {source->Get<engine::Asset>(), source->GetBundle(), [this, path, source] {
                                   --held[path];
                                   source->Release();
                               }});
    }
    UILoads* first = nullptr;
};

struct LevelChangeTest : testing::Test {
    void SetUp() override
    {
        loads.TakeOver();
        ASSERT_TRUE(run.RunUntil(&app::IsPictureComplete));
    }
    const QuietLog quiet;
    const TemporaryFolder saves;
    LaterLoads loads;
    GameRun run{saves.path};
};

TEST_F(LevelChangeTest, WhateverRoadTheLoadsTakeAShopLetsGoOfWhatItHasLoaded)
{
    constexpr const char *kFirst = "Prefabs/Maps/Map1.prefab", *kSecond = "Prefabs/Maps/Map2.prefab";
    EXPECT_EQ(loads.held[kFirst], 1);

    LevelControl::I().JumpLevel(2);
    ASSERT_TRUE(run.RunUntil([&] { return loads.held[kSecond] == 1 && !LevelControl::I().IsChanging(); }));
    run.RunFor(70);
    EXPECT_EQ(loads.held[kFirst], 0);
    EXPECT_EQ(engine::Assets::Get().FindBundle("prefabs/maps/map1.prefab"), nullptr);
    for (const auto& [path, count] : loads.held)
        EXPECT_TRUE(count == 0 || !path.starts_with("Textures/UI/TransitionUI")) << path;
}

TEST_F(LevelChangeTest, EachOfTwoInARowHasItsOwnTransition)
{
    LevelControl::I().JumpLevel(2);
    LevelControl::I().JumpLevel(3);
    for (const int level : {2, 3}) {
        ASSERT_TRUE(run.RunUntil([&] { return LevelControl::I().CurLevelId() == level; }));
        const auto* transition = ui::UIModule::I().GetUI<TransitionUI>();
        ASSERT_TRUE(transition);
        EXPECT_EQ(transition->GetArg<int>(1), level);
    }
}

TEST_F(LevelChangeTest, TheTransitionHasItsBackgroundHoweverLateThatIsLoaded)
{
    engine::GraphicsDevice device({.size = {90, 160}, .window = false});
    engine::SceneRenderer::Get().SetScreen(&device.Screen());
    run.screen = {90, 160};
    const auto countColours = [&] {
        std::set<std::vector<std::uint8_t>> colours;
        for (int y = 0; y < 160; ++y) colours.insert(device.Screen().Read({1, y, 1, 1}));
        return colours.size();
    };
    engine::Assets::Get().SetSlow(0.5);
    LevelControl::I().JumpLevel(2);
    const auto covers = [] {
        const auto* transition = ui::UIModule::I().GetUI<TransitionUI>();
        return transition && transition->gameObject;
    };
    ASSERT_TRUE(run.RunUntil(covers));
    run.draws = true;
    run.Frame();
    EXPECT_EQ(countColours(), 1u) << "there is no background yet";
    EXPECT_TRUE(run.RunUntil([&] { return countColours() > 20 || !covers(); }));
    EXPECT_TRUE(covers()) << "it was a plain sky to its end";
}

TEST_F(LevelChangeTest, WhereTheNextShopIsMissingLifeGoesOnInTheStreetOfTheOldOne)
{
    loads.missing = "Prefabs/Maps/Map2.prefab";
    LevelControl::I().JumpLevel(2);
    ASSERT_TRUE(run.RunUntil([] { return LevelControl::I().IsChanging(); }));
    ASSERT_TRUE(run.RunUntil([] { return !LevelControl::I().IsChanging(); }));
    const engine::SceneObject& street = *engine::World::Get().FindByName("NpcObjPool");
    const auto ridesPast = [&] { return street.ChildCount() > 0 && street.Child(0).ActiveSelf(); };
    EXPECT_TRUE(run.RunUntil(ridesPast, 10));
    EXPECT_EQ(LevelControl::I().CurLevelId(), 1);
}

TEST_F(LevelChangeTest, GuestsWhoComeWhenTheirTownWasLeftAlreadyAreLetGo)
{
    constexpr const char *kSailor = "Prefabs/Role/Harbour/SailorGinger.prefab",
                         *kTownsman = "Prefabs/Role/CustomerHoney.prefab";
    GlobalEventType::ChapterChanged.Send(1, 2);
    for (int frame = 0; frame < 4; ++frame) run.Frame();
    GlobalEventType::ChapterChanged.Send(2, 1);
    run.RunFor(2);
    ASSERT_TRUE(loads.held.contains(kSailor));
    EXPECT_EQ(loads.held[kSailor], 0);
    EXPECT_EQ(loads.held[kTownsman], 1);
}

}  // namespace
}  // namespace game
