/*
 * Makes an order for a process, with a random unlocked machine or the default one while none is
 * unlocked, and hands it over.
 */
#include "game/shop/OrderControl.h"

#include "engine/base/Random.h"
#include "game/progression/KitchenwareControl.h"

namespace game {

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
    // Comes after both ids, because it looks up the anchor by OrderProcessID and sends OrderID
    // along, and before the copies below, which need the content.
    order.SetOrderContent(machine, kitchen.GetKitchenwareOrderType(machine));
    if (process->AutoActive()) activeOrders[order.OrderID] = order;
    process->AddOrderInfo(order);
}

void OrderControl::Clear()
{
    nextOrderId = 0;
    activeOrders.clear();
}

}  // namespace game
