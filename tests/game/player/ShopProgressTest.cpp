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
            EXPECT_EQ(progress.IsFurther(shops[device], shops[server]), device > server) << device << server;
    EXPECT_FALSE(progress.IsFurther(Shop({.levelId = 3}, inActivity), Shop({.levelId = 3}, good)));
    const LevelData visitor{.levelId = kActivity, .levelBackUpId = 3};
    EXPECT_FALSE(progress.IsFurther(Shop(visitor, good, "", 500), Shop({.levelId = 3}, good, "", 1)));
}

TEST(ShopProgress, WhatWasPaidForInTheOtherShopAloneIsOwed)
{
    const struct {
        const char *givenUp, *kept, *changed;
    } cases[] = {
        {R"(["1 gems","2 hat"])", R"(["1 gems","3 gems"])", R"(["1 gems","3 gems","2 hat owed"])"},
        {R"(["2 hat"])", "[]", R"(["2 hat owed"])"},
        {R"(["2 hat owed"])", R"(["2 hat"])", ""},
        {R"(["1 gems","2 hat"])", R"(["2 hat","3 gems"])", ""},  // where the oldest are forgotten
        {R"(["1","2"])", R"(["1"])", ""},                        // as older programs wrote them
        {"[]", R"(["1 gems"])", ""},
    };
    for (const auto& [givenUp, kept, changed] : cases) {
        const net::Records records =
            ShopProgress().KeepPurchases({{"DeliveredOrdersMgr", givenUp}}, {{"DeliveredOrdersMgr", kept}});
        const std::string* orders = records.Find("DeliveredOrdersMgr");
        EXPECT_EQ(orders ? *orders : "", changed) << givenUp << kept;
    }
}

}  // namespace
}  // namespace game
