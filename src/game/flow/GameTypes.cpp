/*
 * Gathers the game's types into the registries that need them. AddGameContent serves the content
 * side, filling the caller's ContentTypes with asset kinds, components and template rules, and the
 * shared table registry with tables and their checks. RegisterGameTypes serves the running
 * program, making windows, save models and the progress port known. Both draw on the one list in
 * Windows(), so a window is checked and can be registered from the same entry.
 */
#include "game/flow/GameTypes.h"

#include "core/data/ContentTables.h"
#include "core/frame/GameFrameworkLoad.h"
#include "core/frame/GameStartEntry.h"
#include "core/saves/DataManagerPool.h"
#include "game/base/DonotDestory.h"
#include "game/base/InheriParentMovement.h"
#include "game/base/tables/GameTables.h"
#include "game/flow/MapRules.h"
#include "game/flow/MineGameMain.h"
#include "game/player/saves/SaveManagers.h"
#include "game/player/saves/ShopProgress.h"
#include "game/progression/decorations/CatLook.h"
#include "game/progression/decorations/DecorationChange.h"
#include "game/progression/decorations/DecorationSpecialPropertyControl.h"
#include "game/shop/coins/GoldTip.h"
#include "game/shop/facilities/ShopFacilityControl.h"
#include "game/shop/floor/Bed.h"
#include "game/shop/floor/CookingEvents.h"
#include "game/shop/floor/Table.h"
#include "game/shop/machines/FruitFoodGrow.h"
#include "game/shop/machines/Kitchenware.h"
#include "game/shop/machines/MoonDoor.h"
#include "game/shop/map/CameraAdjust.h"
#include "game/shop/map/ElementManager.h"
#include "game/shop/roles/AICustom.h"
#include "game/shop/roles/AnimationPlayable.h"
#include "game/shop/roles/HelperLook.h"
#include "game/shop/tips/HudTipUI.h"
#include "game/windows/activities/ActivityEventUI.h"
#include "game/windows/activities/ActivityTaskUI.h"
#include "game/windows/boot/AntiAddiction.h"
#include "game/windows/boot/LoadingUI.h"
#include "game/windows/boot/TransitionChapterUI.h"
#include "game/windows/boot/TransitionUI.h"
#include "game/windows/boot/UnderAgeLimitLevel.h"
#include "game/windows/decorations/DecorationComposeUI.h"
#include "game/windows/decorations/DecorationDetailUI.h"
#include "game/windows/decorations/DecorationEarnDetailUI.h"
#include "game/windows/decorations/DecorationResetUI.h"
#include "game/windows/decorations/DecorationUI.h"
#include "game/windows/decorations/SkinUI.h"
#include "game/windows/gm/GMUI.h"
#include "game/windows/guides/GuideUI.h"
#include "game/windows/helpers/InviteItems.h"
#include "game/windows/helpers/InviteUI.h"
#include "game/windows/hud/CommonTipUI.h"
#include "game/windows/hud/FlyPropUI.h"
#include "game/windows/hud/GameUI.h"
#include "game/windows/hud/OperationUI.h"
#include "game/windows/hud/SettingUI.h"
#include "game/windows/shop/FortuneCatUI.h"
#include "game/windows/shop/OfflineRewardUI.h"
#include "game/windows/shop/PublicityUI.h"
#include "game/windows/shop/ShopBuffUI.h"
#include "game/windows/shop/ShopExpandUI.h"
#include "game/windows/shop/ShopFacilityUI.h"
#include "game/windows/shop/ShopMapUI.h"
#include "game/windows/store/BoxDetailUI.h"
#include "game/windows/store/MapPassPopUI.h"
#include "game/windows/store/MapPassUI.h"
#include "game/windows/store/OpenBoxUI.h"
#include "game/windows/store/PackSwiperItem.h"
#include "game/windows/store/PackUI.h"
#include "game/windows/store/PropItem.h"
#include "game/windows/store/ShopUI.h"
#include "game/windows/widgets/CustomButtonAnimation.h"
#include "game/windows/widgets/ScreenAdjust.h"
#include "game/world/islands/Island.h"
#include "game/world/islands/Mount.h"
#include "game/world/vehicles/Station.h"
#include "ui/view/OutletRule.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

