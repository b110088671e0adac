#include "game/player/LevelControl.h"
#include "game/progression/boosts/ShopBuffControl.h"
#include "game/shop/ShopStage.h"
#include "game/shop/map/ElementManager.h"
#include "game/windows/guides/GuideUI.h"
#include "game/windows/hud/OperationUI.h"
#include "sdk/prompts/EvaluateUI.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

class GuidesTest : public ShopStage {
protected:
    /// A start in which a beginner is led.
    GameRun& Begin()
    {
        run.reset();
        run.emplace(saves.path);
        run->isLed = true;
        EXPECT_TRUE(run->RunUntil(&app::IsPictureComplete));
        return *run;
    }
    bool FollowUntil(const std::function<bool()>& condition, double seconds)
    {
        return run->RunUntil(
            [&] {
                run->Frame(1.0 / 60, &player);
                return condition();
            },
            seconds);
    }
    static const engine::RectTransform* Target()
    {
        const auto* guide = ui::UIModule::I().GetUI<GuideUI>();
        return guide ? guide->Target() : nullptr;
    }
    /// Whether an arrow over this machine asks for a tap.
    static bool Beckons(int machine) { return Machine(machine).Marker()->GetTransform().LocalScale().x > 0; }
    static int FacilitiesBought() { return static_cast<int>(PlayerDataControl::I().ShopFacilitySaveDatas().size()); }

    app::AutoPlayer player;
};

TEST_F(GuidesTest, WhoFollowsThePawOpensAMachineAndHiresAWaiter)
{
    Begin();
    EXPECT_FALSE(GuideControl::I().IsCanOperation());
    EXPECT_TRUE(FollowUntil([] { return GuideControl::I().BaseGuideCompleted(); }, 120));
    EXPECT_GE(Machine(101).Level(), 2);
    EXPECT_EQ(FacilitiesBought(), 1);
    EXPECT_FALSE(GuideControl::I().IsForcePauseGame);
    EXPECT_EQ(Target(), nullptr);
    Begin();
    EXPECT_TRUE(GuideControl::I().BaseGuideCompleted()) << "nobody is led twice";
}

TEST_F(GuidesTest, OnlyWhatIsPointedAtCanBePressed)
{
    GameRun& game = Begin();
    ASSERT_TRUE(game.RunUntil([] { return Target() != nullptr; }));
    const engine::RectTransform* marker = Target();
    const auto tap = [&](const Kitchenware& machine) {
        const engine::Camera& camera = *ElementManager::Get().MainCamera();
        const glm::vec2 place(camera.WorldToScreen(machine.GetTransform().Position()));
        game.Click(place);
        game.RunFor(0.5);
    };
    tap(Machine(102));
    EXPECT_EQ(ui::UIModule::I().GetUI<OperationUI>()->OpenButton(), nullptr);
    game.RunFor(60);  // however many order meanwhile
    EXPECT_EQ(Target(), marker);
}

TEST_F(GuidesTest, WhatCantBePaidIsntAskedForAndTheStaffWorksUntilItCan)
{
    Begin();
    ASSERT_TRUE(FollowUntil([] { return Target() && Target()->GetObject().Name() == "BtnShopFacility"; }, 120));
    PlayerDataControl::I().ReduceGold(PlayerDataControl::I().Gold());
    run->RunFor(1);
    EXPECT_EQ(Target(), nullptr);
    EXPECT_FALSE(GuideControl::I().IsForcePauseGame);
    EXPECT_TRUE(FollowUntil([] { return GuideControl::I().BaseGuideCompleted(); }, 120));
    EXPECT_EQ(FacilitiesBought(), 1);
}

TEST_F(GuidesTest, MachinesBeckonOnlyWhileTheyCanBeTappedAndAlwaysWhereThePawPoints)
{
    for (const int seconds : {15, 25, 120}) {
        Begin();
        const auto go = [&] {
            const bool mayTap = GuideControl::I().IsCanOperation();
            for (const auto& [id, machine] : KitchenwareControl::I().Machines()) {
                EXPECT_TRUE(mayTap || !Beckons(id)) << id;
                EXPECT_TRUE(Target() != machine->Marker() || Beckons(id)) << id;
            }
            return GuideControl::I().BaseGuideCompleted() || HasFailure();
        };
        FollowUntil(go, seconds);
    }
    EXPECT_TRUE(GuideControl::I().BaseGuideCompleted());
}

TEST_F(GuidesTest, LeftAtAnyMomentTheyGoOnAndNothingIsPaidTwice)
{
    for (int restarts = 0; restarts < 6; ++restarts) {
        Begin();
        FollowUntil([] { return GuideControl::I().BaseGuideCompleted(); }, 16 + restarts * 6);
        ASSERT_GE(PlayerDataControl::I().Gold(), 0);
        ASSERT_LE(FacilitiesBought(), 1);
    }
    EXPECT_TRUE(GuideControl::I().BaseGuideCompleted());
    EXPECT_EQ(FacilitiesBought(), 1);
}

TEST_F(GuidesTest, WhoKnowsTheFirstStepsIsLeftAloneUntilTheFirstBuff)
{
    Open();
    PlayerDataControl::I().AddGold(100000);
    LevelUp(101);
    LevelUp(102);
    GameRun& game = Begin();
    EXPECT_TRUE(GuideControl::I().BaseGuideCompleted());
    game.RunFor(20);
    EXPECT_EQ(Target(), nullptr);

    LevelControl::I().JumpLevel(2);
    ASSERT_TRUE(game.RunUntil([] { return Target() != nullptr; }));
    sdk::EvaluateUI::ShowEvaluateUI("2.5", nullptr, {});
    game.RunFor(1);
    EXPECT_EQ(Target(), nullptr) << "below the rating window";
    sdk::EvaluateUI::Forget();
    EXPECT_TRUE(FollowUntil([] { return !GuideControl::I().IsGuiding(); }, 30));
    EXPECT_EQ(PlayerDataControl::I().ShopBuffData().GetBuffLevel(1001), 1);
}

}  // namespace
}  // namespace game
