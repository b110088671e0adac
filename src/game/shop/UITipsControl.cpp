/*
 * Keeps a stock of bubbles for each kind and moves them along with things in the scene. TakeItem
 * lends a hidden bubble, Bind ties it to an object, Updata places it again in each frame, and
 * PushBackTipItem unties it and puts it back. Order bubbles come and go by messages, the others by
 * direct calls. The stock owns the bubbles throughout; whoever borrows one holds a bare pointer or
 * a Ref. New bubbles need the layer that PreLoad opens.
 */
#include "game/shop/UITipsControl.h"

#include <algorithm>

#include "engine/tasks/Wait.h"
#include "game/flow/GameNames.h"
#include "game/flow/PlayerDataControl.h"
#include "game/flow/ScreenPlaces.h"
#include "game/progression/boosts/ShopBuffControl.h"
#include "game/windows/tips/HudTipUI.h"
#include "game/windows/tips/TipItems.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Handler = core::MsgDispatcher::EventHandler;
using Self = UITipsControl;

// In units of the canvas.
constexpr glm::vec2 kWaitingOffset{0, 135};
constexpr glm::vec2 kOrderOffset{0, 80};

// 14 bubbles in all; at two frames each, PreLoad spreads them over about 28 frames.
constexpr std::pair<UITipType, int> kMadeAhead[] = {
    {UITipType::EarnsInfo, 4}, {UITipType::KitchenwareInfo, 4}, {UITipType::OrderInfo, 4}, {UITipType::Waiting, 2}};

}  // namespace

void UITipsControl::OnInit()
{
    core::MsgDispatcher::AddEventListener(GlobalEventType::BindTip, Handler::To<&Self::OnBindFoodOrder>(this));
    core::MsgDispatcher::AddEventListener(GlobalEventType::OrderProcessCompleted,
                                          Handler::To<&Self::OnOrderOver>(this));
    core::MsgDispatcher::AddEventListener(GlobalEventType::HideUIOrderTip, Handler::To<&Self::OnOrderOver>(this));
}

void UITipsControl::OnDispose()
{
    // Mirrors OnInit: the same event, method and object for each listener.
    core::MsgDispatcher::RemoveEventListener(GlobalEventType::BindTip, Handler::To<&Self::OnBindFoodOrder>(this));
    core::MsgDispatcher::RemoveEventListener(GlobalEventType::OrderProcessCompleted,
                                             Handler::To<&Self::OnOrderOver>(this));
    core::MsgDispatcher::RemoveEventListener(GlobalEventType::HideUIOrderTip, Handler::To<&Self::OnOrderOver>(this));
    ControlBase::OnDispose();
}

engine::Task<> UITipsControl::PreLoad()
{
    HudTipUI* window = ui::UIModule::I().Show<HudTipUI>();
    if (!window) co_return;
    hudTipUI = *window;
    co_await window->Await();
    for (const auto& [type, count] : kMadeAhead) {
        // All bubbles of a kind stay out until the last one is made. Put back at once, the first
        // would be lent again in the next round, and the stock would hold one instead of four.
        std::vector<ui::BaseItem*> made;
        for (int i = 0; i < count && hudTipUI; ++i) {
            if (ui::BaseItem* item = TakeItem(type)) made.push_back(item);
            co_await engine::Frames(2);
        }
        for (ui::BaseItem* item : made) PushBackTipItem(type, *item);
    }
}

// --- lending ---------------------------------------------------------------------------------------------------

ui::BaseItem* UITipsControl::TakeItem(UITipType type)
{
    Stock& stock = stocks[type];
    std::unique_ptr<ui::BaseItem> item;
    if (!stock.free.empty()) {
        // Taken from the front and put back at the end, so the one that has rested longest goes
        // out first. A new one is made only when none is free.
        item = std::move(stock.free.front());
        stock.free.pop_front();
    } else if (hudTipUI) {
        item = hudTipUI->ProduceItem(type);
    }
    if (!item) return nullptr;
    item->SetVisible(false);
    // The pointer handed out stays valid after the move, since only the unique_ptr changes its
    // place, not the bubble.
    stock.used.push_back(std::move(item));
    return stock.used.back().get();
}

/// Only an item that is out can come back.
void UITipsControl::PushBackTipItem(UITipType type, ui::BaseItem& item)
{
    Stock& stock = stocks[type];
    const auto place =
        std::find_if(stock.used.begin(), stock.used.end(), [&](const auto& each) { return each.get() == &item; });
    // A second return of the same bubble ends here, so it can't get into the free list twice.
    if (place == stock.used.end()) return;
    item.SetVisible(false);
    // Otherwise the next borrower's bubble would still be pulled to the former object.
    std::erase_if(bindings, [&](const Binding& binding) { return binding.item == &item; });
    stock.free.push_back(std::move(*place));
    stock.used.erase(place);
}

