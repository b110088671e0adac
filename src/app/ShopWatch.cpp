/*
 * Samples the customers, waiters and chefs of a shop about twice a second and logs a role as stuck
 * once it has kept its state and place for a minute although nothing holds it up. `Look` advances
 * the clock `now`, then hands the roles to `Watch`, which keeps a record for each role and visit
 * in `seen`. `IsWaitingForNothing` decides whether standing still counts, and `IsBeingServed` ends
 * a customer's wait. The totals outlive the records, so that `Summary` covers the whole run.
 */
#include "app/ShopWatch.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "game/progression/guides/GuideControl.h"
#include "game/shop/floor/ProcessControl.h"
#include "game/shop/machines/Kitchenware.h"
#include "game/shop/map/ElementManager.h"
#include "game/shop/orders/Order.h"
#include "game/shop/roles/CustomerControl.h"
#include "game/shop/roles/ServiceControl.h"
#include "game/shop/roles/StaffControl.h"

namespace app {
namespace {

using game::RoleState;

constexpr double kStuckSeconds = 60;
constexpr double kBetweenLooks = 0.5;

bool IsAnybodyIdle()
{
    const auto idle = [](const game::ShopRole* role) { return role->IsCanOperation(); };
    const auto& waiters = game::WaiterControl::I().Waiters();
    return std::any_of(waiters.begin(), waiters.end(), idle);
}

const game::Order* OrderOf(const game::ShopRole& role)
{
    return role.orderProcess ? role.orderProcess->Order() : nullptr;
}

/// Some help themselves or sleep, once they are on their seat at the machine.
bool IsBeingServed(const game::ShopRole& role)
{
    if (role.roleState == RoleState::Eating || role.roleState == RoleState::EndEat) return true;
    const game::Order* order = OrderOf(role);
    // Service orders never count as served by way of a seat, only by the eating states above.
    if (!order || order->OrderType == game::OrderType::ServiceOrder || !role.counterChair) return false;
    // The positions must be equal to the last bit, so a guest who is still walking up to the chair
    // isn't served yet.
    return role.Place().Position() == role.counterChair->position &&
           role.counterChair->table.GetObject().GetComponentInParents<game::Kitchenware>();
}

}  // namespace

/// Whether what it waits for is free all the same.
bool ShopWatch::IsWaitingForNothing(const game::ShopRole& role)
{
    // True lets the time since the last change run on; false makes `Watch` start it anew at this
    // look.
    switch (role.roleState) {
        case RoleState::Idle:
        case RoleState::HangOut:
            // Staff may idle for as long as there is no work, a customer may not.
            return role.RoleType == game::RoleType::Customer;
        case RoleState::ReceiveOrder:
        case RoleState::WaitReceiverOrder: {
            if (role.RoleType != game::RoleType::Customer) return true;
            const game::Order* order = OrderOf(role);
            // With an order the guest needs a free chair at that machine, without one a waiter who
            // can take it.
            return order ? game::ServiceControl::I().GetChair(order->KitchenwareID) != nullptr : IsAnybodyIdle();
        }
        case RoleState::Moving:
            return role.counterChair || game::ProcessControl::I().GetTableChair({});
        case RoleState::WaitingEat:
            return IsAnybodyIdle();
        default:
            return true;
    }
}

void ShopWatch::Watch(const game::ShopRole& role)
{
    // A role without a process counts as visit 0. Once it gets one, it has a new record and its
    // arrival starts again.
    const int visit = role.orderProcess ? role.orderProcess->OrderProcessID : 0;
    const auto [place, isNew] = seen.try_emplace({&role, visit});
    Seen& was = place->second;
    // Without this, a newcomer who matches the defaults, idle at the origin, would seem to have
    // stood there since time 0.
    if (isNew) was.arrived = was.since = now;
    was.look = look;
    const bool hasMoved = was.state != role.roleState || was.place != role.Place().Position();
    if (hasMoved || !IsWaitingForNothing(role)) {
        was.state = role.roleState;
        was.place = role.Place().Position();
        was.since = now;
    }
    // Once served, a visit stays so, and its wait no longer grows.
    was.served |= IsBeingServed(role);
    if (!was.served && role.RoleType == game::RoleType::Customer)
        longestWait = std::max(longestWait, now - was.arrived);
    // One report for each record. Who last changed at 100 is reported by the first look at 160 or
    // later.
    if (was.stuck || now - was.since < kStuckSeconds) return;
    was.stuck = true;
    ++stuck;
    engine::Log::Error("{} is stuck: {} at {}, {}", engine::EnumName(role.RoleType), engine::EnumName(role.roleState),
                       was.place.x, was.place.z);
}

/// Nobody is stuck while a guide has the staff stand still.
void ShopWatch::CountTime()
{
    const double last = std::exchange(clock, engine::Clock::Scaled());
    if (!game::GuideControl::I().IsForcePauseGame) now += clock - last;
}

void ShopWatch::Look()
{
    // Has to run before the return below: the pause is judged for each step of the clock, and a
    // step of half a second would be counted or dropped as a whole.
    CountTime();
    if (now < nextLook || !game::ElementManager::Exists()) return;
    nextLook = now + kBetweenLooks;
    hasShop = true;
    ++look;
    for (const game::Customer* customer : game::CustomerControl::I().Customers()) Watch(*customer);
    for (const game::Waiter* waiter : game::WaiterControl::I().Waiters()) Watch(*waiter);
    for (const game::BusyChef* chef : game::BusyChefControl::I().Chefs()) Watch(*chef);
    // `Watch` has stamped whomever it met with this `look`; the rest have gone. One who comes back
    // under the same key starts afresh.
    std::erase_if(seen, [this](const auto& role) { return role.second.look != look; });
}

int ShopWatch::Served() { return game::CustomerControl::I().Served(); }

std::string ShopWatch::Summary() const
{
    return fmt::format("shop: served {}, gold {}, longest wait {:.0f} s, stuck {}", Served(),
                       engine::ToText(game::CustomerControl::I().Earned()), longestWait, stuck);
}

}  // namespace app
