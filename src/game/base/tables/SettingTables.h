#pragma once

#include <string>
#include <vector>

#include "core/data/BaseConfig.h"

namespace game {

// The settings row, and the names of large numbers. Fields are named as in the tables.

/// Times are in seconds, shops are told by their level, and a factor of 1 changes nothing.
struct SettingConfig : core::BaseConfig {
    int reliveCD = 0;                          ///< the row's key
    int skinUIWatchADReward = 0;               ///< read by nobody
    int levelCompleteNumberInsert = 0;         ///< read by nobody
    int levelCompleteNotSaveNumberInsert = 0;  ///< read by nobody
    int EvaluateLevel = 0;                     ///< the shop on whose opening the player is asked to rate the game
    float AcceptOrderTime = 0;                 ///< how long a guest takes to order
    int PublicityFoodTime = 0;                 ///< how long a dish is promoted
    int PublicityColdTime = 0;                 ///< the rest after it
    float PublicityFoodRate = 0;               ///< how many times as often it is ordered meanwhile
    int MaxOfflineRewardTime = 0;              ///< more time away isn't paid
    float UpgradeConsumptionRatio = 0;         ///< from level to level beyond the end of a machine's table: the cost
    float PriceRatio = 0;                      ///< and the price of its dish
    float GoldTipEarn = 0;                     ///< a coin left on the floor, in prices of the dish
    std::vector<float> FortuneCat;       ///< wait for the next visit, its length; its gold, in dishes of each machine
    std::vector<float> InitRoleSpeed;    ///< metres a second, in the order of `RoleType`, without its "None"
    float EarnsBuffBaseTime = 0;         ///< how long a video raises the earnings
    float EarnsBuffBaseRate = 0;         ///< and by which factor
    int KitchenStarDiamondNum = 0;       ///< diamonds for a machine's new star
    int PiggyBankSaveDiamondNum = 0;     ///< diamonds that a facility puts into the piggy bank
    int PiggyBankMaxSaveDiamondNum = 0;  ///< diamonds that it holds
    int PiggyBankResetSecond = 0;        ///< how long a full one waits to be bought
    int LuxuriousBoxEpicTimes = 0;       ///< of so many luxurious boxes one has a legend
    int NormalBoxOpenTimes = 0;          ///< free boxes a day
    int NormalBoxOpenInterval = 0;       ///< from one of them to the next
    std::vector<std::string> VintageBoxTierAppearChance;    ///< "3_0.1": a tenth has quality 3
    std::vector<std::string> LuxuriousBoxTierAppearChance;  ///< the same
    int ShopEarn2Second = 0;                                ///< how long the store's double earnings last
    int ShopEarn5Second = 0;                                ///< and the fivefold ones
    std::vector<float> IdleToRelaxTime;  ///< the least and the longest pause between the moves of a cat on a stage
    float BigGoldTip = 0;                ///< factor of a big coin, which some decorations bring
    float PerfectFoodPrice = 0;          ///< factor of what a guest pays whom they delight or charge extra
    float ExtraCharge = 0;               ///< read by nobody
    float InstantMakeFoodTime = 0;       ///< a step of work that they make instant
    int FortuneCatRewardDiamond = 0;     ///< diamonds that the fortune cat may bring in place of gold
    int MaxFoodType = 0;                 ///< read by nobody
    int MaxFoodNum = 0;                  ///< read by nobody
    int ShopUnlockLevel = 0;             ///< from which shop on there is the store, and so on
    int PiggyBankUnlockLevel = 0;
    int ShopBuffUnlockLevel = 0;
    int PublicityUnlockLevel = 0;
    int DecorationUnlockLevel = 0;
    int ActivityUnlockLevel = 0;
    int InviteUnlockLevel = 0;
    int MapPassUnlockLevel = 0;
    int RemoveADPackEntryUnlockLevel = 0;
    int OfflineRewardSilenceTime = 0;  ///< a shorter time away is paid without a window
    float FruitFoodPickTime = 0;       ///< how long a picked fruit takes to grow again
    int InsertInterval = 0;            ///< read by nobody
    int InviteEffectiveTime = 0;       ///< how long an invited friend stays
    int InviteColdTime = 0;            ///< the rest after it
    float CustomerSleepTime = 0;       ///< how long a guest lies in bed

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
