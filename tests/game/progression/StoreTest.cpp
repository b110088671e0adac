/*
 * Covers the store's free box and its waiting time, the odds of the boxes, the contents of packs
 * and the reasons for a refusal. Most tests need only the player's data and a clock they set
 * themselves, while the last one opens a real shop because it depends on machines and on an
 * activity. OpenBoxAt and WaitAt carry the tests of the waiting time: one opens the box and starts
 * the wait, the other moves the clock and reads what is left. Restart between them stands for
 * closing the game and opening it again.
 */
#include "engine/base/Random.h"
#include "game/player/ProgressFixture.h"
#include "game/progression/activities/ActivityControl.h"
#include "game/progression/decorations/DecorationDrops.h"
#include "game/progression/store/IapControl.h"
#include "game/progression/store/ShopControl.h"
#include "game/shop/ShopStage.h"

namespace game {
namespace {

using StoreInShopTest = ShopStage;

// 16:00 in UTC is 24:00 eight hours further east, so day 20000 plus 16 hours is a midnight there.
constexpr std::int64_t kDay = 86400, kMidnight = 20000 * kDay + 16 * 3600;  // in UTC+8
constexpr int kInterval = 600, kBoxesADay = 3;

/// A store whose clock the test sets.
class StoreTest : public ProgressFixture {
protected:
    StoreTest()
    {
        auto& settings = ConfigMgr::Instance().settingConfig.emplace();
        settings.NormalBoxOpenInterval = kInterval;
        settings.NormalBoxOpenTimes = kBoxesADay;
        settings.LuxuriousBoxEpicTimes = 10;
        // Each entry is a quality's number and its chance; the chances of a box add up to 1.
        settings.VintageBoxTierAppearChance = {"1_0.6", "2_0.3", "3_0.1"};
        settings.LuxuriousBoxTierAppearChance = {"3_0.6", "4_0.3", "5_0.1"};
        PlayerDataControl::I().SetIsFromServer(false);
    }
    ~StoreTest() override { ShopControl::I().OnDispose(); }

