/*
 * Holds the constants and enums by which code and content tables agree on ids, kinds and texts.
 * Nothing here keeps state, so no order of calls matters. The numbers also turn up outside the
 * code: the table rules compare level, machine and facility ids with the dividing lines below, and
 * item ids stand inside amounts written as text. Changing a value here therefore means changing
 * the tables as well.
 */
#pragma once

#include <array>
#include <span>
#include <string>
#include <string_view>

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/base/Type.h"
#include "game/base/Contains.h"

namespace game {

// Idle to SeatWithAction count from 0 to 11 by position, so an entry put between them shifts the
// numbers after it. Relax has its own number far beyond them.
enum class AnimationType {
    Idle,
    Run,
    Set,
    Sleep,
    Lie,
    Running,
    Bathe,
    KTV,
    Billiards,
    Beauty,
    Eating,
    SeatWithAction,
    Relax = 1000
};
enum class TableChairDirection { Up, Left, Right, Down };
// The positions matter: the SpeedUp message sends these as plain numbers, with 0 for all staff.
enum class RoleType { None, Customer, Waiter, ShopManager, BusinessMan };
enum class DecorationQuality { None, Normal, Rare, Rarity, Legend, LegendPlus1, LegendPlus2 };
// The argument's type picks the overload. This enum answers with an engine::Numbered instead of a
// list of entries like the three below.
constexpr engine::Numbered EnumNames(DecorationQuality) { return {}; }

std::span<const engine::EnumEntry> EnumNames(AnimationType);
std::span<const engine::EnumEntry> EnumNames(TableChairDirection);
std::span<const engine::EnumEntry> EnumNames(RoleType);

/// Items as reports, prices and rewards name them.
struct ItemId {
    // The level rules spell some of these ids out as text patterns, such as "1001_#" for a price
    // in diamonds, so the patterns have to follow a change here.
    static constexpr int Gold = 1000;
    static constexpr int Diamond = 1001;
    static constexpr int NormalKey = 2001;
    static constexpr int VintageKey = 2002;
    static constexpr int LuxuriousKey = 2003;
};

struct GameColors {
    static constexpr glm::vec4 BtnFontUnActable{1, 0, 0, 1};
    static constexpr glm::vec4 BtnFontActable{1, 1, 1, 1};
    // Colours of qualities are hex texts, while the two above are vectors with channels from 0 to
    // 1.
    static constexpr const char* QualityNormal = "#C8C4C1";
    static constexpr const char* QualityRare = "#94D690";
    static constexpr const char* QualityRarity = "#5DB6E2";
    static constexpr const char* QualityLegend = "#C462E9";
    static constexpr const char* QualityLegendPlus1 = "#FDAE06";
    static constexpr const char* QualityLegendPlus2 = "#ED3458";
};

/// Sizes, limits, text keys and small look-ups that the whole game shares.
struct GameDefine {
    static constexpr float GridSize = 2;
    static constexpr float DesignResolutionWidth = 1080;
    static constexpr float DesignResolutionHeight = 1920;
    // What belongs to an activity has an id above the line.
    static constexpr int ActivityLevelDivideLine = 1000;
    // An id equal to one of these two lines belongs to neither side, and the level rules reject
    // it.
    static constexpr int KitchenActivityIDLine = 100000;
    static constexpr int ShopFacilityActivityIDLine = 1000000;
    // The line itself counts as a shop: 1000 gives false, 1001 gives true.
    static bool IsActivity(int levelId) { return levelId > ActivityLevelDivideLine; }

    static constexpr const char* CommonRewardLangKey = "Common.Rewards";
    static constexpr const char* CommonUnlockLangKey = "Common.Unlock";
    static constexpr const char* ShopNameLangKey = "ShopName";
    static constexpr const char* DiamondNotEnoughKey = "Common.DiamondNotEnough";
    static constexpr const char* NoEarnsKey = "Common.NoEarns";

    /// Windows that a change of level leaves open.
    static constexpr std::array<std::string_view, 9> UIDontClosedWhiteList{
        "HudTipUI",     "CommonTipUI", "GameUI",          "FlyPropUI", "OperationUI", "TransitionChapterUI",
        "TransitionUI", "LoadingUI",   "RemoveISADPackUI"};
    static bool StaysOpen(std::string_view window) { return Contains(UIDontClosedWhiteList, window); }

    // Icons inside texts.
    static std::string GoldIcon(bool inActivity);             ///< each purse has its own
    static std::string GetPropIcon(int id, bool inActivity);  ///< by `ItemId`; empty for others
    static constexpr const char* ColdTimeIcon = "<sprite=1>";
    static constexpr const char* VideoIcon = "<sprite=8>";
    static constexpr const char* GoldIconWithArrow = "<sprite=9>";
    static constexpr const char* DiamondIcon = "<sprite=10>";
    // Icon numbers don't follow the order of the item ids: 2002 is the vintage key with sprite 13,
    // 2003 the luxurious key with sprite 12.
    static constexpr const char* NormalKeyIcon = "<sprite=11>";
    static constexpr const char* LuxuriousKeyIcon = "<sprite=12>";
    static constexpr const char* VintageKeyIcon = "<sprite=13>";
    static constexpr const char* LockIcon = "<sprite=14>";

    static const char* DecorationQualityColor(DecorationQuality quality);  ///< none for `None`
    static std::string RoleLangKey(RoleType role);                         ///< customers and waiters only
    static bool CheckAnimIndexAvailable(int index);
    /// How a cat lies on something that points this way.
    static glm::quat GetLyingDownDirection(TableChairDirection direction);
    static float RotateByChairDirection(int direction);  ///< degrees of yaw
};

}  // namespace game
