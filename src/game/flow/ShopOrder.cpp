/*
 * Opens a shop on a loaded map and clears it again, both by walking one table from the top.
 * FillShop gives the map's settings to ElementManager, runs the open column, and then sets up the
 * camera, the grids and the gold display. ClearShop first stops the tasks of all keepers and then
 * runs the clear column. A row may fill either column or both, so a control can be opened in one
 * place and cleared in another.
 */
#include "game/flow/ShopOrder.h"

#include "core/log/CLog.h"
#include "engine/scene/World.h"
#include "game/base/GameNames.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/activities/ActivityControl.h"
#include "game/progression/activities/TaskControl.h"
#include "game/progression/boosts/ShopBuffControl.h"
#include "game/progression/boosts/ShopPublicityControl.h"
#include "game/progression/guides/GuideControl.h"
#include "game/progression/store/ShopControl.h"
#include "game/shop/coins/GoldTipControl.h"
#include "game/shop/facilities/ShopFacilityControl.h"
#include "game/shop/floor/ProcessControl.h"
#include "game/shop/floor/RoleSpeeds.h"
#include "game/shop/floor/TransPortControl.h"
#include "game/shop/helpers/FortuneCat.h"
#include "game/shop/helpers/InviteControl.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/shop/machines/OfflineReward.h"
#include "game/shop/machines/ShopExpansion.h"
#include "game/shop/map/ElementManager.h"
#include "game/shop/orders/OrderControl.h"
#include "game/shop/orders/OrderProcessControl.h"
#include "game/shop/roles/CustomerControl.h"
#include "game/shop/roles/RoleControl.h"
#include "game/shop/roles/StaffControl.h"
#include "game/shop/tips/UITipsControl.h"
#include "game/world/VehicleControl.h"

namespace game {
namespace {

// --- steps of their own ----------------------------------------------------------------------------------------

void OpenTables(const GlobalSetting& map)
{
    // Tables and counters are looked up separately, so a map without one of them still gets the
    // other.
    if (const auto* tables = ElementManager::Tagged(GameTags::Table))
        ProcessControl::I().AddDefaultTables(*tables, map.DefaultShowAllTables, CustomerControl::I().CustomerCount);
    if (const auto* counters = engine::World::Get().FindWithTag(GameTags::Counter))
        ProcessControl::I().AddDefaultCounters(*counters);
}

void OpenTransport(const GlobalSetting&)
{
    TransPortControl::I().LoadTransPortData(engine::World::Get().FindWithTag(GameTags::TransPort));
}

void SetRoleScale(const GlobalSetting& map) { RoleControl::I().SetRoleScale(map.CatScale); }

void OpenKitchen(const GlobalSetting& map)
{
    KitchenwareControl& kitchen = KitchenwareControl::I();
    // The map's values are set before InitKitchenware, so they are in place when its machines are
    // taken up.
    kitchen.DefaultMachineHeight = map.DefaultMachineHeight;
    kitchen.CatMachineOffset = map.CatMachineOffset;
    kitchen.DefaultKitchenTagSize = map.DefaultKitchenTagSize;
    kitchen.InitKitchenware(engine::World::Get().FindAllWithTag(GameTags::Kitchenware));
}

// --- the list --------------------------------------------------------------------------------------------------

template <class Member, class Control>
Control& ControlOf(Member Control::*)
{
    // The argument serves only to deduce the class. A pointer to an inherited method has the base
    // as its class, so an operation in the table should be declared by the control itself.
    return Control::I();
}

/// Calls this operation of a control.
template <auto Operation>
void Do(const GlobalSetting&)
{
    (ControlOf(Operation).*Operation)();
}

/// A control that keeps something of the shop.
struct Keeper {
    // Both pointers are null by default, which marks a row that has nothing to clear.
    engine::TaskOwner* (*control)() = nullptr;
    void (*clear)() = nullptr;
};
// Lambdas without captures become plain function pointers, which lets the table be constexpr. The
// control is fetched when they are called, not when the table is built.
template <class Control>
constexpr Keeper kClear{[]() -> engine::TaskOwner* { return &Control::I(); }, [] { Control::I().Clear(); }};

// A null open skips the row when a shop is filled. The kitchen shows why the columns are apart: it
// opens in the sixth row, before the customers in the seventh, but is cleared in the eighth, after
// them.
struct Part {
    void (*open)(const GlobalSetting& map);
    Keeper keeper;
};

/// Each column from the top: how a shop opens, and how it is left. Another order is another course of play.
constexpr Part kParts[] = {
    {&OpenTables, {}},
    {&OpenTransport, {}},
    {&SetRoleScale, {}},
    {&Do<&BusyChefControl::LoadShopManager>, kClear<BusyChefControl>},
    {&Do<&WaiterControl::ProduceDefaultWaiter>, kClear<WaiterControl>},
    {&OpenKitchen, {}},  // guests come to its machines, and leave before these go
    {&Do<&CustomerControl::ProduceDefaultCustomer>, kClear<CustomerControl>},
    {nullptr, kClear<KitchenwareControl>},
    {nullptr, kClear<OrderControl>},
    {nullptr, kClear<OrderProcessControl>},
    {nullptr, kClear<ProcessControl>},
    {nullptr, kClear<RoleSpeeds>},
    {&Do<&ShopFacilityControl::RevertCompletedShopFacility>, {}},
    {&Do<&OfflineReward::ShowOfflineInfo>, {}},
    {nullptr, kClear<FortuneCat>},
    {&Do<&ShopExpansion::InitShopExpandData>, kClear<ShopExpansion>},
    {nullptr, kClear<GoldTipControl>},
    {nullptr, kClear<UITipsControl>},
    {nullptr, kClear<VehicleControl>},
    // Each of these tells the windows whether this level has it.
    {&Do<&ShopPublicityControl::CheckState>, {}},
    {&Do<&ShopBuffControl::CheckState>, {}},
    {&Do<&ShopControl::CheckState>, {}},
    {&Do<&ActivityControl::CheckState>, {}},
    {&Do<&InviteControl::CheckState>, kClear<InviteControl>},
    {&Do<&GuideControl::RevertBreakGuide>, {}},
    {&Do<&TaskControl::RefreshTask>, {}},
};

}  // namespace

void FillShop(engine::SceneObject& map)
{
    const auto* own = map.GetComponent<GlobalSetting>();
    // A map without settings is logged and still opened, with the default values of GlobalSetting.
    if (!own) core::CLog::Error(map.Name() + " has no GlobalSetting");
    const GlobalSetting usual;
    // May refer to the local defaults, so a step must copy what it needs and not keep the
    // reference after the call.
    const GlobalSetting& settings = own ? *own : usual;
    ElementManager& scene = ElementManager::Get();
    // Has to come before the steps, since OpenTables already asks ElementManager for tagged
    // objects.
    scene.SetMapElementData(settings);
    for (const Part& part : kParts)
        if (part.open) part.open(settings);
    scene.SetUpCamera(settings);
    scene.SetUpGrids();
    PlayerDataControl::I().RefreshGold();
}

void ClearShop()
{
    // Two passes are needed: every task is stopped before the first control is cleared, so none of
    // them runs on while half of the shop is gone.
    std::vector<engine::TaskOwner*> keepers;
    for (const Part& part : kParts)
        if (part.keeper.control) keepers.push_back(part.keeper.control());
    engine::TaskOwner::StopTasksOf(keepers);  // what they were waiting for goes back to where it came from
    for (const Part& part : kParts)
        if (part.keeper.clear) part.keeper.clear();
}

}  // namespace game
