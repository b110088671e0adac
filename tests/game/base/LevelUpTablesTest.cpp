#include "core/data/ConfigRead.h"
#include "game/base/LevelUpTables.h"
#include "game/player/ProgressFixture.h"

namespace game {
namespace {

using testing::ElementsAre;

struct Tables : core::IResCallBackInfo {
    std::shared_ptr<const std::string> GetText(std::string_view name) override
    {
        if (name != "KitchenLevelUp4Config") return nullptr;
        return std::make_shared<std::string>(R"([{"id":0,"Level":0,"LevelUpCost":"7","LevelUpFoodPrice":"1"},
            {"id":1,"Level":1,"LevelUpCost":"1000000000000000000000","LevelUpFoodPrice":"100"}])");
    }
};

class LevelUpTablesTest : public ProgressFixture {
protected:
    LevelUpTablesTest()
    {
        core::ConfigRead::configRes = std::make_shared<Tables>();
        SettingConfig settings;
        settings.UpgradeConsumptionRatio = 2;
        settings.PriceRatio = 3;
        KitchenwareConfig machine;
        machine.ID = 101;
        machine.LevelUpStars = {1, 1, 2, 3};
        ConfigMgr::Instance().settingConfig = settings;
        ConfigMgr::Instance().dicKitchenware.Add(101, machine);
    }
    ~LevelUpTablesTest() override { core::ConfigRead::configRes.reset(); }

    /// "cost price" of each level.
    static std::vector<std::string> Rows(int table, int highestLevel = 3)
    {
        const LevelConfig& shop = *ConfigMgr::Instance().dicLevel.Find(1);
        std::vector<std::string> rows;
        for (const auto& row : KitchenLevelUpConfigMgr::Instance().LazyLoad(table, 101, shop, highestLevel))
            rows.push_back(row.LevelUpCost + " " + row.LevelUpFoodPrice);
        return rows;
    }
};

TEST_F(LevelUpTablesTest, AreScaledByTheShopAndGoOnToItsHighestLevel)
{
    EXPECT_THAT(Rows(4), ElementsAre("7 1", "1000000000000000000000 100", "2000000000000000000000 300",
                                     "4000000000000000000000 1800"));
    ConfigMgr::Instance().dicLevel.Find(1)->KitchenLevelUpRate = 500;
    EXPECT_THAT(Rows(4), ElementsAre("35 1", "5000000000000000000000 100", "10000000000000000000000 300",
                                     "20000000000000000000000 1800"));
    EXPECT_EQ(Rows(4, 2).size(), 2u);
}

TEST_F(LevelUpTablesTest, AMissingTableIsEmpty) { EXPECT_THAT(Rows(5), testing::IsEmpty()); }

}  // namespace
}  // namespace game