void UITipsControl::Clear()
{
    // With orderTips empty, a late message about an old order finds nothing to put back. The loop
    // below ends because each return takes the front bubble out of used.
    bindings.clear();
    orderTips.clear();
    for (auto& [type, stock] : stocks)
        while (!stock.used.empty()) PushBackTipItem(type, *stock.used.front());
}

// --- following -------------------------------------------------------------------------------------------------

void UITipsControl::Bind(ui::BaseItem& item, engine::SceneObject& over, glm::vec2 offset)
{
    bindings.push_back({item, over, offset});
    // Placed at once, so it doesn't wait for the next Updata at its former position.
    Place(bindings.back());
}

void UITipsControl::ChangeBind(ui::BaseItem& item, engine::SceneObject& over, glm::vec2 offset)
{
    // One binding for each item: with two, both would set its position in each frame and the later
    // one would win.
    std::erase_if(bindings, [&](const Binding& binding) { return binding.item == &item; });
    Bind(item, over, offset);
}

void UITipsControl::Place(const Binding& binding)
{
    // If only the object is gone, the bubble stays where it was last placed and its binding
    // remains.
    if (!binding.item || !binding.item->gameObject || !binding.over) return;
    const glm::vec2 point = OnCanvas(binding.over->transform.Position()) + binding.offset;
    binding.item->gameObject->transform.SetLocalPosition({point, 0});
}

void UITipsControl::Updata(float, float)
{
    // Hidden bubbles are dropped before placing, so whoever shows one again has to bind it again.
    std::erase_if(bindings, [](const Binding& binding) {
        return !binding.item || !binding.item->gameObject || !binding.item->gameObject->ActiveInHierarchy();
    });
    for (const Binding& binding : bindings) Place(binding);
}

// --- the kinds -------------------------------------------------------------------------------------------------

void UITipsControl::WaitingMakeFood(engine::SceneObject& over, float seconds)
{
    auto* item = GetTipItem<WaitingItem>(UITipType::Waiting);
    if (!item) return;
    Bind(*item, over, kWaitingOffset);
    // The callback puts the bubble back into the stock, which also ends its binding.
    item->StartWaiting(seconds, {item, [this, item] { PushBackTipItem(UITipType::Waiting, *item); }});
}

void UITipsControl::WaitingAcceptOrder(engine::SceneObject& over)
{
    // The same time that OrderProcess::ViewMenu waits, which cuts it to whole milliseconds.
    WaitingMakeFood(over, ShopBuffControl::I().AcceptOrderTime());
}

KitchenwareTagItem* UITipsControl::KitchenwareTag(engine::SceneObject& over, glm::vec2 offset)
{
    auto* item = GetTipItem<KitchenwareTagItem>(UITipType::KitchenwareInfo);
    if (!item) return nullptr;
    item->SetVisible(true);
    Bind(*item, over, offset);
    return item;
}

void UITipsControl::ShowTxtTipAtPos(const glm::vec3& place, const engine::BigInteger& amount)
{
    if (auto* item = GetTipItem<TxtEarnItem>(UITipType::EarnsInfo)) {
        item->SetGoldEarn(amount);
        // Placed once and not bound, so Updata doesn't pull it back while it rises.
        item->gameObject->transform.SetLocalPosition({OnCanvas(place), 0});
        item->Rise({item, [this, item] { PushBackTipItem(UITipType::EarnsInfo, *item); }});
    }
    // Outside the condition: the gold is paid even if there was no bubble to show it.
    PlayerDataControl::I().AddGold(amount);
}

void UITipsControl::OnBindFoodOrder(core::MessageArgs arguments)
{
    // The kind is checked first, because only an OrderInfo message is known to carry BindTipData
    // as its second argument.
    if (arguments[0].Get<UITipType>() != UITipType::OrderInfo) return;
    const auto& order = arguments[1].Get<BindTipData>();
    // Without an object to follow, no bubble is taken out of the stock.
    auto* item = order.trans ? GetTipItem<FoodDetailItem>(UITipType::OrderInfo) : nullptr;
    if (!item) return;
    item->BindOrder(order.BaseOrderData);
    Bind(*item, *order.trans, kOrderOffset);
    orderTips[order.BaseOrderData.OrderID] = *item;
}

void UITipsControl::OnOrderOver(core::MessageArgs arguments)
{
    // Serves both the completed and the hide message, with the order's id as second argument.
    // Whichever comes first removes the entry, and the other then finds none.
    const auto tip = orderTips.find(arguments[1].Get<int>());
    if (tip == orderTips.end()) return;
    if (tip->second) PushBackTipItem(UITipType::OrderInfo, *tip->second);
    orderTips.erase(tip);
}

}  // namespace game
