#pragma once

#include <map>

#include "core/frame/IControl.h"
#include "game/shop/orders/Order.h"

namespace game {

/// Makes the orders: a random one of the machines that are open, or the first machine while none is.
class OrderControl : public core::ControlBase<OrderControl> {
public:
    void OnInit() override;
    /// The order goes to its process, which ends the customer's wait for it.
    void ProduceOrder(OrderProcess* process);
    void Drop(int orderId) { activeOrders.erase(orderId); }
    void Clear();
    std::size_t ActiveCount() const { return activeOrders.size(); }

private:
    static int ChooseMachine(OrderType only);
    void OnOrderProcessCompleted(int, int id);

    int nextOrderId = 0;
    std::map<int, Order> activeOrders;
};

}  // namespace game
