#pragma once

#include <map>

#include "core/frame/IControl.h"
#include "game/shop/orders/Order.h"

namespace game {

/// Numbers and keeps the order processes of this shop.
class OrderProcessControl : public core::ControlBase<OrderProcessControl> {
public:
    void OnInit() override;
    OrderProcess& ProduceOrderProcess();
    /// None, with an error, if there is none of this number.
    OrderProcess* GetOrderProcess(int id);
    /// Its customer has gone.
    void Drop(const OrderProcess& process);
    void Clear();
    std::size_t Count() const { return orderProcesses.size(); }

private:
    void OnOrderProcessCompleted(int id, int);

    int lastOrderProcessId = 0;
    std::map<int, std::unique_ptr<OrderProcess>> orderProcesses;
};

}  // namespace game
