/*
 * Gives an order its machine and kind and announces it by a BindTip message, so that a bubble can
 * appear over the first anchor of its process. The process takes its anchors through Bind, which
 * has to come before GetBindTrans can answer. ViewMenu is a plain wait that the token can cancel.
 */
#include "game/shop/Order.h"

#include <cmath>

#include "core/log/CLog.h"
#include "core/messages/MsgDispatcher.h"
#include "engine/base/Format.h"
#include "game/flow/GameNames.h"
#include "game/progression/boosts/ShopBuffControl.h"
#include "game/shop/OrderProcessControl.h"
#include "game/shop/UITipsControl.h"

namespace game {

void Order::SetOrderContent(int kitchenwareId, game::OrderType type)
{
    // OrderProcessID has to be set before this, as it finds the anchor. Without an anchor the
    // order keeps its content, but no message goes out.
    KitchenwareID = kitchenwareId;
    OrderType = type;
    const OrderProcess* process = OrderProcessControl::I().GetOrderProcess(OrderProcessID);
    engine::SceneObject* anchor = process ? process->GetBindTrans(0) : nullptr;
    if (!anchor) return;
    core::MsgDispatcher::SendMessage(GlobalEventType::BindTip, UITipType::OrderInfo,
                                     BindTipData{anchor, {OrderID, KitchenwareID, OrderType}});
}

std::string Order::ToText() const { return engine::Format("OrderID:{0}-OrderProcessID:{1}", OrderID, OrderProcessID); }

void OrderProcess::Bind(std::vector<engine::Ref<engine::SceneObject>> anchors, IOrderOwner& orderOwner,
                        bool isAutomatic)
{
    // A refused call leaves the former anchors, owner and flag as they were.
    if (anchors.empty()) return core::CLog::Error("绑定对象参数异常");
    objects = std::move(anchors);
    owner = orderOwner;
    autoActive = isAutomatic;
}

engine::SceneObject* OrderProcess::GetBindTrans(std::size_t index) const
{
    if (objects.empty()) return core::CLog::Error("绑定对象集合未被赋值"), nullptr;
    if (index < objects.size()) return objects[index].Get();
    // With 3 anchors, index 5 is logged and answered with the first one.
    core::CLog::Error(engine::Format("索引:{0}超出绑定对象集合", index));
    return objects.front().Get();
}

engine::Task<> OrderProcess::ViewMenu(engine::CancelToken token)
{
    // Cut to whole milliseconds: 1.2345 seconds become 1.234.
    const double milliseconds = std::floor(ShopBuffControl::I().AcceptOrderTime() * 1000.0);
    co_await engine::Seconds(milliseconds / 1000, token);
}

}  // namespace game
