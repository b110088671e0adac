/*
 * Draws a machine for each new order, numbers the order and hands a copy to its process. Orders of
 * automatic processes are also kept by number until they are completed or dropped. The machine
 * comes from the unlocked ones, narrowed to the type the process allows and weighted towards a
 * promoted dish.
 */
#include "game/shop/orders/OrderControl.h"

#include <algorithm>

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "game/base/ConfigMgr.h"
#include "game/base/Contains.h"
#include "game/base/GameNames.h"
#include "game/progression/boosts/ShopPublicityControl.h"
#include "game/progression/guides/GuideControl.h"
#include "game/shop/machines/KitchenwareControl.h"

namespace game {

void OrderControl::OnInit()
{
    listeners.Add<&OrderControl::OnOrderProcessCompleted>(this, GlobalEventType::OrderProcessCompleted);
}

/// A promoted dish is asked for more often than each other one.
int OrderControl::ChooseMachine(OrderType only)
{
    const KitchenwareControl& kitchen = KitchenwareControl::I();
    // A copy, since the filter below removes entries.
    std::vector<int> open = kitchen.UnlockKitchenwareIDList;
    if (only != OrderType::None)
        std::erase_if(open, [&](int machine) { return kitchen.GetKitchenwareOrderType(machine) != only; });
    // Also reached when machines are open but none has the wanted type; the default then ignores
    // that type.
    if (open.empty()) return kitchen.DefaultKitchenwareID;
    const auto promoted = ShopPublicityControl::I().TryGetPublicityFoodID();
    const bool isOffered = promoted && Contains(open, *promoted);
    const auto& settings = ConfigMgr::Instance().settingConfig;
    // The rate is the promoted dish's weight against 1 for each other. With 4 machines and a rate
    // of 3, extra is 2 and the draw runs from 0 to 6: the dish has its own slot plus 2, so 3 parts
    // of 6. Rates below 1 add nothing.
    const float extra = isOffered && settings ? std::max(settings->PublicityFoodRate - 1, 0.0f) : 0;
    const auto drawn =
        static_cast<std::size_t>(engine::Random::Shared().Range(0.0f, static_cast<float>(open.size()) + extra));
    if (drawn < open.size()) return open[drawn];
    // Without a promotion, only a draw of exactly the upper bound gets here, and the last machine
    // takes it.
    return isOffered ? *promoted : open.back();
}

void OrderControl::ProduceOrder(OrderProcess* process)
{
    if (!process) return;
    Order order;
    order.OrderID = nextOrderId++;
    // Set before the content, which looks the process up by this number.
    order.OrderProcessID = process->OrderProcessID;
    const int machine = ChooseMachine(process->orderType);
    order.SetOrderContent(machine, KitchenwareControl::I().GetKitchenwareOrderType(machine));
    if (process->AutoActive()) activeOrders[order.OrderID] = order;
    // The process stores a copy, so the order must be complete by now.
    process->AddOrderInfo(order);
    GuideControl::I().StartGuide(GudieType::UnlockKitchenware);
}

void OrderControl::OnOrderProcessCompleted(int, int id)
{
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
