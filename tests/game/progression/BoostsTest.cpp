#include "game/player/EverySecond.h"
#include "game/progression/boosts/ShopBuffControl.h"
#include "game/progression/boosts/ShopPublicityControl.h"
#include "game/shop/ShopStage.h"
#include "game/shop/orders/OrderControl.h"
#include "game/shop/orders/OrderProcessControl.h"
#include "game/windows/shop/ShopBuffUI.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using BoostsTest = ShopStage;

ShopEarnData& Bought() { return PlayerDataControl::I().ShopEarnData(); }
PublicityData& Promotion() { return PlayerDataControl::I().PublicityData(); }

void LevelUpBuff(int id, int cost) { GlobalEventType::ShopBuffLevelUp.Send(id, cost); }

/// A pause of so many seconds.
void Pause(int seconds) { GlobalEventType::GamePauseTick.Send(seconds); }

TEST_F(BoostsTest, BoostsMultiplyEachOtherAndLastAsLongAsTheyWerePaidFor)
{
    GameRun& game = Open();
    LevelUp(101);
    const engine::BigInteger price = Machine(101).Price();
    ShopBuffControl& boosts = ShopBuffControl::I();
    boosts.AddEarnTime(ShopBoosterType::Earn2);
    boosts.AddEarnTime(ShopBoosterType::Earn2);
    boosts.AddEarnTime(ShopBoosterType::Earn5);
    boosts.AddNewEarnsBuff();
    EXPECT_EQ(Machine(101).Price(), price * 2 * 5 * 2);
    EXPECT_EQ(Bought().Earn2Second, 1200);

    game.RunFor(60);
    EXPECT_NEAR(Bought().Earn2Second, 1140, 2);
    Pause(100);
    EXPECT_NEAR(Bought().Earn2Second, 1040, 3);
    EXPECT_EQ(Machine(101).Price(), price * 2 * 5);  // the video's is over
}

TEST_F(BoostsTest, ARestartCostsABoostOnlyTheTimeForWhichTheGameWasClosed)
{
    constexpr int kStart = 20;  // until the shop is open, some seconds are played
    Open().RunFor(30);
    ShopBuffControl::I().AddEarnTime(ShopBoosterType::Earn2);
    run->RunFor(60);
    const int left = Bought().Earn2Second;
    Open();  // the clock of each run begins at the same time: it was set back
    EXPECT_NEAR(Bought().Earn2Second, left - kStart / 2, kStart / 2);

    const int before = Bought().Earn2Second;
    Bought().Earn2Tick -= 200;
    Open();
    EXPECT_LT(Bought().Earn2Second, before);
    Bought().Earn2Tick -= 10000;
    Open();
    EXPECT_EQ(Bought().Earn2Second, 0);
    EXPECT_EQ(ShopBuffControl::I().Earns2Addition(), 1);
}

TEST_F(BoostsTest, BuffsAreBoughtOneAfterTheOtherForDiamonds)
{
    Open();
    ShopBuffControl& buffs = ShopBuffControl::I();
    PlayerDataControl& player = PlayerDataControl::I();
    EXPECT_TRUE(buffs.CanLevelUp(1001));  // the first one is free
    EXPECT_FALSE(buffs.CanLevelUp(1002));
    LevelUpBuff(1001, 0);
    EXPECT_GT(buffs.GetAddition(ShopBuffType::GoldTip).value, 0);
    EXPECT_FALSE(buffs.CanLevelUp(1002)) << "without diamonds";
    LevelUpBuff(1002, 0);
    EXPECT_EQ(player.ShopBuffData().GetBuffLevel(1002), 0);
    EXPECT_EQ(log.TakeErrors().size(), 1u);

    player.AddDiamond(1000);
    const float usual = buffs.AcceptOrderTime();
    for (int id = 1002; id <= 1006; ++id) LevelUpBuff(id, 7);
    EXPECT_EQ(player.DiamondNum(), 1000 - 5 * 7);
    EXPECT_LT(buffs.AcceptOrderTime(), usual);
    const float quicker = buffs.AcceptOrderTime();
    Open();
    EXPECT_EQ(ShopBuffControl::I().AcceptOrderTime(), quicker);
}

