/*
 * Turns rows of the upgrade table into texts, icons and effects, with one class for each sort of
 * upgrade. All read the same condition: its first part is the kind, and the others are parameters
 * whose meaning depends on the class. GetDetailInfos and GetIconRes only describe, while Upgrade
 * applies the row, either by direct calls or by a message to whoever listens. When a saved shop is
 * restored, Upgrade takes effect just the same, and isRestore at most silences the log.
 */
#include "game/shop/facilities/ShopFacilities.h"

#include "core/data/Lang.h"
#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "engine/base/Split.h"
#include "engine/base/Text.h"
#include "game/base/GameNames.h"
#include "game/base/tables/Numbers.h"
#include "game/shop/facilities/ShopFacilityControl.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/shop/map/ElementManager.h"
#include "game/shop/roles/CustomerControl.h"
#include "game/shop/roles/StaffControl.h"

namespace game {
namespace {

using core::CLog;
using engine::Format;

// An empty key gives an empty text without a lookup.
std::string Text(const std::string& key) { return key.empty() ? "" : core::Lang{key}.Value(); }

/// Parameters count from 1, after the number of the kind.
int Parameter(const ShopFacilityConfig& row, std::size_t index)
{
    // For the parts 1, 2 and 3, index 1 gives 2 and index 2 gives 3. A missing part counts as 0,
    // so a loop over it does nothing.
    const std::vector<int> parts = Numbers(row.LevelUpCondition);
    return index < parts.size() ? parts[index] : 0;
}

float Factor(const ShopFacilityConfig& row)
{
    // Takes the last part, wherever it stands, so it serves conditions with a role before the
    // factor and those without. From "2_1_0.25" it reads 0.25; what can't be parsed counts as 0.
    return engine::ParseFloat(engine::Split(row.LevelUpCondition, '_').back()).value_or(0);
}

std::string MachineName(int id) { return KitchenwareControl::I().GetKitchenwareNameByKitchenID(id); }
std::string MachineIcon(int id) { return KitchenwareControl::I().GetKitchenwareIconResPath(id); }
std::string Times(int multiplier) { return Format("x{0}", multiplier); }
std::string IconOf(ShopFacilityType type) { return ShopFacilityControl::I().GetShopFacilityIconResPath(type); }

}  // namespace

std::span<const engine::EnumEntry> EnumNames(ShopFacilityType)
{
    // ShopFacilityAddMember turns role numbers into this type to find an icon, so the numbers of
    // Customer and Waiter have to agree with those of RoleType.
    static constexpr engine::EnumEntry names[] = {
        {"None", 0}, {"Customer", 1}, {"Waiter", 2}, {"Island", 3}, {"VehicleSpeed", 4}};
    return names;
}

// --- more staff or guests --------------------------------------------------------------------------------------

BaseShopFacility::Texts ShopFacilityAddMember::GetDetailInfos(const ShopFacilityConfig& row) const
{
    const auto role = static_cast<RoleType>(Parameter(row, 1));
    const char* details =
        role == RoleType::Customer ? "ShopFacility.AddCustomerDetail" : "ShopFacility.AddMemberDetail";
    // The text gets the number of people as {0} and the name of their role as {1}.
    return {Text(row.LevelUpDes), Format(Text(details), Parameter(row, 2), Text(GameDefine::RoleLangKey(role)))};
}

BaseShopFacility::Texts ShopFacilityAddMember::GetIconRes(int role, int) const
{
    // The role's number is used as a facility's number: 2 leads to the icon of Waiter.
    return {IconOf(static_cast<ShopFacilityType>(role)), ""};
}

void ShopFacilityAddMember::Upgrade(const ShopFacilityConfig& row, bool isRestore) const
{
    const auto role = static_cast<RoleType>(Parameter(row, 1));
    for (int i = 0; i < Parameter(row, 2); ++i) {
        // One call for each person. Roles other than these two produce nobody.
        if (role == RoleType::Waiter) WaiterControl::I().ProduceWaiter();
        if (role == RoleType::Customer) CustomerControl::I().ProduceCustomer();
    }
    if (!isRestore) CLog::Log(Format("增加{0}位{1}！消耗{2}金币", Parameter(row, 2), role, row.LevelUpCost));
}

// --- faster ones -----------------------------------------------------------------------------------------------

BaseShopFacility::Texts ShopFacilitySpeedUp::GetDetailInfos(const ShopFacilityConfig& row) const
{
    const std::string who = Text(GameDefine::RoleLangKey(static_cast<RoleType>(Parameter(row, 1))));
    // The factor is shown as a whole percentage, 0.25 as 25%.
    return {Text(row.LevelUpDes), Format(Text("ShopFacility.SpeedUpDetail"), who, engine::ToText(Factor(row), "P0"))};
}

void ShopFacilitySpeedUp::Upgrade(const ShopFacilityConfig& row, bool) const
{
    // Sends the role as a plain number, followed by the factor; the listener has to read them in
    // this order and as these types.
    GlobalEventType::SpeedUp.Send(Parameter(row, 1), Factor(row));
}

// --- quicker machines ------------------------------------------------------------------------------------------

BaseShopFacility::Texts ShopFacilityReduceTime::GetDetailInfos(const ShopFacilityConfig& row) const
{
    const int machine = Parameter(row, 1);
    // Machines whose orders are BedOrder are described as cleaning faster, all others as serving
    // faster.
    const bool cleans = KitchenwareControl::I().GetKitchenwareOrderType(machine) == OrderType::BedOrder;
    const char* details = cleans ? "ShopFacility.ReduceClearTimeDetail" : "ShopFacility.ReduceServiceTimeDetail";
    return {Text(row.LevelUpDes), Format(Text(details), MachineName(machine))};
}

BaseShopFacility::Texts ShopFacilityReduceTime::GetIconRes(int machine, int) const
{
    return {MachineIcon(machine), "ShopFacility/shijianzengjia"};
}

void ShopFacilityReduceTime::Upgrade(const ShopFacilityConfig& row, bool) const
{
    // Only the machine is sent. How much time it saves is up to the listener.
    GlobalEventType::RecudeFoodMakingTime.Send(Parameter(row, 1));
    CLog::Log(Format("减少{0}制作时间！消耗{1}金币", Parameter(row, 1), row.LevelUpCost));
}

// --- dearer food -----------------------------------------------------------------------------------------------

namespace {

/// A condition of two parts is for all machines.
constexpr int kForAll = 2;
// Two parts are the kind and the factor, three are the kind, the machine and the factor. So
// parameter 1 is the factor in the short form but the machine in the long one: 4 and 2 double all
// prices, while 4, 7 and 3 triple those of machine 7.
bool IsForAll(const ShopFacilityConfig& row) { return Numbers(row.LevelUpCondition).size() == kForAll; }

}  // namespace

BaseShopFacility::Texts ShopFacilityRaisePrice::GetDetailInfos(const ShopFacilityConfig& row) const
{
    if (IsForAll(row))
        return {Text(row.LevelUpDes),
                Format(Text("ShopFacility.RaiseAllFacilityPriceDetail"), Times(Parameter(row, 1)))};
    return {Text(row.LevelUpDes), Format(Text("ShopFacility.RaiseFoodPriceDetail"), MachineName(Parameter(row, 1)),
                                         Times(Parameter(row, 2)))};
}

BaseShopFacility::Texts ShopFacilityRaisePrice::GetIconRes(int machine, int partCount) const
{
    // The short form names no machine, so the first argument isn't looked up there and a common
    // icon is shown.
    return {partCount == kForAll ? "ShopFacility/canpan" : MachineIcon(machine), "ShopFacility/jinbizengjia"};
}

void ShopFacilityRaisePrice::Upgrade(const ShopFacilityConfig& row, bool) const
{
    // Has to make the same distinction as GetDetailInfos, or the player would read something other
    // than what is applied.
    if (IsForAll(row))
        GlobalEventType::RaiseAllFoodPrices.Send(Parameter(row, 1));
    else
        GlobalEventType::RaiseFoodPrice.Send(Parameter(row, 1), Parameter(row, 2));
    CLog::Log("菜品价格提升！消耗" + row.LevelUpCost + "金币");
}

// --- activities ------------------------------------------------------------------------------------------------

BaseShopFacility::Texts ShopFacilityAddIsland::GetDetailInfos(const ShopFacilityConfig& row) const
{
    return {Text(row.LevelUpDes), Format(Text("ShopFacility.AddIslandDetail"), Parameter(row, 1))};
}

BaseShopFacility::Texts ShopFacilityAddIsland::GetIconRes(int, int) const
{
    return {IconOf(ShopFacilityType::Island), ""};
}

void ShopFacilityAddIsland::Upgrade(const ShopFacilityConfig& row, bool isRestore) const
{
    // One call for each island, so a parameter of 2 extends the scene twice, also when restoring.
    for (int i = 0; i < Parameter(row, 1); ++i) ElementManager::Get().Scroll().AddSceneDownSideIndex();
    if (!isRestore) CLog::Log(Format("增加{0}岛屿！消耗{1}金币", Parameter(row, 1), row.LevelUpCost));
}

BaseShopFacility::Texts ShopFacilityVehicleSpeedUp::GetDetailInfos(const ShopFacilityConfig& row) const
{
    // Shares its wording with ShopFacilitySpeedUp. The condition names no role here, so the name
    // is fixed.
    return {Text(row.LevelUpDes),
            Format(Text("ShopFacility.SpeedUpDetail"), Text("Role.Turtle"), engine::ToText(Factor(row), "P0"))};
}

BaseShopFacility::Texts ShopFacilityVehicleSpeedUp::GetIconRes(int, int) const
{
    return {IconOf(ShopFacilityType::VehicleSpeed), ""};
}

void ShopFacilityVehicleSpeedUp::Upgrade(const ShopFacilityConfig& row, bool isRestore) const
{
    // Only the factor is sent, as there is no role to tell apart.
    GlobalEventType::VehicleSpeedAddition.Send(Factor(row));
    if (!isRestore) CLog::Log(Format("活动场景载具速度加成！{0} 消耗{1}金币", Factor(row), row.LevelUpCost));
}

}  // namespace game
