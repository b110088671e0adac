/*
 * Owns the order processes in a map by number and gives out references and pointers to them. These
 * stay good until the process is dropped, completed or cleared.
 */
#include "game/shop/orders/OrderProcessControl.h"

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "game/base/GameNames.h"
#include "game/shop/orders/OrderControl.h"

namespace game {

void OrderProcessControl::OnInit()
{
    listeners.Add<&OrderProcessControl::OnOrderProcessCompleted>(this, GlobalEventType::OrderProcessCompleted);
}

OrderProcess& OrderProcessControl::ProduceOrderProcess()
{
    // Counts up first, so the first number is 1. The lookup creates an empty slot, which the next
    // line fills.
    auto& process = orderProcesses[++lastOrderProcessId];
    process = std::make_unique<OrderProcess>(lastOrderProcessId);
    return *process;
}

OrderProcess* OrderProcessControl::GetOrderProcess(int id)
{
    const auto place = orderProcesses.find(id);
    if (place != orderProcesses.end()) return place->second.get();
    core::CLog::Error(engine::Format("获取流程失败！未找到ID为{0}的订单流程", id));
    return nullptr;
}

void OrderProcessControl::Drop(const OrderProcess& process)
{
    // The order belongs to the process, so its number has to be read before the erase destroys
    // both.
    if (process.Order()) OrderControl::I().Drop(process.Order()->OrderID);
    orderProcesses.erase(process.OrderProcessID);
}

/// A customer on foot drops its process when it has left; others have ended before.
void OrderProcessControl::OnOrderProcessCompleted(int id, int)
{
    if (orderProcesses.erase(id) == 0) core::CLog::Error(engine::Format("回收流程失败！未找到ID为{0}的订单流程", id));
}

void OrderProcessControl::Clear()
{
    // Numbers start at 1 again, so one remembered from before can name a different process
    // afterwards.
    lastOrderProcessId = 0;
    orderProcesses.clear();
}

}  // namespace game
