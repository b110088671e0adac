#pragma once

#include "game/shop/orders/Order.h"

namespace game {

/// Several customers with one order, who are served where they are.
class Party {
public:
    virtual ~Party() = default;
    engine::Ref<game::OrderProcess> OrderProcess;
    bool IsBeService = false;  ///< one of the staff has taken charge of it
};

/// Tells the staff of parties outside the shop. Whoever knows some installs itself as the port.
class PartyOrders {
public:
    virtual ~PartyOrders() = default;
    // Nobody whom others serve already; none if there is nothing to do.
    virtual Party* WhoWantsToOrder() { return nullptr; }
    virtual Party* WhoWaitsForFood() { return nullptr; }
};

}  // namespace game
