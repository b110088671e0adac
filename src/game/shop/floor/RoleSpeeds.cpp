/*
 * Works out walking speeds in each frame as base speed times facility rate times decoration
 * factor, then announces them. SpeedUp messages change only the facility rate, so they show from
 * the next Updata on. Clear sets those rates back to 1 and leaves the base speeds.
 */
#include "game/shop/floor/RoleSpeeds.h"

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/GameNames.h"
#include "game/base/LogColors.h"
#include "game/progression/decorations/DecorationSpecialPropertyControl.h"

namespace game {
namespace {

/// What the staff wears makes it faster.
float SpeedOfDecorations(RoleType role)
{
    const auto& worn = DecorationSpecialPropertyControl::I();
    if (role == RoleType::Customer) return 1;
    if (role == RoleType::Waiter) return worn.AddAllSpeedUpAddition * worn.AddWaiterSpeedUpAddition;
    if (role == RoleType::ShopManager) return worn.AddAllSpeedUpAddition * worn.AddShopManagerSpeedUpAddition;
    return worn.AddAllSpeedUpAddition;
}

}  // namespace

void RoleSpeeds::OnInit()
{
    listeners.Add<&RoleSpeeds::OnSpeedUp>(this, GlobalEventType::SpeedUp);
    const auto& settings = ConfigMgr::Instance().settingConfig;
    for (std::size_t i = 0; settings && i < settings->InitRoleSpeed.size(); ++i) {
        // The list starts at role value 1: entry 0 belongs to role 1, entry 1 to role 2.
        const auto role = static_cast<RoleType>(i + 1);
        baseSpeedDic[role] = RoleSpeedDic[role] = settings->InitRoleSpeed[i];
        shopfacilitySpeedRate[role] = 1;
    }
}

void RoleSpeeds::Clear()
{
    for (auto& [role, rate] : shopfacilitySpeedRate) rate = 1;
}

void RoleSpeeds::Updata(float, float)
{
    // A base of 2, a rate of 1.5 and decorations of 1.2 give 3.6. Starting from the base keeps
    // factors from piling up frame after frame.
    for (const auto& [role, speed] : baseSpeedDic)
        RoleSpeedDic[role] = SpeedOfDecorations(role) * (speed * shopfacilitySpeedRate[role]);
    GlobalEventType::UpdateRoleSpeed.Send();
}

void RoleSpeeds::OnSpeedUp(int kind, float increase)
{
    const auto role = static_cast<RoleType>(kind);
    // None stands for the whole staff; customers are left out below.
    if (role != RoleType::None) return RaiseSpeed(role, increase);
    core::CLog::LogByColor(kRed, "全体加速");
    for (const auto& [each, speed] : baseSpeedDic)
        if (each != RoleType::Customer) RaiseSpeed(each, increase);
}

void RoleSpeeds::RaiseSpeed(RoleType role, float increase)
{
    core::CLog::LogByColor(kRed, engine::Format("{0}加速", role));
    // Raises multiply: two of 0.5 give 1.5 * 1.5 = 2.25, not 2. A role without a base speed is
    // ignored.
    if (const auto rate = shopfacilitySpeedRate.find(role); rate != shopfacilitySpeedRate.end())
        rate->second *= 1 + increase;
}

}  // namespace game
