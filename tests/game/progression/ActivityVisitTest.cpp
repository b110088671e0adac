#include "engine/scene/World.h"
#include "game/player/LevelControl.h"
#include "game/progression/activities/ActivityControl.h"
#include "game/progression/boosts/ShopPublicityControl.h"
#include "game/shop/ShopStage.h"
#include "game/shop/machines/FruitFoodGrow.h"
#include "game/shop/machines/MoonDoor.h"
#include "game/windows/activities/ActivityEventUI.h"
#include "game/windows/activities/ActivityTaskUI.h"
#include "game/windows/hud/GameUI.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

constexpr int kBeach = 1001, kBar = 100101, kMoon = 1002, kMelons = 100201, kBehindTheDoor = 100209;

class ActivityVisitTest : public ShopStage {
protected:
    void Visit(int activity)
    {
        ActivityControl::I().GMBegin(activity);
        ASSERT_TRUE(run->RunUntil([=] { return IsIn(activity); }));
    }
    static bool IsIn(int level) { return LevelControl::I().CurLevelId() == level && !LevelControl::I().IsChanging(); }
    static ui::BaseUI* Notice() { return ui::UIModule::I().GetUI<ActivityEventUI>(); }
    static std::string Purse() { return PlayerDataControl::I().GoldIn(true); }
};

TEST_F(ActivityVisitTest, AnActivityThatIsOverEndsWhenItsShopIsLeft)
{
    Open();
    Visit(kBeach);
    PlayerDataControl::I().AddGold("5000");
    LevelUp(kBar);
    ActivityControl::I().GMResetActivityTime(0);
    ASSERT_TRUE(run->RunUntil([] { return Notice() && Notice()->gameObject; }));
    run->RunFor(10);
    EXPECT_EQ(Machine(kBar).Level(), 1) << "the shop behind the notice goes on";

    Notice()->CloseSelf();
    ASSERT_TRUE(run->RunUntil([] { return IsIn(1); }));
    EXPECT_FALSE(Notice());
    EXPECT_FALSE(PlayerDataControl::I().GetKitchenwareDataByID(kBar));
    EXPECT_EQ(Purse(),
              std::to_string(ConfigMgr::Instance().dicLevel.Find(ActivityControl::I().CurActivityID())->InitGoldNum));
}

TEST_F(ActivityVisitTest, AButtonLeadsBackToTheShop)
{
    Open();
    Visit(kBeach);
    const auto& back = *ui::UIModule::I().GetUI<GameUI>()->Get<engine::Button>("BtnActivityBack");
    EXPECT_TRUE(back.GetObject().ActiveInHierarchy());
    back.onClick();
    EXPECT_TRUE(run->RunUntil([] { return IsIn(1); }));
}

TEST_F(ActivityVisitTest, AFinishedTaskIsPaidInTheWindowOfTasks)
{
    Open();
    Visit(kBeach);
    PlayerDataControl::I().AddGold("5000");
    LevelUp(kBar);
    const int before = PlayerDataControl::I().DiamondNum();
    Show<ActivityTaskUI>().Get("Content")->GetComponentBelow<engine::Button>()->onClick();
    EXPECT_GT(PlayerDataControl::I().DiamondNum(), before);
}

TEST_F(ActivityVisitTest, AnotherShopThanTheOneLeftBehindBeginsAnew)
{
    Open();
    PlayerDataControl::I().AddGold("1");
    LevelUp(101);
    ShopPublicityControl::I().StartPublicity(101);
    Visit(kBeach);
    ShopPublicityControl::I().StartPublicity(kBar);
    PlayerDataControl::I().AddGold("7");
    const std::string beachGold = Purse();
    LevelControl::I().JumpLevel(4);
    ASSERT_TRUE(run->RunUntil([] { return IsIn(4); }));
    EXPECT_EQ(PlayerDataControl::I().Gold(), LevelControl::I().CurLevelConfig()->InitGoldNum);
    EXPECT_FALSE(PlayerDataControl::I().GetKitchenwareDataByID(101));
    EXPECT_EQ(ShopPublicityControl::I().TryGetPublicityFoodID(), std::nullopt);
    EXPECT_EQ(Purse(), beachGold);
    EXPECT_EQ(PlayerDataControl::I().ActivityPublicityData().FoodID, kBar);
}

TEST_F(ActivityVisitTest, AnActivityThatEndsOnTheWayThereTellsSoAsSoonAsItsShopStands)
{
    Open();
    ActivityControl::I().GMBegin(kBeach);
    run->Frame();
    ASSERT_TRUE(LevelControl::I().IsChanging());
    GlobalEventType::GamePauseTick.Send(400'000);
    EXPECT_FALSE(Notice());
    ASSERT_TRUE(run->RunUntil([] { return IsIn(kBeach); }));
    ASSERT_TRUE(Notice());
    PlayerDataControl::I().AddGold("5000");

    // The program ends while the notice is open.
    GlobalEventType::SaveGameData.Send();
    Open();
    EXPECT_TRUE(IsIn(1));
    EXPECT_LT(engine::BigInteger::Parse(Purse()).value_or(0), 5000);
}

TEST_F(ActivityVisitTest, AnAnnouncementIsGoneOnceItsActivityHasBegunInAPause)
{
    Open();
    LevelControl::I().JumpLevel(2);
    ASSERT_TRUE(run->RunUntil([] { return IsIn(2); }));
    ActivityControl& activities = ActivityControl::I();
    activities.GMResetActivityTime(0);
    activities.HandleActivityClick();
    ASSERT_TRUE(run->RunUntil([] { return Notice() && Notice()->gameObject; }));
    run->RunFor(5);
    ASSERT_TRUE(Notice());
    GlobalEventType::GamePauseTick.Send(400'000);
    EXPECT_EQ(activities.State(), ActivityControl::ActivityState::InProgress);
    EXPECT_FALSE(Notice());
}

TEST_F(ActivityVisitTest, OnTheMoonADoorOpensForWhatIsBehindItAndServedFruitGrowsAgain)
{
    Open();
    Visit(kMoon);
    PlayerDataControl::I().AddGold("1000000");
    const std::vector<MoonDoor*> doors = engine::World::Get().FindComponents<MoonDoor>();
    ASSERT_EQ(doors.size(), 1u);
    LevelUp(kMelons);
    EXPECT_FALSE(doors[0]->Clip());
    LevelUp(kBehindTheDoor);
    EXPECT_TRUE(doors[0]->Clip());

    const auto isGrowing = [] {
        return std::ranges::any_of(engine::World::Get().FindComponents<FruitFoodGrow>(),
                                   [](const auto* fruit) { return fruit->GetTransform().LocalScale().x < 0.5f; });
    };
    EXPECT_FALSE(isGrowing());
    EXPECT_TRUE(run->RunUntil(isGrowing));
    EXPECT_TRUE(run->RunUntil([&] { return !isGrowing(); }));
}

}  // namespace
}  // namespace game
