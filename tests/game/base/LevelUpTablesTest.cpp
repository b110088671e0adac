/*
 * Checks how the tables of upgrade costs and prices are read, extended beyond their last row and
 * kept. The fixture replaces the game's resources by a map of texts and sets ratios and a machine
 * by hand, so that the expected rows can be worked out on paper. The numbers exceed 64 bits on
 * purpose, and are therefore compared as text.
 */
#include "core/data/ConfigRead.h"
#include "game/base/LevelUpTables.h"
#include "game/player/ProgressFixture.h"

namespace game {
namespace {

using testing::ElementsAre;

struct Tables : core::IResCallBackInfo {
    std::shared_ptr<const std::string> GetText(std::string_view name) override
    {
        const auto text = texts.find(name);
        // Null stands for a missing file; the tests of missing tables rely on it.
        return text == texts.end() ? nullptr : std::make_shared<std::string>(text->second);
    }
    // The transparent comparison lets GetText search by string_view without making a string.
    std::map<std::string, std::string, std::less<>> texts{
        {"KitchenLevelUp4Config", R"([{"id":0,"Level":0,"LevelUpCost":"7","LevelUpFoodPrice":"1"},
            {"id":1,"Level":1,"LevelUpCost":"1000000000000000000000","LevelUpFoodPrice":"100"}])"}};
};

class LevelUpTablesTest : public ProgressFixture {
protected:
    LevelUpTablesTest()
    {
        core::ConfigRead::configRes = tables;
        SettingConfig settings;
        settings.UpgradeConsumptionRatio = 2;
        settings.PriceRatio = 3;
        KitchenwareConfig machine;
        machine.ID = 101;
        machine.LevelUpStars = {1, 1, 2, 3};
        ConfigMgr::Instance().settingConfig = settings;
        ConfigMgr::Instance().dicKitchenware.Add(101, machine);
    }
    // The resources are held in a static, so they would otherwise stay in place for later tests.
    ~LevelUpTablesTest() override { core::ConfigRead::configRes.reset(); }

    /// "cost price" of each level.
    static std::vector<std::string> Rows(int table, int highestLevel = 3)
    {
        // The fixture must have a shop 1; its rate scales the costs.
        const LevelConfig& shop = *ConfigMgr::Instance().dicLevel.Find(1);
        std::vector<std::string> rows;
        for (const auto& row : KitchenLevelUpConfigMgr::Instance().LazyLoad(table, 101, shop, highestLevel))
            rows.push_back(row.LevelUpCost + " " + row.LevelUpFoodPrice);
        return rows;
    }

    const std::shared_ptr<Tables> tables = std::make_shared<Tables>();
};

TEST_F(LevelUpTablesTest, AreScaledByTheShopAndGoOnToItsHighestLevel)
{
    // The first two rows come from the table, the others continue it. Costs double with the ratio
    // 2: 10^21, 2 * 10^21, 4 * 10^21. Prices triple with the ratio 3 from 100 to 300; the last is
    // 300 * 3 * 2 = 1800.
    EXPECT_THAT(Rows(4), ElementsAre("7 1", "1000000000000000000000 100", "2000000000000000000000 300",
                                     "4000000000000000000000 1800"));
    // A rate of 500 makes each cost five times as high, 7 becoming 35, and leaves the prices
    // alone.
    ConfigMgr::Instance().dicLevel.Find(1)->KitchenLevelUpRate = 500;
    EXPECT_THAT(Rows(4), ElementsAre("35 1", "5000000000000000000000 100", "10000000000000000000000 300",
                                     "20000000000000000000000 1800"));
    // A highest level of 2 gives two rows, where the default of 3 gave four.
    EXPECT_EQ(Rows(4, 2).size(), 2u);
}

TEST_F(LevelUpTablesTest, AMissingTableIsEmpty) { EXPECT_THAT(Rows(5), testing::IsEmpty()); }

TEST_F(LevelUpTablesTest, ThoseOfBuffsAreKeptUntilTheNextStart)
{
    const auto levels = [] { return ShopBuffLevelUpConfigMgr::Instance().LazyLoad(1001).size(); };
    EXPECT_EQ(levels(), 0u);
    tables->texts["ShopBuff1001LevelUpConfig"] = R"([{"id":0,"Level":0}])";
    // The table exists by now, but the empty result of the first load has been kept; only the
    // reset makes the next load look again.
    EXPECT_EQ(levels(), 0u);
    ConfigMgr::Reset();
    EXPECT_EQ(levels(), 1u);
}

}  // namespace
}  // namespace game
