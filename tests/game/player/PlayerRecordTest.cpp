#include "core/files/EncryptFileHelper.h"
#include "game/base/GameNames.h"
#include "game/player/EverySecond.h"
#include "game/player/ProgressFixture.h"
#include "game/player/ReportControl.h"
#include "game/progression/store/IapControl.h"
#include "sdk/IapManager.h"

namespace game {
namespace {

class PlayerRecordTest : public ProgressFixture {};

TEST_F(PlayerRecordTest, ATextThatCantBeReadGivesWayToTheLastGoodCopy)
{
    for (const char* text : {"{", "[1,2]", "gold", "{}", R"({"chapterID":1,"levelId":4})"}) {
        PlayerDataControl::I().AddGold("500");
        const std::string gold = PlayerDataControl::I().GetGoldStr();
        End();
        ASSERT_TRUE(core::EncryptFileHelper::SaveUserDataFile("PlayerDataManager", text, true));
        Begin();
        EXPECT_EQ(PlayerDataControl::I().GetGoldStr(), gold) << text;
    }
}

TEST_F(PlayerRecordTest, AnOlderSaveBringsItsOrdersAlong)
{
    const auto purse = [] { return core::DataManagerPool::Instance().GetModel<PlayerDataManager>(); };
    EXPECT_FALSE(purse()->Has("7"));
    End();
    ASSERT_TRUE(core::EncryptFileHelper::SaveUserDataFile("PlayerDataManager", R"({"gold":"5","diamond":9})", true));
    ASSERT_TRUE(core::EncryptFileHelper::SaveUserDataFile("DeliveredOrdersMgr", R"(["7 gems","8 hat owed"])", true));
    for (int start = 0; start < 2; ++start) {
        Begin();
        EXPECT_TRUE(purse()->Has("7"));
        EXPECT_EQ(purse()->Owed().at(0).productID, "hat");
        EXPECT_EQ(PlayerDataControl::I().DiamondNum(), 9);
        End();
        core::EncryptFileHelper::DeleteUserDataFile("DeliveredOrdersMgr", true);
    }
    Begin();
}

TEST_F(PlayerRecordTest, WhoLosesTheRecordOfTheLevelIsStillInTheShopOfTheirMachines)
{
    PlayerDataControl::I().AddNewKitchenwareData({301, 7, 1});
    End();
    core::EncryptFileHelper::DeleteUserDataFile("LevelManager", true);
    const auto addShop = [](int id, int chapter, const char* machines) {
        LevelConfig shop;
        shop.ID = id;
        shop.ChapterID = chapter;
        shop.KitchenwareMap = machines;
        ConfigMgr::Instance().dicLevel.Add(id, shop);
    };
    Begin();
    addShop(3, 2, "301,4;302,5");
    addShop(4, 2, "401,4");
    LevelControl::I().OnInit();
    EXPECT_EQ(LevelControl::I().CurLevelId(), 3);
    EXPECT_EQ(LevelControl::I().CurChapterID(), 2);
}

TEST_F(PlayerRecordTest, TheNextShopBeginsAnewButKeepsWhatBelongsToActivities)
{
    PlayerDataControl& player = PlayerDataControl::I();
    player.AddGold("900");
    player.AddDiamond(5);
    player.AddNewKitchenwareData({101, 7, 1});
    player.AddNewKitchenwareData({100101, 3, 1});
    player.ShopFacilitySaveDatas() = {10001, 1010001};
    player.SetGameOfflineTime(7200);
    player.SetActivityGameOfflineTime(7200);
    player.LevelGameTimes() = {{1, 250}, {1001, 57}};
    player.Clear();
    EXPECT_EQ(player.GetGoldStr(), "100");
    EXPECT_EQ(player.DiamondNum(), 5);
    EXPECT_EQ(player.GameOfflineTime(), 0);
    EXPECT_EQ(player.ActivityGameOfflineTime(), 7200);
    EXPECT_EQ(player.GetKitchenwareDataByID(101), nullptr);
    EXPECT_NE(player.GetKitchenwareDataByID(100101), nullptr);
    EXPECT_THAT(player.ShopFacilitySaveDatas(), testing::ElementsAre(1010001));
    ASSERT_EQ(player.LevelGameTimes().size(), 1u);
    EXPECT_EQ(player.LevelGameTimes()[0].levelID, 1001);
    player.LevelGameTimes().push_back({1, 250});
    player.ActivityDataClear();
    ASSERT_EQ(player.LevelGameTimes().size(), 1u);
    EXPECT_EQ(player.LevelGameTimes()[0].levelID, 1) << "the shop wasn't played less because an activity is over";
}

TEST_F(PlayerRecordTest, OnlyShopsWithAnOpenMachineEarnWhileTheGameIsClosed)
{
    std::int64_t now = 1'750'000'000'000;
    const auto hoursAway = [&] {
        End();
        saves.player.Frame({.utcMilliseconds = now += 3'600'000, .draws = false});
        Begin();
        const PlayerDataControl& player = PlayerDataControl::I();
        return std::pair(player.GameOfflineTime() / 3600, player.ActivityGameOfflineTime() / 3600);
    };
    PlayerDataControl::I().AddNewKitchenwareData({101, 0, 0});
    EXPECT_EQ(hoursAway(), std::pair(0, 0));
    PlayerDataControl::I().GetKitchenwareDataByID(101)->level = 1;
    EXPECT_EQ(hoursAway(), std::pair(1, 0));
    PlayerDataControl::I().AddNewKitchenwareData({100101, 1, 1});
    EXPECT_EQ(hoursAway(), std::pair(2, 1));
}

TEST_F(PlayerRecordTest, AClockThatWasWrongOnceCostsNothingAndPaysNothing)
{
    constexpr std::int64_t kHour = 3600, kDay = 24 * kHour, kNoon = 1'750'000'000;
    PlayerDataControl::I().AddNewKitchenwareData({101, 1, 1});
    /// Hours away until a start, whose clock says this.
    const auto startAt = [&](std::int64_t seconds) {
        PlayerDataControl::I().SetGameOfflineTime(0);
        End();
        saves.player.Frame({.utcMilliseconds = seconds * 1000, .draws = false});
        Begin();
        return PlayerDataControl::I().GameOfflineTime() / kHour;
    };
    const std::int64_t emptyBattery = 946'684'800;  // the year 2000
    PlayerDataControl::I().PiggyBankSaveDiamond(5);
    PlayerDataControl::I().SetPiggyBankFullTick(kNoon - kHour);
    EXPECT_EQ(startAt(emptyBattery), 0);
    EXPECT_EQ(PlayerDataControl::I().PiggyBankFullTick(), emptyBattery - kHour);
    EXPECT_EQ(startAt(kNoon + 3 * kHour), 3);
    EXPECT_EQ(PlayerDataControl::I().PiggyBankFullTick(), kNoon - kHour);

    for (int round = 0; round < 3; ++round) {
        EXPECT_EQ(startAt(kNoon + 3 * kHour - kDay), 0);
        EXPECT_EQ(startAt(kNoon + 3 * kHour), 0);
    }
    EXPECT_EQ(startAt(kNoon + 9000 * kDay), 9000 * 24 - 3) << "ahead";
    EXPECT_EQ(startAt(kNoon + kDay), 0);
    EXPECT_EQ(startAt(kNoon + 2 * kDay), 24);
    EXPECT_EQ(startAt(kNoon + 3 * kDay), 24);
    EXPECT_EQ(startAt(emptyBattery), 0);
    EXPECT_EQ(startAt(kNoon + 4 * kDay), 24) << "which passes the wrong one, but not the one that was ahead";

    PlayerDataControl::I().AddGold("400");
    const std::string gold = PlayerDataControl::I().GetGoldStr();
    startAt(0);
    EXPECT_EQ(PlayerDataControl::I().GetGoldStr(), gold) << "no start is in a moment that means never";
}

TEST_F(PlayerRecordTest, WhoClosesTheGameInAPauseHasBeenAwaySinceItBegan)
{
    std::int64_t now = 1'750'000'000'000;
    const auto passAnHour = [&] { saves.player.Frame({.utcMilliseconds = now += 3'600'000, .draws = false}); };
    PlayerDataControl::I().AddNewKitchenwareData({101, 1, 1});
    EverySecond::I().OnInit();
    GlobalEventType::GamePause.Send(true);
    passAnHour();
    End();
    EverySecond::I().OnDispose();
    passAnHour();
    Begin();
    EXPECT_EQ(PlayerDataControl::I().GameOfflineTime() / 3600, 2);
}

TEST_F(PlayerRecordTest, GoldMayRunIntoDebtButDiamondsAndKeysMayNot)
{
    PlayerDataControl& player = PlayerDataControl::I();
    player.ReduceGold("800");
    EXPECT_EQ(player.GetGoldStr(), "-700");
    EXPECT_THROW(player.AddGold("12x"), std::invalid_argument);
    player.AddDiamond(5);
    player.ReduceDiamond(8);
    EXPECT_EQ(player.DiamondNum(), 0);
    constexpr int kMost = std::numeric_limits<int>::max();
    for (const int more : {kMost, 5}) {
        player.AddDiamond(more);
        player.AddBoxKey(ShopBoxType::Vintage, more);
    }
    EXPECT_EQ(player.DiamondNum(), kMost);
    EXPECT_EQ(player.ShopBoxData().VintageKeyNum, kMost);
}

TEST_F(PlayerRecordTest, APackIsSoldOnce)
{
    for (int product = 1001; product <= 1016; ++product) {
        ShopGamekeyConfig row;
        row.id = product;
        row.GameKey = "p" + std::to_string(product);
        ConfigMgr::Instance().dicShopGamekey.Add(product, row);
    }
    for (const int pack : {1001, 1003, 1003}) IapControl::Instance().PackPurchased(pack, false);
    EXPECT_THAT(PlayerDataControl::I().PurchasedPackIDList(), testing::ElementsAre(1001, 1003));

    sdk::IapManager::I().IapImp = &IapControl::Instance();
    std::string products;
    engine::Callback<void(const engine::LogLine&)> listener([&](const engine::LogLine& line) {
        constexpr std::string_view kShown = "Gamekeys[";
        if (const auto key = line.text.find(kShown); key != std::string::npos)
            products += line.text.substr(key + kShown.size(), 5) + " ";
    });
    engine::Log::AddObserver(listener);
    ReportControl::Report_ShopPurchased();
    engine::Log::RemoveObserver(listener);
    EXPECT_EQ(products, "p1010 p1016 p1011 p1007 p1001 p1002 p1003 p1004 p1005 p1006 ");
}

}  // namespace
}  // namespace game
