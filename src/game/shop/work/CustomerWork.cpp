#include "core/log/CLog.h"
#include "core/messages/MsgDispatcher.h"
#include "game/flow/GameNames.h"
#include "game/progression/KitchenwareControl.h"
#include "game/shop/CustomerControl.h"
#include "game/shop/ElementManager.h"
#include "game/shop/Order.h"
#include "game/shop/ProcessControl.h"
#include "game/shop/ServiceControl.h"
#include "game/shop/roles/Customer.h"
#include "game/shop/work/Responsibilities.h"

// One visit: a waiting seat, an order, a seat at the ordered machine, the service, the way out.

namespace game {
namespace {

constexpr glm::vec4 kRed{1, 0, 0, 1};

// A seat that is free counts only in the frame in which it is found: whoever gets it holds it before waiting again. One
// long wait keeps a guest's place among the others, so that the first to wait is the first to sit.

engine::Task<TableChair*> WaitForFreeSeat(ShopRole& role, int kitchenwareId)
{
    TableChair* seat = nullptr;
    const auto findSeat = [&] { return (seat = ServiceControl::I().GetChair(kitchenwareId)) != nullptr; };
    if (co_await engine::Until(findSeat, KitchenwareControl::I().Token())) co_return nullptr;
    co_return seat;
}

void TakeSeat(ShopRole& role, TableChair& seat)
{
    if (role.counterChair) role.counterChair->isUsing = false;
    seat.isUsing = true;
    role.counterChair = seat;
}

}  // namespace

engine::Task<> EnterShopResponsibility::Execute(ShopRole& role, engine::CancelToken token) const
{
    role.ChangeRoleState(RoleState::Moving);
    TableChair* seat = role.counterChair.Get();  // reserved for those who come with a vehicle
    const auto findSeat = [&] { return seat || (seat = ProcessControl::I().GetTableChair({})); };
    if (co_await engine::Until(findSeat, token)) co_return;  // with more guests than seats they wait at the door
    TakeSeat(role, *seat);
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
    const Order order = role.orderProcess && role.orderProcess->Order() ? *role.orderProcess->Order() : Order();
    if (order.OrderType != OrderType::ServiceOrder) co_return;
    TableChair* seat = co_await WaitForFreeSeat(role, order.KitchenwareID);
    if (!seat) co_return;
    TakeSeat(role, *seat);
    role.PlayAnimation(AnimationType::Run);
    auto* customer = dynamic_cast<Customer*>(&role);
    if (!customer || !customer->IsUsingVehicle()) CustomerControl::I().ProduceAvailableCustomer();
    if (!co_await role.MoveTo(seat->position, token)) co_return;
    if (customer && co_await customer->MoveContinue(token)) co_return;

    core::MsgDispatcher::SendMessage(GlobalEventType::HideUIOrderTip, order.OrderProcessID, order.OrderID);
    role.ChangeRoleState(RoleState::WaitingEat);
    // A service may be over before the guest has looked up.
    const auto served = [&role] { return role.roleState == RoleState::Eating || role.roleState == RoleState::EndEat; };
    if (co_await engine::Until(served, token)) co_return;

    Table& table = seat->table;
    role.PlayAnimation(table.GetAnimaType(false));
    table.SetFacilityEffectVisible(true);
    table.SetServiceObjectVisibility(true);
    if (co_await engine::Until([&role] { return role.roleState == RoleState::EndEat; }, token)) co_return;
    table.SetFacilityEffectVisible(false);
    if (customer) customer->Pay();
    seat->isUsing = false;
    table.SetServiceObjectVisibility(false);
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
