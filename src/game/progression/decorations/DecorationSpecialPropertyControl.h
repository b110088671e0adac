#pragma once

#include <map>
#include <optional>

#include "core/frame/IControl.h"

namespace game {

/// Properties that come up now and then, by the ids of their table.
enum class DecorationSpecialPropertyType {
    BigGoldTip = 1005,
    InstantService = 1011,
    InstantCleaning = 1012,
    PerfectExperience = 1014,
    ShopManagerInstant = 1015,
    WaiterInstant = 1016,
    ExtraCharge = 1017
};

/// Special properties of worn decorations, as factors and chances that the shop asks for.
class DecorationSpecialPropertyControl : public core::ControlBase<DecorationSpecialPropertyControl> {
public:
    void InitSubModule() {}

    float AddAllSpeedUpAddition = 1;  ///< all staff; the next two come on top
    float AddWaiterSpeedUpAddition = 1;
    float AddShopManagerSpeedUpAddition = 1;
    float ReduceKitchenwarePriceAddition = 1;
    float ReduceShopFacilityPriceAddition = 1;
    float AddGoldTipRateAddition = 1;
    float ReduceShopManagerServiceTimeAddition = 1;
    float ReduceShopManagerCleaningTimeAddition = 1;
    float ReduceWaiterServiceTimeAddition = 1;
    float ReduceWaiterCleaningTimeAddition = 1;

    /// What a property brings this time, if it comes up.
    std::optional<float> CheckSpecialProperty(DecorationSpecialPropertyType type) const
    {
        const auto bonus = bonuses.find(type);
        return bonus == bonuses.end() ? std::nullopt : std::optional(bonus->second);
    }
    std::map<DecorationSpecialPropertyType, float> bonuses;  ///< of what comes up each time
};

}  // namespace game
