#pragma once

#include "core/data/BaseConfig.h"

namespace game {

/// What cooks one kind of food: a counter with its machines and stools.
struct KitchenwareConfig : core::BaseConfig {
    int ID = 0;
    std::vector<int> LevelUpStars;     ///< levels at which it earns a star
    std::vector<int> AddMachineLevel;  ///< levels at which it grows by a machine
    std::string FacilityName;
    std::string IconRes;
    int OrderType = 0;
    float ProductionTime = 0;  ///< seconds for one dish
    int ShopRoleEffectID = 0;
    std::vector<float> SPEffPosOffset;
    int CustomerEffectID = 0;
    std::vector<float> CEffPosOffset;
    int ShopRoleAnimIndex = 0;
    int CustomerAnimIndex = 0;

    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<KitchenwareConfig>& type);
};

/// One level of a kitchenware. Money is written in digits, since it outgrows every number type.
struct KitchenLevelUpConfig : core::BaseConfig {
    int id = 0;
    int Level = 0;
    std::string LevelUpCost;
    std::string LevelUpFoodPrice;

    int UniqueID() const { return id; }
    static void Describe(engine::TypeBuilder<KitchenLevelUpConfig>& type);
};

}  // namespace game
