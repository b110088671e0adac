#include <cmath>

#include "core/log/CLog.h"
#include "game/base/ConfigMgr.h"
#include "game/base/GameNames.h"
#include "game/base/LogColors.h"
#include "game/shop/floor/Bed.h"
#include "game/shop/floor/ProcessControl.h"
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

using ChairState = TableChair::TableChairState;

/// Levels give these behaviours to guests only.
Customer& GuestIn(ShopRole& role) { return dynamic_cast<Customer&>(role); }

Order OrderOf(const Customer& guest)
{
    const Order* order = guest.orderProcess ? guest.orderProcess->Order() : nullptr;
    return order ? *order : Order();
}

// A seat that is free counts only in the frame in which it is found: whoever gets it holds it before waiting again. One
// long wait keeps a guest's place among the others, so that the first to wait is the first to sit.

/// From the waiting seat, which another guest gets, to one of the machine.
engine::Task<TableChair*> ChangeToSeatOf(Customer& guest, int kitchenwareId)
{
    TableChair* seat = nullptr;
    const auto findSeat = [&] { return (seat = ServiceControl::I().GetChair(kitchenwareId)) != nullptr; };
    co_await engine::Until(findSeat);
    guest.TakeSeat(*seat);
    guest.PlayAnimation(AnimationType::Run);
    if (!guest.IsUsingVehicle()) CustomerControl::I().ProduceAvailableCustomer();
    co_return seat;
}

/// False if it doesn't get there.
engine::Task<bool> SitDownOn(Customer& guest, const TableChair& seat)
{
    co_return co_await guest.MoveTo(seat.position) && co_await guest.MoveContinue();
}

void HideOrderTip(const Order& order) { GlobalEventType::HideUIOrderTip.Send(order.OrderProcessID, order.OrderID); }

void ShowUse(const Customer& guest, Table& table, bool inUse)
{
    table.SetFacilityEffectVisible(inUse);
    inUse ? table.ShowCustomerEffect(guest.Place().Position()) : table.HideEffect(false);
    table.SetServiceObjectVisibility(inUse);
    if (inUse) return;
    if (auto* fruit = table.GetObject().GetComponentBelow<FruitFoodGrow>())
        fruit->Grow(KitchenwareControl::I().FruitFoodPickingTime);
}

void PayAndStandUp(Customer& guest)
{
    guest.Pay();
    guest.FreeSeat();
}

/// A wait of whole milliseconds.
engine::Seconds RoundedUp(float seconds) { return engine::Seconds(std::ceil(seconds * 1000) / 1000.0); }

}  // namespace

engine::Task<> EnterShopResponsibility::Execute(ShopRole& role) const
{
    Customer& guest = GuestIn(role);
    guest.ChangeRoleState(RoleState::Moving);
    TableChair* seat = guest.counterChair.Get();  // reserved for those who come with a vehicle
    const auto findSeat = [&] { return seat || (seat = ProcessControl::I().GetTableChair({})); };
    co_await engine::Until(findSeat);  // with more guests than seats they wait at the door
    guest.TakeSeat(*seat);
    guest.PlayAnimation(AnimationType::Run);
    if (!co_await guest.MoveTo(seat->position)) {
        core::CLog::LogByColor(kRed, "顾客走向椅子移动被取消");
        co_return;
    }
    co_await guest.MoveContinue();
    guest.ChangeRoleState(RoleState::WaitReceiverOrder);
    co_await engine::Until([&guest] { return guest.orderProcess && guest.orderProcess->Order(); });
}

engine::Task<> BeServedResponsibility::Execute(ShopRole& role) const
{
    Customer& guest = GuestIn(role);
    const Order order = OrderOf(guest);
    if (order.OrderType != OrderType::ServiceOrder) co_return;
    TableChair* seat = co_await ChangeToSeatOf(guest, order.KitchenwareID);
    if (!co_await SitDownOn(guest, *seat)) co_return;
    HideOrderTip(order);
    guest.ChangeRoleState(RoleState::WaitingEat);
    // A service may be over before the guest has looked up.
    const auto served = [&guest] {
        return guest.roleState == RoleState::Eating || guest.roleState == RoleState::EndEat;
    };
    co_await engine::Until(served);

    guest.PlayAnimation(seat->table.GetAnimaType(false));
    ShowUse(guest, seat->table, true);
    co_await engine::Until([&guest] { return guest.roleState == RoleState::EndEat; });
    ShowUse(guest, seat->table, false);
    PayAndStandUp(guest);
}

engine::Task<> SelfServiceResponsibility::Execute(ShopRole& role) const
{
    Customer& guest = GuestIn(role);
    const Order order = OrderOf(guest);
    if (order.OrderType != OrderType::SelfService) co_return;
    TableChair* seat = co_await ChangeToSeatOf(guest, order.KitchenwareID);
    co_await guest.Cross(order.KitchenwareID, true);
    if (!co_await SitDownOn(guest, *seat)) co_return;
    guest.PlayAnimation(seat->table.GetAnimaType(false));
    HideOrderTip(order);
    ShowUse(guest, seat->table, true);
    const float seconds = ServiceControl::I().GetServiceTime(order.KitchenwareID);
    UITipsControl::I().WaitingMakeFood(guest.Host(), seconds);
    co_await RoundedUp(seconds);
    ShowUse(guest, seat->table, false);
    PayAndStandUp(guest);
    co_await guest.Cross(order.KitchenwareID, false);
}

engine::Task<> GoToRestResponsibility::Execute(ShopRole& role) const
{
    Customer& guest = GuestIn(role);
    const Order order = OrderOf(guest);
    if (order.OrderType != OrderType::BedOrder) co_return;
    TableChair* seat = co_await ChangeToSeatOf(guest, order.KitchenwareID);
    if (!co_await guest.MoveTo(seat->waiterPositions.front())) co_return;
    guest.MoveImmediately();
    guest.PlayAnimation(seat->table.GetAnimaType(false));
    ShowUse(guest, seat->table, true);
    HideOrderTip(order);
    const float seconds = ConfigMgr::Instance().settingConfig->CustomerSleepTime;
    const engine::Ref<Bed> bed = seat->table.GetObject().GetComponentBelow<Bed>();
    if (bed) {
        bed->SetLightState(false);
        BedState.Send(ChairState::Clean, seat);
        bed->SetWaitingTip(seconds);
    }
    co_await RoundedUp(seconds);

    guest.Place().SetPosition(seat->waiterPositions.front());
    guest.Place().SetRotation(glm::quat(1, 0, 0, 0));
    ShowUse(guest, seat->table, false);
    PayAndStandUp(guest);
    BedState.Send(ChairState::Dirty, seat);
    seat->chairState = ChairState::Dirty;
    if (!bed) co_return;
    bed->SetBedState(false);
    bed->SetLightState(true);
}

engine::Task<> ExitShopResponsibility::Execute(ShopRole& role) const
{
    Customer& guest = GuestIn(role);
    if (guest.IsUsingVehicle()) {
        const int order = guest.orderProcess->Order() ? guest.orderProcess->Order()->OrderID : -1;
        GlobalEventType::OrderProcessCompleted.Send(guest.orderProcess->OrderProcessID, order);
        co_return;  // its vehicle waits for it
    }
    guest.PlayAnimation(AnimationType::Run);
    if (co_await guest.MoveTo(ElementManager::Get().EndPos)) ExitShop.Send(&guest);
}

}  // namespace game
