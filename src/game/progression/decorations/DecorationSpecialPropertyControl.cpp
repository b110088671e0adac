/*
 * Counts for each special property how many worn pieces have it unlocked, and turns the counts
 * into effects. Properties in the first table become lasting factors in public fields; those in
 * the second are rolled whenever CheckSpecialProperty is called. Both rest on the same layers, so
 * UpdateSpecialProperties has to run after a change of worn pieces, or the old effects stay. The
 * list for windows is built afresh from the player's pieces and doesn't use the layers.
 */
#include "game/progression/decorations/DecorationSpecialPropertyControl.h"

#include <algorithm>
#include <set>

#include "core/log/CLog.h"
#include "core/utils/RandomHelper.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/LogColors.h"
#include "game/base/tables/Must.h"
#include "game/player/PlayerDataControl.h"

namespace game {
namespace {

using Self = DecorationSpecialPropertyControl;
using Type = DecorationSpecialPropertyType;

/// Raises or lowers a factor by so many percent.
struct Factor {
    Type type;
    // A pointer to the member, so that one loop can write a different field for each row.
    float Self::*factor;
    // 1 raises and -1 lowers; CheckTable sets an upper limit for the rows that lower.
    float direction;
};
constexpr Factor kFactors[] = {
    {Type::AddAllMoveSpeed, &Self::AddAllSpeedUpAddition, 1},
    {Type::AddShopManagerMoveSpeed, &Self::AddShopManagerSpeedUpAddition, 1},
    {Type::AddGoldTipRate, &Self::AddGoldTipRateAddition, 1},
    {Type::ReduceHotelFacilityPrice, &Self::ReduceShopFacilityPriceAddition, -1},
    {Type::ReduceKitchenwarePrice, &Self::ReduceKitchenwarePriceAddition, -1},
    {Type::ReduceShopManagerServiceTime, &Self::ReduceShopManagerServiceTimeAddition, -1},
    {Type::ReduceShopManagerCleaningTime, &Self::ReduceShopManagerCleaningTimeAddition, -1},
    {Type::ReduceWaiterServiceTime, &Self::ReduceWaiterServiceTimeAddition, -1},
    {Type::ReduceWaiterCleaningTime, &Self::ReduceWaiterCleaningTimeAddition, -1},
};

/// Comes up in so many percent of all cases.
struct Chance {
    Type type;
    float SettingConfig::*bonus;
    const char* text;
};
constexpr const char* kAtOnce = "特殊属性:{0} -- 立即完成：{1} -- {2}%";
constexpr Chance kChances[] = {
    {Type::BigGoldTip, &SettingConfig::BigGoldTip, "特殊属性:{0} -- 产生了大额小费：{1} "},
    {Type::PerfectExperience, &SettingConfig::PerfectFoodPrice, "特殊属性:{0} -- 产生了完美体验 , 概率{2}"},
    // It shares the bonus above; the setting "ExtraCharge" has no reader.
    {Type::ExtraCharge, &SettingConfig::PerfectFoodPrice, "特殊属性:{0} -- 产生了额外收费：{1} "},
    {Type::InstantService, &SettingConfig::InstantMakeFoodTime, kAtOnce},
    {Type::InstantCleaning, &SettingConfig::InstantMakeFoodTime, kAtOnce},
    {Type::ShopManagerInstant, &SettingConfig::InstantMakeFoodTime, kAtOnce},
    {Type::WaiterInstant, &SettingConfig::InstantMakeFoodTime, kAtOnce},
};

}  // namespace

std::span<const engine::EnumEntry> EnumNames(DecorationSpecialPropertyType)
{
    // The returned span points into this array, so it has to be static. The numbers must match the
    // enum in the header, which counts up from 1001.
    static constexpr engine::EnumEntry names[] = {{"None", 0},
                                                  {"AddAllMoveSpeed", 1001},
                                                  {"AddShopManagerMoveSpeed", 1002},
                                                  {"ReduceHotelFacilityPrice", 1003},
                                                  {"ReduceKitchenwarePrice", 1004},
                                                  {"BigGoldTip", 1005},
                                                  {"ReduceShopManagerServiceTime", 1006},
                                                  {"ReduceShopManagerCleaningTime", 1007},
                                                  {"ReduceWaiterServiceTime", 1008},
                                                  {"ReduceWaiterCleaningTime", 1009},
                                                  {"AddDecorationEarns", 1010},
                                                  {"InstantService", 1011},
                                                  {"InstantCleaning", 1012},
                                                  {"AddGoldTipRate", 1013},
                                                  {"PerfectExperience", 1014},
                                                  {"ShopManagerInstant", 1015},
                                                  {"WaiterInstant", 1016},
                                                  {"ExtraCharge", 1017}};
    return names;
}

void DecorationSpecialPropertyControl::CheckTable(const core::ContentTables& tables)
{
    // AddDecorationEarns is in neither table above, so it is entered by hand; otherwise its row
    // would be refused below.
    std::set<Type> known{Type::AddDecorationEarns}, reducing;
    for (const Chance& each : kChances) known.insert(each.type);
    for (const Factor& each : kFactors) {
        known.insert(each.type);
        if (each.direction < 0) reducing.insert(each.type);
    }
    // Checks both ways: here that each known type has its row, and in the next loop that each row
    // has a known type.
    for (const Type type : known)
        Must(tables, "DecorationPropertyConfig").HaveRows<DecorationPropertyConfig>(int(type), int(type));
    for (const DecorationPropertyConfig& property : tables.Rows<DecorationPropertyConfig>()) {
        const Must must(tables, property);
        const Type type{property.ID};
        must(property.ID, known.contains(type), "have a factor or a chance in DecorationSpecialPropertyControl.cpp");
        must(property.PropertyDescription).BeText();
        must(property.PropertyValue).BeAbove(0);
        // At 30 percent three layers give 1 - 90 / 100 = 0.1, while a fourth would push the factor
        // below zero.
        if (reducing.contains(type)) must(property.PropertyValue).BeBetween(0, 30);  // three together leave something
    }
}

void DecorationSpecialPropertyControl::UpdateSpecialProperties()
{
    // Counted from nothing, so that a piece taken off leaves no layer behind.
    layers.clear();
    for (const DecorationData& decoration : PlayerDataControl::I().DecorationDatas())
        if (decoration.BeEquiped)
            for (const DecorationAbilityData& ability : PropertiesOf(decoration))
                if (ability.isUnlock) ++layers[static_cast<Type>(ability.propertyID)];
    for (const auto& [type, count] : layers)
        core::CLog::LogByColor(kRed, engine::Format("装备特殊属性：{0} -- MaxLayer:{1}", type, count));
    // Goes over properties that no piece brings, too: their percentage is 0, which sets the field
    // back to 1. With a value of 10 and two layers a raising factor becomes 1.2 and a lowering one
    // 0.8.
    for (const Factor& each : kFactors) {
        this->*each.factor = 1 + each.direction * Percent(each.type) / 100;
        Tell(each.type, this->*each.factor, each.direction > 0 ? "倍" : "");
    }
    for (const Chance& each : kChances) Tell(each.type, Percent(each.type), "%");
}

void DecorationSpecialPropertyControl::Tell(Type type, float value, const char* unit) const
{
    if (layers.contains(type))
        core::CLog::LogByColor(kRed, engine::Format("特殊属性:{0} -- {1}{2}", type, value, unit));
}

// Layers add up rather than multiply: a value of 5 worn three times gives 15. Without a layer or a
// table row it is 0.
float DecorationSpecialPropertyControl::Percent(Type type) const
{
    const auto worn = layers.find(type);
    const DecorationPropertyConfig* row = ConfigMgr::Instance().dicDecorationProperty.Find(static_cast<int>(type));
    return worn == layers.end() || !row ? 0 : row->PropertyValue * static_cast<float>(worn->second);
}

// Each call is a new roll, so ask once for each event and keep the answer. Gives nothing for a
// type without a chance, for one that isn't worn and for a failed roll.
std::optional<float> DecorationSpecialPropertyControl::CheckSpecialProperty(Type type) const
{
    const auto chance = std::find_if(std::begin(kChances), std::end(kChances),
                                     [type](const Chance& each) { return each.type == type; });
    if (chance == std::end(kChances) || !layers.contains(type)) return std::nullopt;
    const float percent = Percent(type);
    // Strictly greater, so that 0 percent can't win: with 15 percent a roll of 14 succeeds and one
    // of 15 fails.
    const bool comesUp = percent > static_cast<float>(core::RandomHelper::Random(0, 100));
    if (comesUp || type != Type::PerfectExperience)
        core::CLog::LogByColor(kRed, engine::Format(chance->text, type, comesUp, percent));
    if (!comesUp) return std::nullopt;
    // The first star binds before .*, so the settings are dereferenced and then the member is
    // picked from them.
    return *ConfigMgr::Instance().settingConfig.*chance->bonus;
}

// The place in the row's list decides which quality unlocks a property: the first needs Rarity,
// and each further one the next quality. A piece one above Rarity has the first two unlocked and
// the rest locked.
std::vector<DecorationAbilityData> DecorationSpecialPropertyControl::PropertiesOf(const DecorationData& decoration)
{
    const DecorationConfig* row = ConfigMgr::Instance().dicDecoration.Find(decoration.ID);
    std::vector<DecorationAbilityData> abilities;
    int quality = static_cast<int>(DecorationQuality::Rarity);
    for (const int property : row ? row->DecrorationPropertiesID : std::vector<int>()) {
        // Has to be compared before quality++ below moves on to the next entry.
        const bool isUnlocked = static_cast<int>(decoration.Quality) >= quality;
        abilities.push_back({quality++, property, isUnlocked, 1, decoration.ID});
    }
    return abilities;
}

std::vector<DecorationAbilityData> DecorationSpecialPropertyControl::GetDecorationSpecialProperties()
{
    std::vector<DecorationAbilityData> abilities;
    for (const DecorationData& decoration : PlayerDataControl::I().DecorationDatas()) {
        if (!decoration.BeEquiped) continue;
        for (DecorationAbilityData& ability : PropertiesOf(decoration)) {
            if (!ability.isUnlock) continue;
            const auto known = std::ranges::find(abilities, ability.propertyID, &DecorationAbilityData::propertyID);
            // Such entries stay apart, one for each piece, even when the property is listed
            // already.
            const bool isOwn = ability.propertyID == static_cast<int>(Type::AddDecorationEarns);  // it names its piece
            if (isOwn || known == abilities.end()) {
                abilities.push_back(ability);
            } else {
                // The new entry starts with 1, takes over the count so far and then replaces the
                // old one in its place. So a third equal piece gives 3, with the quality and
                // decoration of that last piece.
                ability.number += known->number;
                *known = ability;
            }
        }
    }
    return abilities;
}

}  // namespace game
