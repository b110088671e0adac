#pragma once

#include <string>
#include <utility>
#include <vector>

#include "core/data/BaseConfig.h"

namespace game {

// Levels, what stands in them and who works there. Fields are named as in the tables.

struct LevelConfig : core::BaseConfig {
    int ID = 0;
    int ChapterID = 0;  ///< chapter of the level
    std::string ShopName;
    std::string ShopIcon;
    int InitGoldNum = 0;      ///< gold at the start of the level
    int InitCustomerNum = 0;  ///< customers created at the start
    int InitWaiterNum = 0;    ///< waiters created at the start
    int ExpandLevel = 0;      ///< kitchenware level cap of the level
    int NextLevel = 0;
    std::string ExpandPrice;
    std::string ExpandReward;    ///< expansion reward, parts joined by "_"
    std::string KitchenwareMap;  ///< kitchenware layout: groups joined by ";", values in a group joined by ","
    std::vector<std::string> KitchenwarePedestal;  ///< kitchenware pedestals of the level
    std::vector<std::string> MapPrams;             ///< map parameters of the level
    int ShopFacilityRate = 0;                      ///< facility cost rate of the level
    int KitchenLevelUpRate = 0;                    ///< rate applied to kitchenware level-up costs of the level
    int FoodPriceRate = 0;                         ///< rate applied to food prices of the level

    /// The machines of `KitchenwareMap`, each with the number of its level table. Of two for one machine the first
    /// counts.
    std::vector<std::pair<int, int>> Machines() const;
    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<LevelConfig>& type);
};

struct LevelResponsibilityConfig : core::BaseConfig {
    int id = 0;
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
    int OrderType = 0;                  ///< food (order) type made
    float ProductionTime = 0;           ///< seconds to make one food
    int ShopRoleEffectID = 0;           ///< effect id on the staff
    std::vector<float> SPEffPosOffset;  ///< offset of the staff effect
    int CustomerEffectID = 0;           ///< effect id on the customer
    std::vector<float> CEffPosOffset;   ///< offset of the customer effect
    int ShopRoleAnimIndex = 0;          ///< staff animation
    int CustomerAnimIndex = 0;          ///< customer animation

    int StarsAt(int level) const;  ///< how many a machine of this level has
    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<KitchenwareConfig>& type);
};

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
    std::string LevelUpCondition;  ///< kind and parameters
    std::string LevelUpCost;
    std::string LevelUpDes;
    std::string SpriteResPath;

    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<ShopFacilityConfig>& type);
};

struct CatConfig : core::BaseConfig {
    int ID = 0;
    std::vector<int> ChapterIDs;  ///< chapters in which the cat is seen
    std::string CarModel;         ///< its model, below "Prefabs/"
    int Type = 0;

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
