#include "game/shop/orders/OrderControl.h"

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "game/base/GameNames.h"
#include "game/shop/machines/KitchenwareControl.h"

namespace game {

void OrderControl::OnInit()
{
    listeners.Add<&OrderControl::OnOrderProcessCompleted>(this, GlobalEventType::OrderProcessCompleted);
}

void OrderControl::ProduceOrder(OrderProcess* process)
{
    if (!process) return;
    Order order;
    order.OrderID = nextOrderId++;
    order.OrderProcessID = process->OrderProcessID;
    KitchenwareControl& kitchen = KitchenwareControl::I();
    const auto& open = kitchen.UnlockKitchenwareIDList;
    const int machine = open.empty() ? kitchen.DefaultKitchenwareID
                                     : open[engine::Random::Shared().Range(0, static_cast<int>(open.size()))];
    order.SetOrderContent(machine, kitchen.GetKitchenwareOrderType(machine));
    if (process->AutoActive()) activeOrders[order.OrderID] = order;
    process->AddOrderInfo(order);
}

void OrderControl::OnOrderProcessCompleted(core::MessageArgs arguments)
{
    const int id = arguments[1].Get<int>();
    if (activeOrders.erase(id) > 0)
        core::CLog::Log(engine::Format("移除订单： OrderID:{0}", id));
    else
        core::CLog::Error(engine::Format("移除订单失败：未找到订单流程 OrderID:{0}", id));
}

void OrderControl::Clear()
{
    nextOrderId = 0;
    activeOrders.clear();
}

}  // namespace game
