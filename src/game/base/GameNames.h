#pragma once

#include "core/messages/GlobalEventType.h"

namespace game {

/// The game's messages, beside those of the framework (`core::GlobalEventType`).
struct GlobalEventType {
    static constexpr auto GamePause = core::GlobalEventType::GamePause;
    static constexpr std::string_view Relax_ChangeGameState = "Relax_ChangeGameState";
    static constexpr std::string_view Relax_LevelPass = "Relax_LevelPass";
    static constexpr std::string_view ConfigLoadOver = "ConfigLoadOver";
    static constexpr std::string_view Relax_Skip = "Relax_Skip";
    static constexpr std::string_view Item_RefreshGold = "Item_RefreshGold";
    static constexpr std::string_view Skin_SkinItemRefresh = "Skin_SkinItemRefresh";
    static constexpr std::string_view PreLevelUpKitchen = "PreLevelUpKitchen";
    static constexpr std::string_view ShowTagItem = "ShowTagItem";
    static constexpr std::string_view LevelUpKitchen = "LevelUpKitchen";
    static constexpr std::string_view LevelUpKitchenBreak = "LevelUpKitchenBreak";
    static constexpr std::string_view LevelUpKitchenSuccess = "LevelUpKitchenSuccess";
    static constexpr std::string_view AddNewMachine = "AddNewMachine";
    static constexpr std::string_view KitchenwareAddStar = "KitchenwareAddStar";
    static constexpr std::string_view ShopFacility = "ShopFacility";
    static constexpr std::string_view ShopFacilityCompleted = "ShopFacilityCompleted";
    static constexpr std::string_view RecudeFoodMakingTime = "RecudeFoodMakingTime";
    static constexpr std::string_view SpeedUp = "SpeedUp";
    static constexpr std::string_view RaiseFoodPrice = "RaiseFoodPrice";
    static constexpr std::string_view ShopBuffLevelUp = "ShopBuffLevelUp";
    static constexpr std::string_view ShopFunctionOpenState = "ShopFunctionOpenState";
    static constexpr std::string_view ShopExpandAble = "ShopExpandAble";
    static constexpr std::string_view ShopFacilityAble = "ShopFacilityAble";
    static constexpr std::string_view ShopBuffAble = "ShopBuffAble";
    static constexpr std::string_view SceneLoaded = "SceneLoaded";
    static constexpr std::string_view EarnsBuffLevelUp = "EarnsBuffLevelUp";
    static constexpr std::string_view HideCommonTip = "HideCommonTip";
    static constexpr std::string_view PiggyBankReset = "PiggyBankReset";
    static constexpr std::string_view UnlockEarns2AdditionForever = "UnlockEarns2AdditionForever";
    static constexpr std::string_view StarterPackBePurchased = "StarterPackBePurchased";
    static constexpr std::string_view RemoveAdsPackBePurchased = "RemoveAdsPackBePurchased";
    static constexpr std::string_view RemoveISADPackBePurchased = "RemoveISADPackBePurchased";
    static constexpr std::string_view AddNewDecoration = "AddNewDecoration";
    static constexpr std::string_view DecorationBeReset = "DecorationBeReset";
    static constexpr std::string_view DecorationLevelUp = "DecorationLevelUp";
    static constexpr std::string_view DecorationAdditionUpdate = "DecorationAdditionUpdate";
    static constexpr std::string_view DecorationCompose = "DecorationCompose";
    static constexpr std::string_view DecorationComposeSuccess = "DecorationComposeSuccess";
    static constexpr std::string_view DecorationChangeCompleted = "DecorationChangeCompleted";
    static constexpr std::string_view SpecialPropertyUpdate = "SpecialPropertyUpdate";
    static constexpr std::string_view FoodTip = "FoodTip";
    static constexpr std::string_view ShopBuffVideoAddition = "ShopBuffVideoAddition";
    static constexpr std::string_view ShopBuffVideoTimeAddition = "ShopBuffVideoTimeAddition";
    static constexpr std::string_view UpdateRoleSpeed = "UpdateRoleSpeed";
    static constexpr std::string_view FlyProp = "FlyProp";
    static constexpr std::string_view UpdateGoldItem = "UpdateGoldItem";
    static constexpr std::string_view AddTip = "AddTip";
    static constexpr std::string_view GamePauseTick = "GamePauseTick";
    static constexpr std::string_view ChapterChanged = "ChapterChanged";
    static constexpr std::string_view EnterOrExitActivity = "EnterOrExitActivity";
    static constexpr std::string_view VehicleSpeedAddition = "VehicleSpeedAddition";
    static constexpr std::string_view CliamOfflineReward = "CliamOfflineReward";
    static constexpr std::string_view CheckMapPassAndAllPackEntryTip = "CheckMapPassAndAllPackEntryTip";
    static constexpr std::string_view RefreshLimitedTimePackTime = "RefreshLimitedTimePackTime";
    static constexpr std::string_view InviteCatHelper = "InviteCatHelper";
    static constexpr std::string_view InviteStateChange = "InviteStateChange";
    static constexpr std::string_view InviteCatHelperTip = "InviteCatHelperTip";
    static constexpr std::string_view InviteCatHelperLengThen = "InviteCatHelperLengThen";
    static constexpr std::string_view OrderProcessCompleted = "OrderProcessCompleted";
    static constexpr std::string_view BindTip = "BindFoodOrder";
    static constexpr std::string_view FoodOrderChanged = "FoodOrderChanged";
    static constexpr std::string_view SaveGameData = "SaveGameData";
    static constexpr std::string_view SummerPackEnd = "SummerPackEnd";
    static constexpr std::string_view ExitShop = "ExitShop";
    static constexpr std::string_view HideUIOrderTip = "HideUIOrderTip";
    static constexpr std::string_view BedState = "BedState";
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
