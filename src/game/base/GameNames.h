#pragma once

#include <glm/vec3.hpp>

#include "core/messages/GlobalEventType.h"

namespace game {

struct FlyPropData;
struct ShopFacilityConfig;

/// The game's messages, beside those of the framework (`core::GlobalEventType`). Those that carry a type of an upper
/// layer stand beside it: `InviteStateChange`, `ShopFunctionOpenState`, and in the shop `PreLevelUpKitchen`,
/// `LevelUpKitchenSuccess`, `BedState`, `BindTip`, `InviteCatHelperTip` and `ExitShop`.
struct GlobalEventType {
    // --- the game and its shops
    static constexpr auto GamePause = core::GlobalEventType::GamePause;
    static constexpr core::Message<int> GamePauseTick{"GamePauseTick"};  ///< it goes on after so many seconds
    static constexpr core::Message<> ConfigLoadOver{"ConfigLoadOver"};
    static constexpr core::Message<> Relax_LevelPass{"Relax_LevelPass"};             ///< the shop is being left
    static constexpr core::Message<int, int> ChapterChanged{"ChapterChanged"};       ///< the last one; the new one
    static constexpr core::Message<int> EnterOrExitActivity{"EnterOrExitActivity"};  ///< the shop to go to
    static constexpr core::Message<> SceneLoaded{"SceneLoaded"};
    static constexpr core::Message<> SaveGameData{"SaveGameData"};
    static constexpr core::Message<> CliamOfflineReward{"CliamOfflineReward"};

    // --- machines, by their ids
    static constexpr core::Message<int> LevelUpKitchen{"LevelUpKitchen"};  ///< asks for it
    static constexpr core::Message<int> LevelUpKitchenBreak{"LevelUpKitchenBreak"};
    static constexpr core::Message<> AddNewMachine{"AddNewMachine"};
    static constexpr core::Message<> KitchenwareAddStar{"KitchenwareAddStar"};
    static constexpr core::Message<int> RecudeFoodMakingTime{"RecudeFoodMakingTime"};
    static constexpr core::Message<int, int> RaiseFoodPrice{"RaiseFoodPrice"};  ///< the machine; the factor
    static constexpr core::Message<int> RaiseAllFoodPrices{"RaiseFoodPrice"};   ///< the factor
    static constexpr core::Message<> ShowTagItem{"ShowTagItem"};

    // --- what improves a shop
    static constexpr core::Message<ShopFacilityConfig> ShopFacility{"ShopFacility"};  ///< asks for it
    static constexpr core::Message<> ShopFacilityCompleted{"ShopFacilityCompleted"};
    static constexpr core::Message<bool> ShopFacilityAble{"ShopFacilityAble"};
    static constexpr core::Message<bool> ShopExpandAble{"ShopExpandAble"};
    static constexpr core::Message<bool> ShopBuffAble{"ShopBuffAble"};
    static constexpr core::Message<int, int> ShopBuffLevelUp{"ShopBuffLevelUp"};  ///< asks for it: the buff; diamonds
    static constexpr core::Message<> EarnsBuffLevelUp{"EarnsBuffLevelUp"};
    static constexpr core::Message<> ShopBuffVideoAddition{"ShopBuffVideoAddition"};
    static constexpr core::Message<> ShopBuffVideoTimeAddition{"ShopBuffVideoTimeAddition"};

    // --- guests, staff and their orders
    static constexpr core::Message<int, float> SpeedUp{"SpeedUp"};  ///< the `RoleType`, 0 for all staff; by how much
    static constexpr core::Message<> UpdateRoleSpeed{"UpdateRoleSpeed"};
    static constexpr core::Message<float> VehicleSpeedAddition{"VehicleSpeedAddition"};
    static constexpr core::Message<int, int> OrderProcessCompleted{"OrderProcessCompleted"};  ///< process; order
    static constexpr core::Message<int, int> HideUIOrderTip{"HideUIOrderTip"};                ///< process; order
    static constexpr core::Message<int> InviteCatHelper{
        "InviteCatHelper"};  ///< asks for it: the number of the candidate
    static constexpr core::Message<> InviteCatHelperLengThen{"InviteCatHelperLengThen"};

    // --- decorations
    static constexpr core::Message<> AddNewDecoration{"AddNewDecoration"};
    static constexpr core::Message<> DecorationBeReset{"DecorationBeReset"};
    static constexpr core::Message<> DecorationAdditionUpdate{"DecorationAdditionUpdate"};
    static constexpr core::Message<> DecorationCompose{"DecorationCompose"};
    static constexpr core::Message<> DecorationComposeSuccess{"DecorationComposeSuccess"};

