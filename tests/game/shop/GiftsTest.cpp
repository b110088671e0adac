#include "core/utils/BigNumExtension.h"
#include "engine/render/Camera.h"
#include "engine/scene/BoxCollider.h"
#include "game/player/LevelControl.h"
#include "game/progression/boosts/ShopBuffControl.h"
#include "game/shop/ShopStage.h"
#include "game/shop/coins/GoldTipControl.h"
#include "game/shop/helpers/FortuneCat.h"
#include "game/shop/machines/OfflineReward.h"
#include "game/shop/map/ElementManager.h"
#include "game/windows/shop/FortuneCatUI.h"
#include "game/windows/shop/OfflineRewardUI.h"
#include "sdk/ads/UIVideoBtn.h"
#include "sdk/phone/Phone.h"
#include "sdk/phone/TestAds.h"

namespace game {
namespace {

using sdk::TestAds;

class GiftsTest : public ShopStage {
protected:
    void PlayVideo(const ui::BaseUI& window, const char* button, TestAds::VideoAnswer answer)
    {
        sdk::Phone::Find()->GetObject().GetComponent<TestAds>()->AnswerVideos(answer);
        window.Get<sdk::UIVideoBtn>(button)->OnPointerClick({});
        run->RunFor(5);  // sooner no other one begins
    }
    /// Without what guests have paid meanwhile.
    static engine::BigInteger Gifts() { return PlayerDataControl::I().Gold() - CustomerControl::I().Earned(); }
};

const engine::BigInteger& Gold() { return PlayerDataControl::I().Gold(); }

// --- coins -----------------------------------------------------------------------------------------------------

void Tip(int price, const glm::vec3& place) { GoldTipControl::I().GetGoldTip(price, place); }

TEST_F(GiftsTest, CoinsAtOnePlaceAddUpAndPayWhatTheyShow)
{
    GameRun& game = Open();
    GoldTipControl& coins = GoldTipControl::I();
    Tip(100, {0, 0, 0});
    EXPECT_FALSE(game.RunUntil([&] { return !coins.Tips().empty(); }, 5)) << "without the buff there are none";

    ShopBuffControl::I().GMSetAddition(ShopBuffType::GoldTip, {100, 2.5f});
    Tip(100, {0, 0, 0});
    Tip(40, {3, 0, 0});
    ASSERT_TRUE(game.RunUntil([&] { return coins.Tips().size() == 2; }));
    Tip(10, {0.3f, 1, 0.3f});
    ASSERT_EQ(coins.Tips().size(), 2u);
    const engine::BigInteger before = Gold();
    coins.OnClickCallback(coins.Tips().front()->GetObject());
    EXPECT_EQ(Gold() - before, 275);

    const engine::BigInteger rest = Gold();
    Tip(100, {0, 0, 6});  // on its way while the shop is left
    coins.Clear();
    game.RunFor(3);
    EXPECT_TRUE(coins.Tips().empty());
    EXPECT_EQ(Gold(), rest);
}

TEST_F(GiftsTest, ACoinBehindAMachineIsPickedUpByATap)
{
    GameRun& game = Open();
    LevelUp(101);
    ShopBuffControl::I().GMSetAddition(ShopBuffType::GoldTip, {100, 1});
    const engine::Camera& camera = *ElementManager::Get().MainCamera();
    const glm::vec3 machine = Machine(101).GetTransform().Position();
    const glm::vec2 place(camera.WorldToScreen(machine));
    Tip(7, machine);
    GoldTipControl& coins = GoldTipControl::I();
    ASSERT_TRUE(game.RunUntil([&] { return !coins.Tips().empty(); }));
    engine::SceneObject& coin = coins.Tips().front()->GetObject();
    const glm::vec3 centre = coin.GetComponent<engine::BoxCollider>()->WorldCentre();
    const glm::vec3 behind = machine + camera.ScreenToRay(place).direction * 5.0f;
    coin.transform.SetPosition(coin.transform.Position() + behind - centre);

    game.Press(place);
    game.RunFor(0.1);
    game.Release(place);
    EXPECT_TRUE(coins.Tips().empty());
}

// --- the fortune cat -------------------------------------------------------------------------------------------

TEST_F(GiftsTest, TheFortuneCatComesToOpenShopsAndPaysWhatItOffered)
{
    GameRun& game = Open();
    FortuneCat& cat = FortuneCat::I();
    cat.GMShowFortuneCat(1);
    EXPECT_FALSE(game.RunUntil([&] { return cat.IsShown(); }, 5)) << "nothing is sold yet";
    LevelUp(101);
    cat.GMShowFortuneCat(1);
    ASSERT_TRUE(game.RunUntil([&] { return cat.IsShown(); }));

    const engine::BigInteger before = Gifts();
    PlayVideo(Show<FortuneCatUI>(FortuneCatReward{.gold = 700}), "BtnCliam", TestAds::VideoAnswer::seen);
    EXPECT_FALSE(ui::UIModule::I().GetUI<FortuneCatUI>()) << "it pays once";
    EXPECT_FALSE(cat.IsShown());
    game.RunFor(5);
    EXPECT_EQ(Gifts() - before, 700);
    cat.FortuneCatRewardCallBack({.isDiamond = true, .diamonds = 3});
    EXPECT_EQ(PlayerDataControl::I().DiamondNum(), 3);
}

TEST_F(GiftsTest, NoFortuneCatFollowsIntoTheNextShop)
{
    GameRun& game = Open();
    LevelUp(101);
    FortuneCat::I().GMShowFortuneCat(0.1f);
    game.RunFor(0.15);  // its template is on its way
    LevelControl::I().Relax_LevelPass();
    ASSERT_TRUE(game.RunUntil([] { return !LevelControl::I().IsChanging(); }));
    game.RunFor(5);
    EXPECT_FALSE(FortuneCat::I().IsShown());
}

// --- time away -------------------------------------------------------------------------------------------------

TEST_F(GiftsTest, TimeAwayEarnsWhatTheMachinesWouldServe)
{
    Open();
    OfflineReward& away = OfflineReward::I();
    LevelUp(101);
    const engine::BigInteger minute = away.GetOfflineReward(60);
    const float served = 60 / Machine(101).ProductionTime();
    EXPECT_EQ(minute, core::BigNumExtension::MulityWithFloat(Machine(101).Price(), served));
    ShopBuffControl::I().GMSetAddition(ShopBuffType::OfflineAddition, {1.5f});
    EXPECT_EQ(away.GetOfflineReward(60), minute * 3 / 2);
}

TEST_F(GiftsTest, ABoostThatRunsOutWhileAwayCountsForAllOfIt)
{
    Open();
    LevelUp(101);
    ShopBuffControl& boosts = ShopBuffControl::I();
    boosts.AddEarnTime(ShopBoosterType::Earn2);
    const engine::BigInteger boosted = OfflineReward::I().GetOfflineReward(3000);
    GlobalEventType::GamePauseTick.Send(3000);
    EXPECT_EQ(boosts.Earns2Addition(), 1);
    EXPECT_EQ(OfflineReward::I().Offer().reward, boosted);
}

TEST_F(GiftsTest, ASecondReturnWhileTheRewardStillOpensAddsToIt)
{
    GameRun& game = Open();
    LevelUp(101);
    for (int i = 0; i < 2; ++i) GlobalEventType::GamePauseTick.Send(600);
    game.RunFor(0.5);
    const ui::BaseUI* window = ui::UIModule::I().GetUI("OfflineRewardUI");
    ASSERT_TRUE(window);
    EXPECT_EQ(window->Get<engine::Label>("TxtOfflineTime")->Text(), "00h20m00s");
}

TEST_F(GiftsTest, TimeAwayIsPaidOnceUpToItsLimitAndAWholeVideoDoublesIt)
{
    Open();
    LevelUp(101);
    GlobalEventType::GamePauseTick.Send(1'000'000);
    run->RunFor(1);
    const auto offer = OfflineReward::I().Offer();
    EXPECT_EQ(offer.timeInterval, ConfigMgr::Instance().settingConfig->MaxOfflineRewardTime);
    const auto find = [] { return ui::UIModule::I().GetUI<OfflineRewardUI>(); };
    const engine::BigInteger before = Gifts();
    PlayVideo(*find(), "BtnReceive", TestAds::VideoAnswer::closed);
    ASSERT_TRUE(find());
    PlayVideo(*find(), "BtnReceive", TestAds::VideoAnswer::seen);
    EXPECT_FALSE(find());
    EXPECT_EQ(Gifts() - before, offer.reward * 2);
    EXPECT_EQ(PlayerDataControl::I().GameOfflineTime(), 0) << "play is no absence";
}

}  // namespace
}  // namespace game
