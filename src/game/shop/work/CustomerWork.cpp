#include <cmath>

#include "core/log/CLog.h"
#include "core/messages/MsgDispatcher.h"
#include "game/base/ConfigMgr.h"
#include "game/base/GameNames.h"
#include "game/shop/ProcessControl.h"
#include "game/shop/floor/Bed.h"
#include "game/shop/machines/FruitFoodGrow.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/shop/map/ElementManager.h"
#include "game/shop/orders/Order.h"
#include "game/shop/roles/Customer.h"
#include "game/shop/roles/CustomerControl.h"
#include "game/shop/roles/ServiceControl.h"
#include "game/shop/tips/UITipsControl.h"
#include "game/shop/work/Responsibilities.h"

// One visit: a waiting seat, an order, a seat at the ordered machine, its service, the way out.

namespace game {
namespace {

constexpr glm::vec4 kRed{1, 0, 0, 1};
using ChairState = TableChair::TableChairState;

Order OrderOf(const ShopRole& role)
{
    const Order* order = role.orderProcess ? role.orderProcess->Order() : nullptr;
    return order ? *order : Order();
}

// A seat that is free counts only in the frame in which it is found: whoever gets it holds it before waiting again. One
// long wait keeps a guest's place among the others, so that the first to wait is the first to sit.

engine::Task<TableChair*> WaitForFreeSeat(int kitchenwareId)
{
    TableChair* seat = nullptr;
    const auto findSeat = [&] { return (seat = ServiceControl::I().GetChair(kitchenwareId)) != nullptr; };
    if (co_await engine::Until(findSeat, KitchenwareControl::I().Token())) co_return nullptr;
    co_return seat;
}

/// From the waiting seat, which another guest gets, to one of the machine. None if the shop is left meanwhile.
engine::Task<TableChair*> ChangeToSeatOf(ShopRole& role, int kitchenwareId)
{
    TableChair* seat = co_await WaitForFreeSeat(kitchenwareId);
    if (!seat) co_return nullptr;
    role.TakeSeat(*seat);
    role.PlayAnimation(AnimationType::Run);
    const auto* customer = dynamic_cast<Customer*>(&role);
    if (!customer || !customer->IsUsingVehicle()) CustomerControl::I().ProduceAvailableCustomer();
    co_return seat;
}

/// False if it doesn't get there.
engine::Task<bool> SitDownOn(ShopRole& role, const TableChair& seat, engine::CancelToken token)
{
    if (!co_await role.MoveTo(seat.position, token)) co_return false;
    auto* customer = dynamic_cast<Customer*>(&role);
    co_return !customer || !co_await customer->MoveContinue(token);
}

void HideOrderTip(const Order& order)
{
    core::MsgDispatcher::SendMessage(GlobalEventType::HideUIOrderTip, order.OrderProcessID, order.OrderID);
}

void ShowUse(const ShopRole& role, Table& table, bool inUse)
{
    table.SetFacilityEffectVisible(inUse);
    inUse ? table.ShowCustomerEffect(role.Place().Position()) : table.HideEffect(false);
    table.SetServiceObjectVisibility(inUse);
    if (inUse) return;
    if (auto* fruit = table.GetObject().GetComponentBelow<FruitFoodGrow>())
        fruit->Grow(KitchenwareControl::I().FruitFoodPickingTime);
}

void PayAndStandUp(ShopRole& role)
{
    if (auto* customer = dynamic_cast<Customer*>(&role)) customer->Pay();
    role.FreeSeat();
}

/// A wait of whole milliseconds.
engine::Seconds RoundedUp(float seconds, engine::CancelToken token)
{
    return engine::Seconds(std::ceil(seconds * 1000) / 1000.0, std::move(token));
}

}  // namespace

engine::Task<> EnterShopResponsibility::Execute(ShopRole& role, engine::CancelToken token) const
{
    role.ChangeRoleState(RoleState::Moving);
    TableChair* seat = role.counterChair.Get();  // reserved for those who come with a vehicle
    const auto findSeat = [&] { return seat || (seat = ProcessControl::I().GetTableChair({})); };
    if (co_await engine::Until(findSeat, token)) co_return;  // with more guests than seats they wait at the door
    role.TakeSeat(*seat);
    role.PlayAnimation(AnimationType::Run);
    if (!co_await role.MoveTo(seat->position, token)) {
        core::CLog::LogByColor(kRed, "顾客走向椅子移动被取消");
        co_return;
    }
    if (auto* customer = dynamic_cast<Customer*>(&role)) co_await customer->MoveContinue(token);
    role.ChangeRoleState(RoleState::WaitReceiverOrder);
    co_await engine::Until([&role] { return role.orderProcess && role.orderProcess->Order(); }, token);
}

engine::Task<> BeServedResponsibility::Execute(ShopRole& role, engine::CancelToken token) const
{
    const Order order = OrderOf(role);
    if (order.OrderType != OrderType::ServiceOrder) co_return;
    TableChair* seat = co_await ChangeToSeatOf(role, order.KitchenwareID);
    if (!seat || !co_await SitDownOn(role, *seat, token)) co_return;
    HideOrderTip(order);
    role.ChangeRoleState(RoleState::WaitingEat);
    // A service may be over before the guest has looked up.
    const auto served = [&role] { return role.roleState == RoleState::Eating || role.roleState == RoleState::EndEat; };
    if (co_await engine::Until(served, token)) co_return;

    role.PlayAnimation(seat->table.GetAnimaType(false));
    ShowUse(role, seat->table, true);
    if (co_await engine::Until([&role] { return role.roleState == RoleState::EndEat; }, token)) co_return;
    ShowUse(role, seat->table, false);
    PayAndStandUp(role);
}

engine::Task<> SelfServiceResponsibility::Execute(ShopRole& role, engine::CancelToken token) const
{
    const Order order = OrderOf(role);
    if (order.OrderType != OrderType::SelfService) co_return;
    TableChair* seat = co_await ChangeToSeatOf(role, order.KitchenwareID);
    auto* customer = dynamic_cast<Customer*>(&role);
    if (!seat || (customer && !co_await customer->Cross(order.KitchenwareID, true, token))) co_return;
    if (!co_await SitDownOn(role, *seat, token)) co_return;
    role.PlayAnimation(seat->table.GetAnimaType(false));
    HideOrderTip(order);
    ShowUse(role, seat->table, true);
    const float seconds = ServiceControl::I().GetServiceTime(order.KitchenwareID);
    UITipsControl::I().WaitingMakeFood(role.Host(), seconds);
    if (co_await RoundedUp(seconds, token)) co_return;
    ShowUse(role, seat->table, false);
    PayAndStandUp(role);
    if (customer) co_await customer->Cross(order.KitchenwareID, false, token);
}

engine::Task<> GoToRestResponsibility::Execute(ShopRole& role, engine::CancelToken token) const
{
    const Order order = OrderOf(role);
    if (order.OrderType != OrderType::BedOrder) co_return;
    TableChair* seat = co_await ChangeToSeatOf(role, order.KitchenwareID);
    if (!seat || !co_await role.MoveTo(seat->waiterPositions.front(), token)) co_return;
    role.MoveImmediately();
    role.PlayAnimation(seat->table.GetAnimaType(dynamic_cast<Customer*>(&role) == nullptr));
    seat->table.SetFacilityEffectVisible(true);
    seat->table.ShowCustomerEffect(role.Place().Position());
    HideOrderTip(order);
    const float seconds = ConfigMgr::Instance().settingConfig->CustomerSleepTime;
    const engine::Ref<Bed> bed = seat->table.GetObject().GetComponentBelow<Bed>();
    if (bed) {
        bed->SetLightState(false);
        core::MsgDispatcher::SendMessage(GlobalEventType::BedState, ChairState::Clean, seat);
        bed->SetWaitingTip(seconds);
    }
    if (co_await RoundedUp(seconds, token)) co_return;

    role.Place().SetPosition(seat->waiterPositions.front());
    role.Place().SetRotation(glm::quat(1, 0, 0, 0));
    seat->table.SetFacilityEffectVisible(false);
    seat->table.HideEffect(false);
    PayAndStandUp(role);
    core::MsgDispatcher::SendMessage(GlobalEventType::BedState, ChairState::Dirty, seat);
    seat->chairState = ChairState::Dirty;
    if (!bed) co_return;
    bed->SetBedState(false);
    bed->SetLightState(true);
}

engine::Task<> ExitShopResponsibility::Execute(ShopRole& role, engine::CancelToken) const
{
    if (auto* customer = dynamic_cast<Customer*>(&role); customer && customer->IsUsingVehicle()) {
        const int order = role.orderProcess->Order() ? role.orderProcess->Order()->OrderID : -1;
        core::MsgDispatcher::SendMessage(GlobalEventType::OrderProcessCompleted, role.orderProcess->OrderProcessID,
                                         order);
        co_return;  // its vehicle waits for it
    }
    role.PlayAnimation(AnimationType::Run);
    if (co_await role.MoveTo(ElementManager::Get().EndPos, role.Token()))
        core::MsgDispatcher::SendMessage(GlobalEventType::ExitShop, &role);
}

}  // namespace game