    // --- the store
    static constexpr core::Message<> PiggyBankReset{"PiggyBankReset"};
    static constexpr core::Message<> UnlockEarns2AdditionForever{"UnlockEarns2AdditionForever"};
    static constexpr core::Message<> StarterPackBePurchased{"StarterPackBePurchased"};
    static constexpr core::Message<> RemoveAdsPackBePurchased{"RemoveAdsPackBePurchased"};
    static constexpr core::Message<> RemoveISADPackBePurchased{"RemoveISADPackBePurchased"};
    static constexpr core::Message<> CheckMapPassAndAllPackEntryTip{"CheckMapPassAndAllPackEntryTip"};
    static constexpr core::Message<> RefreshLimitedTimePackTime{"RefreshLimitedTimePackTime"};
    static constexpr core::Message<> SummerPackEnd{"SummerPackEnd"};

    // --- what is shown
    static constexpr core::Message<FlyPropData> FlyProp{"FlyProp"};
    static constexpr core::Message<std::string> AddTip{"AddTip"};  ///< its text
    static constexpr core::Message<> HideCommonTip{"HideCommonTip"};
    static constexpr core::Message<int, glm::vec3> FoodTip{"FoodTip"};  ///< what is praised; where

    // --- names that records and other games know; nothing here sends them
    static constexpr std::string_view Relax_ChangeGameState = "Relax_ChangeGameState";
    static constexpr std::string_view Relax_Skip = "Relax_Skip";
    static constexpr std::string_view Item_RefreshGold = "Item_RefreshGold";
    static constexpr std::string_view Skin_SkinItemRefresh = "Skin_SkinItemRefresh";
    static constexpr std::string_view DecorationLevelUp = "DecorationLevelUp";
    static constexpr std::string_view DecorationChangeCompleted = "DecorationChangeCompleted";
    static constexpr std::string_view SpecialPropertyUpdate = "SpecialPropertyUpdate";
    static constexpr std::string_view UpdateGoldItem = "UpdateGoldItem";
    static constexpr std::string_view FoodOrderChanged = "FoodOrderChanged";
};

/// The tags by which the map's objects are found.
struct GameTags {
    static constexpr std::string_view StartPos = "StartPos";
    static constexpr std::string_view EndPos = "EndPos";
    static constexpr std::string_view FoodCounter = "FoodCounter";
    static constexpr std::string_view WaiterArea = "WaiterArea";
    static constexpr std::string_view ChefArea = "ChefArea";
    static constexpr std::string_view FortuneCatArea = "FortuneCatArea";
    static constexpr std::string_view BusyChefArea = "BusyChefArea";
    static constexpr std::string_view CatHelperArea = "CatHelperArea";
    static constexpr std::string_view Kitchenware = "Kitchenware";
    static constexpr std::string_view SceneBox = "SceneBox";
    static constexpr std::string_view Table = "Table";
    static constexpr std::string_view Counter = "Counter";
    static constexpr std::string_view MapCenter = "MapCenter";
    static constexpr std::string_view CameraInitPos = "CameraInitPos";
    static constexpr std::string_view SceneUpSide = "SceneUpSide";
    static constexpr std::string_view SceneDownSide = "SceneDownSide";
    static constexpr std::string_view ChefSpawnPos = "ChefSpawnPos";
    static constexpr std::string_view WaiterSpawnPos = "WaiterSpawnPos";
    static constexpr std::string_view FortuneCat = "FortuneCat";
    static constexpr std::string_view GoldTip = "GoldTip";
    static constexpr std::string_view CatHelper = "CatHelper";
    static constexpr std::string_view CarPath = "CarPath";
    static constexpr std::string_view CarOrderRequestPos = "CarOrderRequestPos";
    static constexpr std::string_view CarOrderReceivePos = "CarOrderReceivePos";
    static constexpr std::string_view Vehicle = "Vehicle";
    static constexpr std::string_view TransPort = "TransPort";
    static constexpr std::string_view NPCElements = "NPCElements";
    static constexpr std::string_view DiningTable = "DiningTable";
    static constexpr std::string_view RestTable = "RestTable";
};

struct GameLayers {
    static constexpr std::string_view SceneObject = "SceneObject";
};

struct GameResPath {
    static constexpr std::string_view SceneBoxResPath = "Prefabs/Kitchenware/SceneBox";
};

}  // namespace game
