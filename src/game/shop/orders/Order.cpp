/*
 * Fills in orders and passes the staff's questions on to whoever placed them. An `Order` finds its
 * process by number to learn where its tip belongs, while an `OrderProcess` holds the bound
 * objects and forwards each call to its owner. Binding comes first: without it there is no anchor
 * for the tip and no owner to answer.
 */
#include "game/shop/orders/Order.h"

#include <cmath>

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "game/progression/boosts/ShopBuffControl.h"
#include "game/shop/orders/OrderProcessControl.h"
#include "game/shop/tips/UITipsControl.h"

namespace game {

void Order::SetOrderContent(int kitchenwareId, game::OrderType type)
{
    KitchenwareID = kitchenwareId;
    // A type outside the enum is only reported; it is still stored and sent on with the tip.
    if (type < OrderType::None || type > OrderType::SelfService)
        core::CLog::Warning(engine::Format("id为{0} 的厨具没有正确配置设施订单类型", kitchenwareId));
    OrderType = type;
    // `OrderProcessID` must be set by now. With the initial -1 no process is found, and the order
    // gets its content but no tip.
    const OrderProcess* process = OrderProcessControl::I().GetOrderProcess(OrderProcessID);
    engine::SceneObject* anchor = process ? process->GetBindTrans(0) : nullptr;
    if (!anchor) return;
    BindTip.Send(UITipType::OrderInfo, BindTipData{anchor, {OrderID, KitchenwareID, OrderType}});
}

std::string Order::ToText() const { return engine::Format("OrderID:{0}-OrderProcessID:{1}", OrderID, OrderProcessID); }

void OrderProcess::Bind(std::vector<engine::Ref<engine::SceneObject>> anchors, IOrderOwner& orderOwner,
                        bool isAutomatic)
{
    // An empty list leaves an earlier binding as it was.
    if (anchors.empty()) return core::CLog::Error("绑定对象参数异常");
    objects = std::move(anchors);
    owner = orderOwner;
    autoActive = isAutomatic;
}

engine::SceneObject* OrderProcess::GetBindTrans(std::size_t index) const
{
    // With nothing bound the result is null, whereas an index past the end gives the first object:
    // with two objects, index 5 logs an error and returns object 0.
    if (objects.empty()) return core::CLog::Error("绑定对象集合未被赋值"), nullptr;
    if (index < objects.size()) return objects[index].Get();
    core::CLog::Error(engine::Format("索引:{0}超出绑定对象集合", index));
    return objects.front().Get();
}

void OrderProcess::HandleReveiveOrder() const
{
    if (owner) owner->ReveiveOrder();
}

void OrderProcess::ReveiveOrderCompleted() const
{
    if (owner) owner->ReveiveOrderCompleted();
}

glm::vec3 OrderProcess::GetRequestServicePos(const glm::vec3& from) const
{
    return owner ? owner->GetOrderRequestServicePos(from) : glm::vec3(0);
}

glm::vec3 OrderProcess::GetReceiveServicePos(const glm::vec3& from) const
{
    return owner ? owner->GetOrderReceiveServicePos(from) : glm::vec3(0);
}

glm::vec3 OrderProcess::GetLookAtPos() const { return owner ? owner->GetLookAtPos() : glm::vec3(0); }

glm::vec3 OrderProcess::GetEarnsPos(const glm::vec3& from) const
{
    return owner ? owner->GetOrderEarnsPos(from) : glm::vec3(0);
}

glm::vec3 OrderProcess::GetEarnsGoldTipPos() const { return owner ? owner->GetOrderEarnsGoldTipPos() : glm::vec3(0); }

engine::Task<> OrderProcess::ViewMenu()
{
    // Cuts the time down to whole milliseconds: 1.2345 s becomes 1234 ms, so the wait is 1.234 s.
    const double milliseconds = std::floor(ShopBuffControl::I().AcceptOrderTime() * 1000.0);
    co_await engine::Seconds(milliseconds / 1000);
}

}  // namespace game