// The single list of window classes. A new window has to be added here, or it gets neither the
// outlet rules nor the registration that are derived from this table.
const engine::TypeTable& Windows()
{
    // The lambda runs once, on the first call, and later calls return the same table. Being a
    // local static, it is ready whenever it is first asked for, whatever the order in which other
    // files set up their globals.
    static const engine::TypeTable windows = [] {
        engine::TypeTable table;
        table.Add<LoadingUI, TransitionUI, TransitionChapterUI, GameUI, CommonTipUI, FlyPropUI, HudTipUI, OperationUI,
                  ShopBuffUI, DecorationUI, DecorationDetailUI, DecorationWithoutPropertyDetailUI,
                  DecorationEarnDetailUI, DecorationResetUI, DecorationComposeUI, SkinUI, ShopFacilityUI, ShopExpandUI,
                  ShopMapUI, OfflineRewardUI, PublicityUI, FortuneCatUI, GuideUI, SettingUI, ActivityEventUI,
                  ActivityTaskUI, OpenBoxUI, InviteUI, GMUI, ShopUI, BoxDetailUI, RemoveADPackUI, RemoveISADPackUI,
                  StarterPackUI, SummerPackUI, MapPassUI, MapPassPopUI>();
        return table;
    }();
    return windows;
}

/// Windows, and what is loaded without one.
void AddOutletRules(engine::ContentTypes& types)
{
    // Covers every class in Windows() in one go. The classes below are not in that list, so each
    // needs a rule with its own path.
    ui::AddOutletRules(types, Windows());
    types.rules.push_back(ui::WantsOutletsOf<InviteAbleStateItem>("UI/Item/InviteAbleStateItem"));
    types.rules.push_back(ui::WantsOutletsOf<InviteItem>("UI/Item/InviteItem"));
    types.rules.push_back(ui::WantsOutletsOf<InviteingStateItem>("UI/Item/InviteingStateItem"));
    types.rules.push_back(ui::WantsOutletsOf<InviteColdingStateItem>("UI/Item/InviteColdingStateItem"));
    types.rules.push_back(ui::WantsOutletsOf<DecorationItem>("UI/Item/DecorationItem"));
    types.rules.push_back(ui::WantsOutletsOf<PropItem>("UI/Item/PropItem"));
    // This path and that of TownMap end in a slash, so they stand for a folder of templates that
    // share one class; the others name a single template.
    types.rules.push_back(ui::WantsOutletsOf<PackPage>("UI/ShopPack/"));
    types.rules.push_back(ui::WantsOutletsOf<TownMap>("Prefabs/ShopMap/"));
    types.rules.push_back(ui::WantsOutletsOf<TownShop>("UI/Parts/TownShop"));
}

}  // namespace

// Everything is appended to what types already holds, so content added by other layers stays. Call
// it once for each ContentTypes, since push_back would keep a second set of kinds and rules.
void AddGameContent(engine::ContentTypes& types)
{
    // Each kind pairs a C++ type with a file ending. The ending decides how an asset is read, so a
    // file with another ending won't be taken for this type.
    types.kinds.push_back(engine::DataKind<TableScriptObject>(".table"));
    types.kinds.push_back(engine::DataKind<AnimationScriptObject>(".moves"));
    types.kinds.push_back(engine::DataKind<ShopFacilityScriptObject>(".asset"));
    types.kinds.push_back(engine::DataKind<StationInfo>(".station"));
    // Add is called in several groups for the reader's sake. A new component class that templates
    // use belongs in one of them.
    types.components.Add<core::GameFrameworkLoad, core::GameStartEntry, MineGameMain, FloatText, AntiAddiction,
                         UnderAgeLimitLevel>();
    types.components.Add<Bed, BoneParent, Coat, Sleeves, HelperLook, DecorationChange, DecorationChangeBind,
                         DecorationDisplay, InheriParentMovement, ElementManager, CameraAdjust, GlobalSetting, Table,
                         Kitchenware, DonotDestory, GoldTip, FishBasketCookingEvent, FruitFoodGrow, MoonDoor, AICustom,
                         AnimationPlayable, TouchImage, LongPressButton, CustomButtonAnimation, ScreenAdjust>();
    types.components.Add<Station, Island, Mount, TransPort>();
    types.components.Add<PackSwiperItem, ClosetPackSwiperItem, RemoveAdsSwiperItem>();
    AddGameTables();
    // Table checks go to the shared core::TableTypes, as the tables do, and not into types.
    core::TableTypes::Get().AddRules({&DecorationSpecialPropertyControl::CheckTable});
    AddMapRules(types);
    AddOutletRules(types);
}

// Works on registries shared by the whole program and takes no argument, unlike AddGameContent.
void RegisterGameTypes()
{
    // The table yields pointers to type descriptions, and each is handed to the window module by
    // reference.
    for (const engine::Type* window : Windows().All()) ui::UIModule::WindowTypes().Add(*window);
    // The three classes that hold saved records; a new one has to join this list to be known to
    // the pool.
    core::DataManagerPool::AddModelTypes<PlayerDataManager, LevelManager, MapPassMgr>();
    // Static because the port is given its address: an ordinary local would be gone when this
    // function returns, leaving the port with a dangling pointer.
    static ShopProgress progress;
    // Code that uses the port sees only net::ProgressPort, and so needs no knowledge of the game's
    // own ShopProgress.
    core::Port<net::ProgressPort>::Install(&progress);
}

}  // namespace game
