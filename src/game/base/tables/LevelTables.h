#pragma once

#include <string>
#include <utility>
#include <vector>

#include "core/data/BaseConfig.h"

namespace game {

// Levels, what stands in them and who works there. Fields are named as in the tables.

struct LevelConfig : core::BaseConfig {
    int ID = 0;
    int ChapterID = 0;
    std::string ShopName;
    std::string ShopIcon;
    int InitGoldNum = 0;
    int InitCustomerNum = 0;
    int InitWaiterNum = 0;
    int ExpandLevel = 0;  ///< the highest level of its machines
    int NextLevel = 0;
    std::string ExpandPrice;     ///< "1001_gold", which has to be there and isn't taken
    std::string ExpandReward;    ///< "key_count"
    std::string KitchenwareMap;  ///< "machine,table;…": see `Machines`
    std::vector<std::string> KitchenwarePedestal;
    std::vector<std::string> MapPrams;  ///< "width_depth_nodeSize" of each grid that one walks on
    // Percent of what the tables say; 0 leaves it as it is.
    int ShopFacilityRate = 0;
    int KitchenLevelUpRate = 0;
    int FoodPriceRate = 0;

    /// The machines of `KitchenwareMap`, each with the number of its level table. Of two for one machine the first
    /// counts.
    std::vector<std::pair<int, int>> Machines() const;
    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<LevelConfig>& type);
};

struct LevelResponsibilityConfig : core::BaseConfig {
    int id = 0;
    // Duties by their numbers, in the order in which they are looked at: "3", or for some tables "1#1&3_5".
    std::vector<std::string> ShopManagerResp;
    std::vector<std::string> WaiterResp;
    std::vector<std::string> CustomerResp;

    int UniqueID() const { return id; }
    static void Describe(engine::TypeBuilder<LevelResponsibilityConfig>& type);
};

struct ChapterConfig : core::BaseConfig {
    int ID = 0;
    std::string IconResPath;
    std::string ChapterName;

    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<ChapterConfig>& type);
};

struct KitchenwareConfig : core::BaseConfig {
    int ID = 0;
    std::vector<int> LevelUpStars;     ///< kitchenware levels that mark its star steps
    std::vector<int> AddMachineLevel;  ///< kitchenware levels that add a machine
    std::string FacilityName;          ///< name text key
    std::string IconRes;
    int OrderType = 0;                  ///< 1: served, 2: a bed, 3: guests help themselves
    float ProductionTime = 0;           ///< seconds to make one food
    int ShopRoleEffectID = 0;           ///< on the staff; 0: none
    std::vector<float> SPEffPosOffset;  ///< offset of the staff effect
    int CustomerEffectID = 0;           ///< on the guest
    std::vector<float> CEffPosOffset;   ///< offset of the customer effect
    int ShopRoleAnimIndex = 0;          ///< staff animation
    int CustomerAnimIndex = 0;          ///< customer animation

    int StarsAt(int level) const;  ///< how many a machine of this level has
    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<KitchenwareConfig>& type);
};

/// Level tables are balanced anew in editions: 104 and 204 came after 4, which machines keep that were begun with it.
constexpr int FirstEdition(int levelTable) { return levelTable % 100; }

struct KitchenLevelUpConfig : core::BaseConfig {
    static constexpr const char* kTables = "KitchenLevelUp{0}Config";  ///< by the numbers in `KitchenwareMap`
    int id = 0;
    int Level = 0;
    std::string LevelUpCost;
    std::string LevelUpFoodPrice;

    int UniqueID() const { return id; }
    static void Describe(engine::TypeBuilder<KitchenLevelUpConfig>& type);
};

struct ShopFacilityConfig : core::BaseConfig {
    int ID = 0;
    int LevelID = 0;
    std::string LevelUpCondition;  ///< "kind_parameters": see `BaseShopFacility`
    std::string LevelUpCost;
    std::string LevelUpDes;
    std::string SpriteResPath;

    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<ShopFacilityConfig>& type);
};

struct CatConfig : core::BaseConfig {
    int ID = 0;
    std::vector<int> ChapterIDs;  ///< in which it is seen; none: in all
    std::string CarModel;         ///< its model, below "Prefabs/"
    int Type = 0;                 ///< its `RoleType`

    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<CatConfig>& type);
};

struct CatNameConfig : core::BaseConfig {
    int ID = 0;
    std::string Name;

    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<CatNameConfig>& type);
};

struct CarConfig : core::BaseConfig {
    int ID = 0;
    std::string ModelResPath;

    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<CarConfig>& type);
};

}  // namespace game
