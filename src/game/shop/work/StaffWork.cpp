/*
 * Runs the jobs of the staff as coroutines: taking orders, serving guests or parties, and cleaning
 * seats. A job picks its target and marks it before its first wait, walks there, works for a time
 * that depends on the machine, then reports the result and lets the role hang out. With a seated
 * guest the two coroutines meet through the guest's roleState, which the staff moves from
 * PreEating to Eating to EndEat while BeServedResponsibility waits for these changes.
 */
#include "core/Ports.h"
#include "core/log/CLog.h"
#include "engine/base/Numbers.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/GameNames.h"
#include "game/base/GameSound.h"
#include "game/base/LogColors.h"
#include "game/shop/floor/Bed.h"
#include "game/shop/helpers/InviteControl.h"
#include "game/shop/machines/Kitchenware.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/shop/orders/Order.h"
#include "game/shop/orders/OrderControl.h"
#include "game/shop/orders/PartyOrders.h"
#include "game/shop/roles/Customer.h"
#include "game/shop/roles/CustomerControl.h"
#include "game/shop/roles/ServiceControl.h"
#include "game/shop/tips/UITipsControl.h"
#include "game/shop/work/Responsibilities.h"

// A guest is chosen and marked in one frame, so that no two of the staff take the same one.

namespace game {
namespace {

/// Along an axis of the ground, as the machines stand.
void LookStraightAt(ShopRole& role, const glm::vec3& point)
{
    // LookAtByProjectOnAxis turns the place itself, so its result is read off and the old rotation
    // put back. Without that, Face would find the role already turned.
    const glm::quat before = role.Place().Rotation();
    ExtensionMethod::LookAtByProjectOnAxis(role.Place(), point);
    const glm::quat facing = role.Place().Rotation();
    role.Place().SetRotation(before);
    role.Face(facing);
}

// The time depends on where the role stands, so callers ask after the walk. Without a machine it
// is 0.
float ServiceTime(const Kitchenware* machine, const ShopRole& role)
{
    return machine ? machine->GetTimeReducedByTheDecoration(role.RoleType, role.Place().Position()) : 0;
}

/// A wait of whole milliseconds.
engine::Seconds Rounded(float seconds) { return engine::Seconds(engine::RoundHalfEven(seconds * 1000.0) / 1000); }

engine::Task<> ReceiveCustomerOrder(ShopRole& role, engine::Ref<OrderProcess> process)
{
    core::CLog::LogByColor(kRed, "厨师处理接收的订单");
    role.LookAt(process->GetLookAtPos());
    PlaySound(GameSound::Order);
    UITipsControl::I().WaitingAcceptOrder(role.Host());
    co_await process->ViewMenu();
    // The process may go away while the menu is being viewed, so it is tested again before an
    // order is produced for it.
    if (!process) co_return;
    OrderControl::I().ProduceOrder(process.Get());
    process->ReveiveOrderCompleted();
    role.HangOut();
}

// The common path for guests and parties. The caller marks whoever owns the process before
// calling, since the walk below already waits.
engine::Task<> TakeOrder(ShopRole& role, engine::Ref<OrderProcess> process)
{
    role.BreakHangOut();
    role.ChangeRoleState(RoleState::ReceiveOrder);
    role.PlayAnimation(AnimationType::Run);
    process->HandleReveiveOrder();
    const glm::vec3 place = process->GetRequestServicePos(role.Place().Position());
    // The walk is awaited first and the process tested afterwards, so one that vanished on the way
    // is noticed before its next use.
    if (!co_await role.MoveTo(place) || !process) co_return;
    role.PlayAnimation(AnimationType::Idle);
    co_await ReceiveCustomerOrder(role, process);
}

/// A portion for each of them.
engine::Task<> ServeParty(ShopRole& role, engine::Ref<Party> party)
{
    const engine::Ref<OrderProcess> process = party->OrderProcess;
    // A copy, so that the ids for the closing messages don't depend on the process after the
    // waits. The party must already have its order here.
    const Order order = *process->Order();
    const engine::Ref<Kitchenware> machine = KitchenwareControl::I().GetKitchenwareByKitchenwareID(order.KitchenwareID);
    role.BreakHangOut();
    role.ChangeRoleState(RoleState::PreEating);
    role.PlayAnimation(AnimationType::Run);
    if (!co_await role.MoveTo(process->GetReceiveServicePos(role.Place().Position()))) co_return;

    role.LookAt(process->GetEarnsPos(role.Place().Position()));
    role.PlayAnimation(machine->GetAnimType(true));
    // Each portion has its own countdown and payment: with a FixedFoodOrderNum of 3 there are
    // three of both. The time is asked anew each round, so a change in it counts from the next
    // portion on.
    for (int portion = 0; portion < process->FixedFoodOrderNum; ++portion) {
        const float seconds = ServiceTime(machine.Get(), role);
        UITipsControl::I().WaitingMakeFood(role.Host(), seconds);
        co_await Rounded(seconds);
        if (!process) co_return;
        CustomerControl::I().ReceivePayment(order.KitchenwareID, machine->GuestPrice(InviteControl::I().IsHelper(role)),
                                            process->GetEarnsPos(role.Place().Position()),
                                            process->GetEarnsGoldTipPos());
    }
    GlobalEventType::HideUIOrderTip.Send(order.OrderProcessID, order.OrderID);
    GlobalEventType::OrderProcessCompleted.Send(order.OrderProcessID, order.OrderID);
    role.HangOut();
}

}  // namespace

engine::Task<> GetCustomerOrderResponsibility::Execute(ShopRole& role) const
{
    // A pause takes effect between two orders, not in the middle of one.
    while (!role.isPause) {
        Customer* customer = CustomerControl::I().GetWaitReceiverOrderCustomerByTableId(role.serviceableTableOrderList);
        if (!customer) break;
        customer->IsBeService = true;
        co_await TakeOrder(role, customer->orderProcess);
    }
    // Parties get their turn once no guest is left to take, and at most one of them in a run.
    const engine::Ref<Party> party = core::Port<PartyOrders>::Get().WhoWantsToOrder();
    if (role.isPause || !party) co_return;
    party->IsBeService = true;
    co_await TakeOrder(role, party->OrderProcess);
    // Also reached when the walk failed, so the mark is lifted without an order too. The party
    // itself may be gone by now.
    if (party) party->IsBeService = false;
}

engine::Task<> ServiceCustomerResponsibility::Execute(ShopRole& role) const
{
    const engine::Ref<Customer> customer = CustomerControl::I().GetPreEatingCustomer();
    // A guest with a seat goes before any party. If there is no guest, or the one found has no
    // seat yet, the role turns to a party instead.
    if (!customer || !customer->counterChair) {
        const engine::Ref<Party> party = core::Port<PartyOrders>::Get().WhoWaitsForFood();
        if (!party) co_return;
        party->IsBeService = true;
        co_await ServeParty(role, party);
        if (party) party->IsBeService = false;
        co_return;
    }
    TableChair& seat = *customer->counterChair;
    customer->ChangeRoleState(RoleState::PreEating);
    customer->isServedByHelper = InviteControl::I().IsHelper(role);
    role.BreakHangOut();
    role.ChangeRoleState(RoleState::PreEating);
    role.PlayAnimation(AnimationType::Run);
    if (!co_await role.MoveTo(seat.waiterPositions.front())) co_return;

    LookStraightAt(role, customer->GetLookAtPos());
    // Wakes the guest's own coroutine, which then plays its animation and shows the machine in
    // use.
    customer->ChangeRoleState(RoleState::Eating);
    role.PlayAnimation(seat.table.GetAnimaType(true));
    const float seconds = ServiceTime(seat.table.GetDependentKitchenware(), role);
    seat.table.ShowShopRoleEffect(role.Place().Position());
    UITipsControl::I().WaitingMakeFood(role.Host(), seconds);
    co_await Rounded(seconds);
    seat.table.HideEffect(true);
    // Lets the guest pay and free the seat, so it comes after the full wait.
    customer->ChangeRoleState(RoleState::EndEat);
    role.HangOut();
}

engine::Task<> CleaningResponsibility::Execute(ShopRole& role) const
{
    using State = TableChair::TableChairState;
    TableChair* seat = ServiceControl::I().GetDirtyChair();
    if (!seat) co_return;
    role.BreakHangOut();
    role.ChangeRoleState(RoleState::MakeTheBed);
    role.PlayAnimation(AnimationType::Run);
    // The seat stops being Dirty in the frame in which it was found, before the walk gives others
    // a chance to look.
    seat->chairState = State::Cleaning;
    if (!co_await role.MoveTo(seat->waiterPositions.front())) co_return;

    LookStraightAt(role, seat->position);
    role.PlayAnimation(seat->table.GetAnimaType(true));
    const float seconds = ServiceTime(seat->table.GetDependentKitchenware(), role);
    const engine::Ref<Bed> bed = seat->table.GetObject().GetComponentBelow<Bed>();
    if (bed) {
        // The message says Clean when the work begins, while chairState stays Cleaning until the
        // wait is over. Listeners must not take the message as a sign that the seat is free.
        BedState.Send(State::Clean, seat);
        bed->SetWaitingTip(seconds);
    }
    co_await Rounded(seconds);
    seat->chairState = State::Clean;
    seat->table.ShowShopRoleEffect(seat->position, 1);
    if (bed) bed->SetBedState(true);
    role.HangOut();
}

}  // namespace game
