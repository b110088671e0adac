#pragma once

#include <span>

#include "engine/base/Type.h"
#include "game/base/GameDefine.h"

namespace game {

/// What a role is doing. The numbers appear in tables and logs.
enum class RoleState {
    Idle,
    Moving,
    ReceiveOrder,
    WaitReceiverOrder,
    MakingFood,
    ReceiveFood,
    DeliverFood,
    HangOut,
    WaitingEat,
    PreEating,
    Eating,
    EndEat,
    MakeTheBed
};
std::span<const engine::EnumEntry> EnumNames(RoleState);

/// The behaviours that a level gives its roles.
enum class ResponsibilityType {
    GetCustomerOrder = 1,
    ServiceCustomer = 2,
    Cleaning = 3,
    EnterShop = 101,
    BeServed = 102,
    GoToRest = 103,
    SelfService = 104,
    ExitShop = 105
};
std::span<const engine::EnumEntry> EnumNames(ResponsibilityType);

enum class OrderType { None, ServiceOrder, BedOrder, SelfService };

/// Where roles stroll.
enum class MoveAreaType { WaiterArea, ChefArea, FortuneCatArea, BusyChefArea, CatHelperArea };

}  // namespace game
