/*
 * Describes the settings row and the rows that name large numbers to the engine's type builder,
 * pairing each member with its text name. Nothing is computed or checked here: the limits on these
 * values are in CheckSettings and CheckLargeNumbers. A new setting needs a member in the header
 * and a Field call here, and a rule there if its range matters.
 */
#include "game/base/tables/SettingTables.h"

namespace game {

void SettingConfig::Describe(engine::TypeBuilder<SettingConfig>& type)
{
    type.Name("Game.SettingConfig").Base<core::BaseConfig>();
    // reliveCD is also what UniqueID returns, so changing its value changes the key of the row.
    type.Field<&SettingConfig::reliveCD>("reliveCD").Field<&SettingConfig::skinUIWatchADReward>("skinUIWatchADReward");
    type.Field<&SettingConfig::levelCompleteNumberInsert>("levelCompleteNumberInsert");
    type.Field<&SettingConfig::levelCompleteNotSaveNumberInsert>("levelCompleteNotSaveNumberInsert");
    type.Field<&SettingConfig::EvaluateLevel>("EvaluateLevel");
    type.Field<&SettingConfig::AcceptOrderTime>("AcceptOrderTime");
    type.Field<&SettingConfig::PublicityFoodTime>("PublicityFoodTime");
    type.Field<&SettingConfig::PublicityColdTime>("PublicityColdTime");
    type.Field<&SettingConfig::PublicityFoodRate>("PublicityFoodRate");
    type.Field<&SettingConfig::MaxOfflineRewardTime>("MaxOfflineRewardTime");
    // This ratio and PriceRatio carry a machine's cost and dish price on past the end of its
    // table. Both default to 0 in the header, which the rules reject, as they must be above 1.
    type.Field<&SettingConfig::UpgradeConsumptionRatio>("UpgradeConsumptionRatio");
    type.Field<&SettingConfig::PriceRatio>("PriceRatio").Field<&SettingConfig::GoldTipEarn>("GoldTipEarn");
    // Entries of both lists have a meaning by position, so their order matters as much as their
    // number. CheckSettings wants three for the cat and four for the speeds.
    type.Field<&SettingConfig::FortuneCat>("FortuneCat").Field<&SettingConfig::InitRoleSpeed>("InitRoleSpeed");
    type.Field<&SettingConfig::EarnsBuffBaseTime>("EarnsBuffBaseTime");
    // Stored as a float, yet CheckSettings accepts only whole factors such as 2.
    type.Field<&SettingConfig::EarnsBuffBaseRate>("EarnsBuffBaseRate");
    type.Field<&SettingConfig::KitchenStarDiamondNum>("KitchenStarDiamondNum");
    // Bound to the next field and to the shop at PiggyBankUnlockLevel: this amount times that
    // shop's facilities must reach the maximum. Changing one of them may call for changing
    // another.
    type.Field<&SettingConfig::PiggyBankSaveDiamondNum>("PiggyBankSaveDiamondNum");
    type.Field<&SettingConfig::PiggyBankMaxSaveDiamondNum>("PiggyBankMaxSaveDiamondNum");
    type.Field<&SettingConfig::PiggyBankResetSecond>("PiggyBankResetSecond");
    type.Field<&SettingConfig::LuxuriousBoxEpicTimes>("LuxuriousBoxEpicTimes");
    type.Field<&SettingConfig::NormalBoxOpenTimes>("NormalBoxOpenTimes");
    type.Field<&SettingConfig::NormalBoxOpenInterval>("NormalBoxOpenInterval");
    // Entries stay texts such as "3_0.1" in the row. CheckChances splits them and wants the
    // chances of each box to add up to 1.
    type.Field<&SettingConfig::VintageBoxTierAppearChance>("VintageBoxTierAppearChance");
    type.Field<&SettingConfig::LuxuriousBoxTierAppearChance>("LuxuriousBoxTierAppearChance");
    type.Field<&SettingConfig::ShopEarn2Second>("ShopEarn2Second");
    type.Field<&SettingConfig::ShopEarn5Second>("ShopEarn5Second");
    type.Field<&SettingConfig::IdleToRelaxTime>("IdleToRelaxTime").Field<&SettingConfig::BigGoldTip>("BigGoldTip");
    type.Field<&SettingConfig::PerfectFoodPrice>("PerfectFoodPrice").Field<&SettingConfig::ExtraCharge>("ExtraCharge");
    type.Field<&SettingConfig::InstantMakeFoodTime>("InstantMakeFoodTime");
    type.Field<&SettingConfig::FortuneCatRewardDiamond>("FortuneCatRewardDiamond");
    type.Field<&SettingConfig::MaxFoodType>("MaxFoodType").Field<&SettingConfig::MaxFoodNum>("MaxFoodNum");
    // The nine unlock levels from here on are also listed by hand in CheckSettings, which limits
    // them to the first three shops.
    type.Field<&SettingConfig::ShopUnlockLevel>("ShopUnlockLevel");
    type.Field<&SettingConfig::PiggyBankUnlockLevel>("PiggyBankUnlockLevel");
    type.Field<&SettingConfig::ShopBuffUnlockLevel>("ShopBuffUnlockLevel");
    type.Field<&SettingConfig::PublicityUnlockLevel>("PublicityUnlockLevel");
    type.Field<&SettingConfig::DecorationUnlockLevel>("DecorationUnlockLevel");
    type.Field<&SettingConfig::ActivityUnlockLevel>("ActivityUnlockLevel");
    type.Field<&SettingConfig::InviteUnlockLevel>("InviteUnlockLevel");
    type.Field<&SettingConfig::MapPassUnlockLevel>("MapPassUnlockLevel");
    type.Field<&SettingConfig::RemoveADPackEntryUnlockLevel>("RemoveADPackEntryUnlockLevel");
    // Works with MaxOfflineRewardTime: this one decides from which time away a window is shown,
    // the other caps the time that is paid.
    type.Field<&SettingConfig::OfflineRewardSilenceTime>("OfflineRewardSilenceTime");
    type.Field<&SettingConfig::FruitFoodPickTime>("FruitFoodPickTime");
    type.Field<&SettingConfig::InsertInterval>("InsertInterval");
    type.Field<&SettingConfig::InviteEffectiveTime>("InviteEffectiveTime");
    type.Field<&SettingConfig::InviteColdTime>("InviteColdTime");
    // Times are in seconds throughout, but some members are int and others float, like this one. A
    // fraction such as 2.5 needs a float member.
    type.Field<&SettingConfig::CustomerSleepTime>("CustomerSleepTime");
}

void LargeNumConfig::Describe(engine::TypeBuilder<LargeNumConfig>& type)
{
    type.Name("Game.LargeNumConfig").Base<core::BaseConfig>();
    // mag is the key as well as the digit count, so two names can't share a step without sharing a
    // key. CheckLargeNumbers expects 3, 6, 9 and so on in row order.
    type.Field<&LargeNumConfig::mag>("mag").Field<&LargeNumConfig::magName>("magName");
}

}  // namespace game
