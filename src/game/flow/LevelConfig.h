#pragma once

#include "core/data/BaseConfig.h"

namespace game {

/// A shop, or the shop of an activity: those have numbers above 1000. Rates are percentages; 0 changes nothing.
struct LevelConfig : core::BaseConfig {
    int ID = 0;
    int ChapterID = 0;
    std::string ShopName;
    std::string ShopIcon;
    int InitGoldNum = 0;
    int InitCustomerNum = 0;
    int InitWaiterNum = 0;
    int ExpandLevel = 0;  ///< the highest level of its kitchenware
    int NextLevel = 0;
    std::string ExpandPrice;     ///< "item_amount"
    std::string ExpandReward;    ///< the same
    std::string KitchenwareMap;  ///< "kitchenware,place;kitchenware,place"
    std::vector<std::string> KitchenwarePedestal;
    std::vector<std::string> MapPrams;  ///< of each grid: "width_depth_size of a node"
    int ShopFacilityRate = 0;
    int KitchenLevelUpRate = 0;
    int FoodPriceRate = 0;

    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<LevelConfig>& type);
};

}  // namespace game