    void SetClock(std::int64_t seconds) { saves.player.Frame({.utcMilliseconds = seconds * 1000, .draws = false}); }
    /// What the open game's card shows a second after the clock has reached this moment.
    int WaitAt(std::int64_t seconds)
    {
        SetClock(seconds);
        // The clock alone changes nothing; the store looks at it when a second of play is handed
        // to it.
        ShopControl::I().Updata(0, 1);
        int shown = 0;
        const engine::Callback<void(int)> show = [&](int left) { shown = left; };
        // A new listener is told the present wait at once, so adding and removing it reads the
        // value and leaves nothing behind. The same callback object serves for both, so that
        // Remove can find it.
        ShopControl::I().ShopBoxColdingEvent.Add(show);
        ShopControl::I().ShopBoxColdingEvent.Remove(show);
        std::string message;
        // The box must be on offer exactly when the wait is 0, so card and check can't disagree.
        EXPECT_EQ(ShopControl::I().CheckShopBoxState(ShopBoxType::Normal, message), shown == 0);
        return shown;
    }
    int OpenBoxAt(std::int64_t seconds)
    {
        // The box has to be free first. Then the decoration and the start of the wait are two
        // separate calls, and the returned wait is read at the same moment, so it's the full one.
        EXPECT_EQ(WaitAt(seconds), 0);
        DecorationDrops::ProduceDecoration(ShopBoxType::Normal);
        ShopControl::I().StartNormalBoxColding();
        return WaitAt(seconds);
    }
    static void Restart()
    {
        ShopControl::I().OnDispose();
        ShopControl::I().OnInit();
    }
};

TEST_F(StoreTest, AFreeBoxWaitsForTheNextOneAndTheLastOfADayForMidnight)
{
    int ended = 0;
    ShopControl::I().ShopBoxColdingEndEvent.Add([&] { ++ended; });
    for (const std::int64_t midnight : {kMidnight, kMidnight + kDay, kMidnight + 2 * kDay}) {
        // At 22:00 and 22:10 the first two boxes wait 600 s each. The third, at 23:00, is the last
        // of the day and waits 3600 s for midnight.
        EXPECT_EQ(OpenBoxAt(midnight - 7200), kInterval);
        EXPECT_EQ(WaitAt(midnight - 7200 + kInterval - 37), 37);
        EXPECT_EQ(OpenBoxAt(midnight - 7200 + kInterval), kInterval);
        EXPECT_EQ(OpenBoxAt(midnight - 3600), 3600);
        EXPECT_EQ(WaitAt(midnight - 1), 1);
        EXPECT_EQ(WaitAt(midnight), 0) << "in a game that stays open";
    }
    // Three waits end on each of the three days, the last of them at midnight, so the event comes
    // nine times.
    EXPECT_EQ(ended, 3 * kBoxesADay);
    // The first box of its day, but at 23:55: midnight is nearer than the interval, so the wait is
    // 300 and not 600.
    EXPECT_EQ(OpenBoxAt(kMidnight + 3 * kDay - 300), 300);
}

TEST_F(StoreTest, ABoxWaitsWhileTheGameIsClosedAndNoLongerForAClockThatWasSetBack)
{
    OpenBoxAt(kMidnight + 3600);
    SetClock(kMidnight + 3600 + 400);
    Restart();
    // Opened at 01:00 and closed for 400 s, so 200 s are left.
    EXPECT_EQ(WaitAt(kMidnight + 3600 + 400), kInterval - 400);
    SetClock(kMidnight + 3600 - kDay);
    Restart();
    // With the clock a day back, the wait begins anew from the new time and is never longer than
    // one interval: 590 s after ten seconds. Counted from the old moment it would last over a day.
    EXPECT_EQ(WaitAt(kMidnight + 3600 - kDay + 10), kInterval - 10);
    EXPECT_EQ(WaitAt(kMidnight + 3600 - kDay + kInterval), 0);
}

TEST_F(StoreTest, BoxesHoldWhatTheTableSays)
{
    constexpr int kDrawn = 10000;
    // A fixed seed gives the same draws in every run, so the bounds below can't fail by chance.
    engine::Random::Shared().Seed(1);
    for (const ShopBoxType box : {ShopBoxType::Normal, ShopBoxType::Vintage, ShopBoxType::Luxurious}) {
        std::map<DecorationQuality, int> drawn;
        int withoutLegend = 0, wait = 0;
        for (int i = 0; i < kDrawn; ++i) {
            const DecorationQuality quality = DecorationDrops::DrawQuality(box, withoutLegend);
            ++drawn[quality];
            // Counts the draws since the last Legend independently of the counter that DrawQuality
            // is given. For the luxurious box nine in a row may go without one, the tenth may not.
            wait = quality == DecorationQuality::Legend ? 0 : wait + 1;
            if (box == ShopBoxType::Luxurious) ASSERT_LT(wait, 10);
        }
        const auto tiers = DecorationDrops::GetTierChanceByShopBoxType(box);
        // Compared before the loop, because drawn[quality] would add a missing entry. The
        // allowance is 300 draws: a chance of 0.6 may give 5700 to 6300.
        EXPECT_EQ(drawn.size(), tiers.size());
        for (const auto& [quality, chance] : tiers) EXPECT_NEAR(drawn[quality], kDrawn * chance, kDrawn * 0.03);
    }
}

TEST_F(StoreTest, AllThatAPackHoldsIsThereWhenItsDeliveryReturns)
{
    ShopSpecialsConfig row;
    // The two 1001 entries add up to 205 diamonds. 1000 is gold, 2002 and 2003 are the two kinds
    // of keys, and the entry of three parts is decoration 1003 in quality 3. The unknown 9999 and
    // the lone "1" must not disturb these amounts.
    row.PackContent = {"1001_200", "1001_5", "1000_50", "2002_3", "2003_2", "1_1003_3", "9999_7", "1"};
    for (const ShopPackType pack : {ShopPackType::RevenuePack, ShopPackType::StartPack})
        ConfigMgr::Instance().dicShopSpecials.Add(static_cast<int>(pack), row);
    Restart();
    PlayerDataControl& player = PlayerDataControl::I();
    for (const bool redelivered : {false, true}) {
        const int pack = static_cast<int>(redelivered ? ShopPackType::RevenuePack : ShopPackType::StartPack);
        EXPECT_FALSE(player.ShopEarnData().UnlockEarns2AdditionForever);
        IapControl::Instance().PackPurchased(pack, redelivered);
        // The second delivery comes on top of the first, so each amount doubles: 410 diamonds, 6
        // and 4 keys. Gold starts from 100 and goes to 150, then 200.
        const int times = redelivered ? 2 : 1;
        EXPECT_EQ(player.DiamondNum(), 205 * times);
        EXPECT_EQ(player.GetGoldStr(), std::to_string(100 + 50 * times));
        EXPECT_EQ(player.ShopBoxData().VintageKeyNum, 3 * times);
        EXPECT_EQ(player.ShopBoxData().LuxuriousKeyNum, 2 * times);
        ASSERT_EQ(player.DecorationDatas().size(), static_cast<std::size_t>(times));
        EXPECT_EQ(player.DecorationDatas().back().ID, 1003);
        EXPECT_EQ(player.DecorationDatas().back().Quality, DecorationQuality::Rarity);
    }
    // Still off before the second round, so the start pack didn't turn it on; the revenue pack
    // did.
    EXPECT_TRUE(player.ShopEarnData().UnlockEarns2AdditionForever);
}

TEST_F(StoreInShopTest, TheStoreSaysWhyBoxesAndBoostersCantBeHad)
{
    Open([] {
        ConfigMgr::Instance().dicShopSuitcases[int(ShopBoxType::Vintage)].DiamondConsumeNum = 60;
        for (const auto booster : {ShopBoosterType::Earn5, ShopBoosterType::EarnRightNow})
            ConfigMgr::Instance().dicShopBoosters[int(booster)].DiamondConsumeNum = 50;
    });
    PlayerDataControl& player = PlayerDataControl::I();
    const auto answer = [](auto check, auto kind) {
        // Filled beforehand, so that a check which refuses without giving its reason shows up with
        // this old text.
        std::string message = "of another time";
        return (ShopControl::I().*check)(kind, message) ? "yes" : message;
    };
    const auto box = [&](ShopBoxType kind) { return answer(&ShopControl::CheckShopBoxState, kind); };
    const auto booster = [&](ShopBoosterType kind) { return answer(&ShopControl::CheckShopBoosterState, kind); };
    // One short of the vintage box's 60, but enough for a booster at 50, so the two prices are
    // told apart.
    player.AddDiamond(59);
    EXPECT_EQ(box(ShopBoxType::Normal), "yes");
    EXPECT_EQ(box(ShopBoxType::Vintage), "Not enough diamonds");
    EXPECT_EQ(booster(ShopBoosterType::Earn5), "yes");
    // The diamonds would do here; the missing machine is the reason given.
    EXPECT_EQ(booster(ShopBoosterType::EarnRightNow), "Buy a machine first");
    LevelUp(101);
    EXPECT_EQ(booster(ShopBoosterType::EarnRightNow), "yes");
    ActivityControl::I().GMBegin(1001);
    // Waits until the activity's shop is complete, as the check looks at the machines of the shop
    // the player is in.
    EXPECT_TRUE(run->RunUntil([] { return LevelControl::I().IsInActivity() && app::IsPictureComplete(); }));
    EXPECT_EQ(booster(ShopBoosterType::EarnRightNow), "Buy a machine first") << "the other shop's machines don't count";

    player.AddDiamond(1);
    EXPECT_EQ(box(ShopBoxType::Vintage), "yes");
    player.ReduceDiamond(60);
    EXPECT_EQ(booster(ShopBoosterType::Earn5), "Not enough diamonds");
    // With no diamonds left, a key opens the box of its own kind, and the luxurious one stays
    // refused.
    player.AddBoxKey(ShopBoxType::Vintage, 1);
    EXPECT_EQ(box(ShopBoxType::Vintage), "yes");
    EXPECT_EQ(box(ShopBoxType::Luxurious), "Not enough diamonds");
}

}  // namespace
}  // namespace game
