/*
 * Looks up what belongs to the game's enums and item ids: names for values, icon tags, colours,
 * language keys and rotations. Nothing changes between calls; an input without an entry gives an
 * empty text, a null pointer or no rotation.
 */
#include "game/base/GameDefine.h"

#include <algorithm>

#include "engine/scene/Transform.h"

namespace game {

// The argument only picks the overload; its value isn't used. The numbers jump from 11 to 1000, so
// the list can't be indexed by value.
std::span<const engine::EnumEntry> EnumNames(AnimationType)
{
    static constexpr engine::EnumEntry names[] = {
        {"Idle", 0},    {"Run", 1}, {"Set", 2},       {"Sleep", 3},  {"Lie", 4},     {"Running", 5},
        {"Bathe", 6},   {"KTV", 7}, {"Billiards", 8}, {"Beauty", 9}, {"Eating", 10}, {"SeatWithAction", 11},
        {"Relax", 1000}};
    return names;
}

std::span<const engine::EnumEntry> EnumNames(TableChairDirection)
{
    static constexpr engine::EnumEntry names[] = {{"Up", 0}, {"Left", 1}, {"Right", 2}, {"Down", 3}};
    return names;
}

std::span<const engine::EnumEntry> EnumNames(RoleType)
{
    static constexpr engine::EnumEntry names[] = {
        {"None", 0}, {"Customer", 1}, {"Waiter", 2}, {"ShopManager", 3}, {"BusinessMan", 4}};
    return names;
}

std::string GameDefine::GoldIcon(bool inActivity) { return inActivity ? "<sprite=16>" : "<sprite=0>"; }

std::string GameDefine::GetPropIcon(int id, bool inActivity)
{
    switch (id) {
        case ItemId::Gold:
            return GoldIcon(inActivity);
        case ItemId::Diamond:
            return DiamondIcon;
        case ItemId::NormalKey:
            return NormalKeyIcon;
        case ItemId::VintageKey:
            return VintageKeyIcon;
        case ItemId::LuxuriousKey:
            return LuxuriousKeyIcon;
        default:
            return {};
    }
}

// Null for None and for values outside the enum, so check it before making a string of it.
const char* GameDefine::DecorationQualityColor(DecorationQuality quality)
{
    switch (quality) {
        case DecorationQuality::None:
            return nullptr;
        case DecorationQuality::Normal:
            return GameColors::QualityNormal;
        case DecorationQuality::Rare:
            return GameColors::QualityRare;
        case DecorationQuality::Rarity:
            return GameColors::QualityRarity;
        case DecorationQuality::Legend:
            return GameColors::QualityLegend;
        case DecorationQuality::LegendPlus1:
            return GameColors::QualityLegendPlus1;
        case DecorationQuality::LegendPlus2:
            return GameColors::QualityLegendPlus2;
    }
    return nullptr;
}

std::string GameDefine::RoleLangKey(RoleType role)
{
    if (role == RoleType::Customer) return "Role.Customer";
    return role == RoleType::Waiter ? "Role.Waiter" : "";
}

// Looks through the list of names because the values have a gap: 11 and 1000 pass, 12 doesn't.
bool GameDefine::CheckAnimIndexAvailable(int index)
{
    const auto names = EnumNames(AnimationType{});
    return std::any_of(names.begin(), names.end(), [&](const auto& each) { return each.value == index; });
}

// Only the second angle depends on the direction. For Up and Down it is the opposite of
// RotateByChairDirection: 180 and 0 here, 0 and 180 there.
glm::quat GameDefine::GetLyingDownDirection(TableChairDirection direction)
{
    switch (direction) {
        case TableChairDirection::Up:
            return engine::FromEuler({-90, 180, 0});
        case TableChairDirection::Left:
            return engine::FromEuler({-90, -90, 0});
        case TableChairDirection::Right:
            return engine::FromEuler({-90, 90, 0});
        case TableChairDirection::Down:
            return engine::FromEuler({-90, 0, 0});
    }
    return glm::quat(1, 0, 0, 0);
}

// Takes the number of a TableChairDirection, whose order the array follows: 2 is Right and gives
// 90. Numbers outside 0 to 3 give 0.
float GameDefine::RotateByChairDirection(int direction)
{
    constexpr float kYaw[] = {0, -90, 90, 180};
    return direction >= 0 && direction < 4 ? kYaw[direction] : 0;
}

}  // namespace game