TEST_F(BoostsTest, ABuffAboveItsLastLevelIsShownAsFull)
{
    Open();
    ShopBuffData& levels = PlayerDataControl::I().ShopBuffData();
    levels.BuffIDList = {1001};
    levels.BuffLevelList = {1000};  // bought when there were more levels
    const auto& buffs = Show<ShopBuffUI>();
    const engine::SceneObject& row = buffs.Get("Content")->Child(1);  // behind the one that is copied
    EXPECT_TRUE(row.Find("TxtMax")->ActiveSelf());
    EXPECT_FALSE(ShopBuffControl::I().CanLevelUp(1001));
}

TEST_F(BoostsTest, APromotionIsFollowedByARestAndGoesOnAfterARestart)
{
    const auto setTimes = [] {
        ConfigMgr::Instance().settingConfig->PublicityFoodTime = 60;
        ConfigMgr::Instance().settingConfig->PublicityColdTime = 300;
    };
    Open(setTimes);
    ShopPublicityControl& publicity = ShopPublicityControl::I();
    std::vector<std::string> news;
    const auto note = [&](int food, int seconds) { news.push_back(engine::Format("{0} for {1}", food, seconds)); };
    publicity.StartEvent.Add(note);
    publicity.CoolStartEvent.Add([&](int seconds) { news.push_back(engine::Format("rest of {0}", seconds)); });
    publicity.EndEvent.Add([&] { news.emplace_back("over"); });
    publicity.StartPublicity(101);
    EXPECT_EQ(publicity.TryGetPublicityFoodID(), 101);
    Promotion().PublicityTick -= 60;
    Pause(0);
    EXPECT_EQ(publicity.TryGetPublicityFoodID(), std::nullopt);
    Promotion().PublicityTick -= 300;
    Pause(0);
    EXPECT_THAT(news, ElementsAre("101 for 60", "rest of 300", "over"));
    EXPECT_EQ(Promotion().FoodID, 0);

    publicity.StartPublicity(101);
    Promotion().PublicityTick -= 100;
    Open(setTimes);
    EXPECT_EQ(Promotion().FoodID, 101);
    EXPECT_EQ(ShopPublicityControl::I().TryGetPublicityFoodID(), std::nullopt);
}

constexpr int kOrders = 1000;

/// How often each machine is asked for.
std::map<int, int> TakeOrders(OrderType only = OrderType::None)
{
    std::map<int, int> ordered;
    for (int i = 0; i < kOrders; ++i) {
        OrderProcess& guest = OrderProcessControl::I().ProduceOrderProcess();
        guest.Bind({nullptr}, *CustomerControl::I().Customers().front(), false);  // nowhere to show it
        guest.orderType = only;
        OrderControl::I().ProduceOrder(&guest);
        ++ordered[guest.Order()->KitchenwareID];
        OrderProcessControl::I().Drop(guest);
    }
    return ordered;
}

TEST_F(BoostsTest, APromotedDishIsOrderedTwiceAsOftenAsEachOther)
{
    Open([] {
        ConfigMgr::Instance().dicKitchenware[103].OrderType = static_cast<int>(OrderType::SelfService);
        ConfigMgr::Instance().settingConfig->PublicityFoodRate = 2;
    });
    PlayerDataControl::I().AddGold("1000000");
    for (const int machine : {101, 102, 103}) LevelUp(machine);
    ASSERT_TRUE(run->RunUntil([] { return !Guests().empty(); }));
    ShopPublicityControl::I().StartPublicity(103);
    auto ordered = TakeOrders();
    EXPECT_NEAR(ordered[103], kOrders / 2, kOrders / 20);
    EXPECT_NEAR(ordered[101], kOrders / 4, kOrders / 20);
    ordered = TakeOrders(OrderType::ServiceOrder);
    EXPECT_EQ(ordered[103], 0) << "for those who can't help themselves";
    EXPECT_NEAR(ordered[101], kOrders / 2, kOrders / 20);
}

}  // namespace
}  // namespace game
