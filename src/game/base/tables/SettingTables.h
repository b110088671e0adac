#pragma once

#include <string>
#include <vector>

#include "core/data/BaseConfig.h"

namespace game {

// The settings row, and the names of large numbers. Fields are named as in the tables.

struct SettingConfig : core::BaseConfig {
    int reliveCD = 0;
    int skinUIWatchADReward = 0;
    int levelCompleteNumberInsert = 0;
    int levelCompleteNotSaveNumberInsert = 0;
    int EvaluateLevel = 0;
    float AcceptOrderTime = 0;
    int PublicityFoodTime = 0;
    int PublicityColdTime = 0;
    float PublicityFoodRate = 0;
    int MaxOfflineRewardTime = 0;
    float UpgradeConsumptionRatio = 0;
    float PriceRatio = 0;
    float GoldTipEarn = 0;
    std::vector<float> FortuneCat;
    std::vector<float> InitRoleSpeed;
    float EarnsBuffBaseTime = 0;
    float EarnsBuffBaseRate = 0;
    int KitchenStarDiamondNum = 0;
    int PiggyBankSaveDiamondNum = 0;
    int PiggyBankMaxSaveDiamondNum = 0;
    int PiggyBankResetSecond = 0;
    int LuxuriousBoxEpicTimes = 0;
    int NormalBoxOpenTimes = 0;
    int NormalBoxOpenInterval = 0;
    std::vector<std::string> VintageBoxTierAppearChance;
    std::vector<std::string> LuxuriousBoxTierAppearChance;
    int ShopEarn2Second = 0;
    int ShopEarn5Second = 0;
    std::vector<float> IdleToRelaxTime;
    float BigGoldTip = 0;
    float PerfectFoodPrice = 0;
    float ExtraCharge = 0;
    float InstantMakeFoodTime = 0;
    int FortuneCatRewardDiamond = 0;
    int MaxFoodType = 0;
    int MaxFoodNum = 0;
    int ShopUnlockLevel = 0;
    int PiggyBankUnlockLevel = 0;
    int ShopBuffUnlockLevel = 0;
    int PublicityUnlockLevel = 0;
    int DecorationUnlockLevel = 0;
    int ActivityUnlockLevel = 0;
    int InviteUnlockLevel = 0;
    int MapPassUnlockLevel = 0;
    int RemoveADPackEntryUnlockLevel = 0;
    int OfflineRewardSilenceTime = 0;
    float FruitFoodPickTime = 0;
    int InsertInterval = 0;
    int InviteEffectiveTime = 0;
    int InviteColdTime = 0;
    float CustomerSleepTime = 0;

    int UniqueID() const { return reliveCD; }
    static void Describe(engine::TypeBuilder<SettingConfig>& type);
};

struct LargeNumConfig : core::BaseConfig {
    int mag = 0;  ///< digits of a unit step
    std::string magName;

    int UniqueID() const { return mag; }
    static void Describe(engine::TypeBuilder<LargeNumConfig>& type);
};

}  // namespace game
