#pragma once

#include <map>
#include <optional>
#include <span>
#include <vector>

#include "core/frame/IControl.h"
#include "engine/base/Type.h"
#include "game/player/saves/PlayerSaveData.h"

namespace core {
class ContentTables;
}

namespace game {

/// By the ids of their table.
enum class DecorationSpecialPropertyType {
    None = 0,
    AddAllMoveSpeed = 1001,
    AddShopManagerMoveSpeed,
    ReduceHotelFacilityPrice,
    ReduceKitchenwarePrice,
    BigGoldTip,
    ReduceShopManagerServiceTime,
    ReduceShopManagerCleaningTime,
    ReduceWaiterServiceTime,
    ReduceWaiterCleaningTime,
    AddDecorationEarns,  ///< counts with the piece's own percentage
    InstantService,
    InstantCleaning,
    AddGoldTipRate,
    PerfectExperience,
    ShopManagerInstant,
    WaiterInstant,
    ExtraCharge
};
std::span<const engine::EnumEntry> EnumNames(DecorationSpecialPropertyType);

/// A special property as windows show it.
struct DecorationAbilityData {
    int qualityID = 0;  ///< from which on a piece has it
    int propertyID = 0;
    bool isUnlock = false;
    int number = 1;        ///< pieces that bring it
    int decorationID = 0;  ///< the last of them
};

/// Special properties of the worn pieces: from the third quality on each has one, and one more with each further
/// quality. Equal ones add up. The shop asks here for factors and chances.
class DecorationSpecialPropertyControl : public core::ControlBase<DecorationSpecialPropertyControl> {
public:
    static void CheckTable(const core::ContentTables& tables);  ///< what the packer refuses

    void OnInit() override { UpdateSpecialProperties(); }
    void UpdateSpecialProperties();  ///< another piece is worn
    static std::vector<DecorationAbilityData> GetDecorationSpecialProperties();
    /// Those of one piece, also the ones that only a better quality has.
    static std::vector<DecorationAbilityData> PropertiesOf(const DecorationData& decoration);
    const std::map<DecorationSpecialPropertyType, int>& Layers() const { return layers; }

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
    std::optional<float> CheckSpecialProperty(DecorationSpecialPropertyType type) const;

private:
    float Percent(DecorationSpecialPropertyType type) const;
    void Tell(DecorationSpecialPropertyType type, float value, const char* unit) const;  ///< in the log, if it is worn

    std::map<DecorationSpecialPropertyType, int> layers;
};

}  // namespace game
