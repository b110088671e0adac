#include "game/player/saves/ShopProgress.h"

#include <gtest/gtest.h>

#include "engine/base/Record.h"
#include "game/player/saves/PlayerSaveData.h"

namespace game {
namespace {

/// A shop in the level, with machines of these levels.
net::Records Shop(const LevelData& level, const std::vector<KitchenwareData>& machines, const std::string& gold = "",
                  int seconds = 0)
{
    PlayerSaveData player;
    player.gold = gold;
    player.levelGameTimes = {{level.levelId, seconds}};
    player.kitchenwareDatas = machines;
    return {{"LevelManager", engine::WriteRecord(level)}, {"PlayerDataManager", engine::WriteRecord(player)}};
}

TEST(ShopProgress, TheHigherLevelIsFurtherThenTheBetterMachinesThenTheLongerPlay)
{
    constexpr int kActivity = GameDefine::ActivityLevelDivideLine + 1;
    const std::vector<KitchenwareData> good{{1001, 50}, {1002, 10}}, better{{1001, 20}, {1002, 41}};
    const std::vector<KitchenwareData> inActivity{{1001, 50}, {1002, 10}, {GameDefine::KitchenActivityIDLine + 1, 99}};
    // From the least to the furthest.
    const net::Records shops[] = {Shop({.levelId = 1}, {}),
                                  Shop({.levelId = 1}, better),
                                  Shop({.levelId = 2}, {}),
                                  Shop({.levelId = kActivity, .levelBackUpId = 3}, good),
                                  Shop({.levelId = 3}, better),
                                  Shop({.levelId = 4}, good, "900", 60),
                                  Shop({.levelId = 4}, good, "100", 90),
                                  Shop({.levelId = 4}, good, "200", 90)};
    ShopProgress progress;
    for (std::size_t device = 0; device < std::size(shops); ++device)
        for (std::size_t server = 0; server < std::size(shops); ++server)
            EXPECT_EQ(progress.IsFurther(shops[device], shops[server], true), device > server) << device << server;
    EXPECT_FALSE(progress.IsFurther(Shop({.levelId = 3}, inActivity), Shop({.levelId = 3}, good), true));
    const LevelData visitor{.levelId = kActivity, .levelBackUpId = 3};
    EXPECT_FALSE(progress.IsFurther(Shop(visitor, good, "", 500), Shop({.levelId = 3}, good, "", 1), true));

    constexpr bool kHasOnlyStoodOpen = false;
    EXPECT_FALSE(progress.IsFurther(Shop({.levelId = 4}, good, "900", 90), shops[5], kHasOnlyStoodOpen));
    EXPECT_TRUE(progress.IsFurther(Shop({.levelId = 4}, better), shops[5], kHasOnlyStoodOpen));
}

TEST(ShopProgress, WhatWasPaidForInTheOtherShopAloneIsOwed)
{
    const struct {
        PaidOrders givenUp, kept, due;
    } cases[] = {
        {{{"1", "gems"}, {"2", "hat"}},
         {{"1", "gems"}, {"3", "gems"}},
         {{"1", "gems"}, {"3", "gems"}, {"2", "hat", true}}},
        {{{"2", "hat"}}, {}, {{"2", "hat", true}}},
        {{{"2", "hat", true}}, {}, {{"2", "hat", true}}},  // at the second conflict, before it came
        {{{"2", "hat", true}}, {{"2", "hat"}}, {{"2", "hat"}}},
        {{{"1", ""}}, {}, {}},  // as the oldest programs wrote them
        {{}, {{"1", "gems"}}, {{"1", "gems"}}},
    };
    const auto write = [](const PaidOrders& orders) {
        return engine::WriteRecord(PlayerSaveData{.diamond = 7, .paidOrders = orders});
    };
    for (const auto& [givenUp, kept, due] : cases) {
        const net::Records shop =
            ShopProgress().KeepPurchases({{"PlayerDataManager", write(givenUp)}}, {{"PlayerDataManager", write(kept)}});
        EXPECT_EQ(*shop.Find("PlayerDataManager"), write(due));
    }
}

TEST(ShopProgress, AnOlderShopBringsItsOrdersAlong)
{
    const net::Records old{{"PlayerDataManager", R"({"diamond":7})"},
                           {"DeliveredOrdersMgr", R"(["1 gems","2 hat owed","3"])"}};
    for (const net::Records& other : {net::Records(), old}) {
        const auto purse =
            engine::ReadRecord<PlayerSaveData>(*ShopProgress().KeepPurchases(other, old).Find("PlayerDataManager"));
        ASSERT_EQ(purse->paidOrders->size(), 3u);
        EXPECT_FALSE(purse->paidOrders->at(0).isOwed);
        EXPECT_TRUE(purse->paidOrders->at(1).isOwed);
        EXPECT_EQ(purse->diamond, 7);
    }
}

}  // namespace
}  // namespace game
