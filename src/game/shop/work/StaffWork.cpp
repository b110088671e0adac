#include <cmath>

#include "core/log/CLog.h"
#include "engine/base/Numbers.h"
#include "game/flow/ExtensionMethod.h"
#include "game/progression/Kitchenware.h"
#include "game/shop/CustomerControl.h"
#include "game/shop/Order.h"
#include "game/shop/OrderControl.h"
#include "game/shop/UITipsControl.h"
#include "game/shop/roles/Customer.h"
#include "game/shop/work/Responsibilities.h"

// A guest is chosen and marked in one frame, so that no two of the staff take the same one.

namespace game {
namespace {

constexpr glm::vec4 kRed{1, 0, 0, 1};

glm::vec3 AtHeightOf(const glm::vec3& point, const ShopRole& role)
{
    return {point.x, role.Place().Position().y, point.z};
}

engine::Task<> ReceiveCustomerOrder(ShopRole& role, engine::Ref<OrderProcess> process, engine::CancelToken token)
{
    core::CLog::LogByColor(kRed, "厨师处理接收的订单");
    if (IOrderOwner* owner = process->Owner()) role.Place().LookAt(AtHeightOf(owner->GetLookAtPos(), role));
    UITipsControl::I().WaitingAcceptOrder(role.Host());
    if (co_await process->ViewMenu(token)) co_return;
    if (!process) co_return;
    OrderControl::I().ProduceOrder(process.Get());
    if (IOrderOwner* owner = process->Owner()) owner->ReveiveOrderCompleted();
    role.HangOut();
}

engine::Task<> TakeOrder(ShopRole& role, engine::Ref<OrderProcess> process, engine::CancelToken token)
{
    IOrderOwner* owner = process->Owner();
    if (!owner) co_return;
    role.BreakHangOut();
    role.ChangeRoleState(RoleState::ReceiveOrder);
    role.PlayAnimation(AnimationType::Run);
    owner->ReveiveOrder();
    const glm::vec3 place = owner->GetOrderRequestServicePos(role.Place().Position());
    if (!co_await role.MoveTo(place, token) || !process) co_return;
    role.PlayAnimation(AnimationType::Idle);
    co_await ReceiveCustomerOrder(role, process, token);
}

}  // namespace

engine::Task<> GetCustomerOrderResponsibility::Execute(ShopRole& role, engine::CancelToken token) const
{
    while (!token.Cancelled()) {
        Customer* customer = CustomerControl::I().GetWaitReceiverOrderCustomerByTableId(role.serviceableTableOrderList);
        if (!customer) co_return;
        role.roleState = RoleState::ReceiveOrder;
        customer->IsBeService = true;
        co_await TakeOrder(role, customer->orderProcess, token);
    }
}

engine::Task<> ServiceCustomerResponsibility::Execute(ShopRole& role, engine::CancelToken token) const
{
    const engine::Ref<Customer> customer = CustomerControl::I().GetPreEatingCustomer();
    if (!customer || !customer->counterChair) co_return;
    TableChair& seat = *customer->counterChair;
    customer->ChangeRoleState(RoleState::PreEating);
    role.BreakHangOut();
    role.ChangeRoleState(RoleState::PreEating);
    role.PlayAnimation(AnimationType::Run);
    if (!co_await role.MoveTo(seat.waiterPositions.front(), role.Token())) co_return;

    ExtensionMethod::LookAtByProjectOnAxis(role.Place(), AtHeightOf(customer->GetLookAtPos(), role));
    customer->ChangeRoleState(RoleState::Eating);
    role.PlayAnimation(seat.table.GetAnimaType(true));
    Kitchenware* machine = seat.table.GetDependentKitchenware();
    const float seconds = machine ? machine->GetTimeReducedByTheDecoration(role) : 0;
    UITipsControl::I().WaitingMakeFood(role.Host(), seconds);
    if (co_await engine::Seconds(engine::RoundHalfEven(seconds * 1000.0) / 1000, token)) co_return;
    customer->ChangeRoleState(RoleState::EndEat);
    role.HangOut();
}

}  // namespace game
