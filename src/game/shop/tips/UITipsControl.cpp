#include "game/shop/tips/UITipsControl.h"

#include <algorithm>

#include "core/Ports.h"
#include "engine/tasks/Wait.h"
#include "game/base/GameNames.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/boosts/ShopBuffControl.h"
#include "game/shop/effects/EffectControl.h"
#include "game/shop/floor/Table.h"
#include "game/shop/map/ElementManager.h"
#include "game/shop/tips/HudTipUI.h"
#include "game/shop/tips/ScreenPlaces.h"
#include "game/shop/tips/TipItems.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Self = UITipsControl;

constexpr std::pair<UITipType, int> kMadeAhead[] = {
    {UITipType::EarnsInfo, 4}, {UITipType::KitchenwareInfo, 4}, {UITipType::OrderInfo, 4}, {UITipType::Waiting, 2}};

}  // namespace

void UITipsControl::OnInit()
{
    core::Port<Countdowns>::Install(this);
    listeners.Add<&Self::OnBindFoodOrder>(this, BindTip);
    listeners.Add<&Self::OnOrderOver>(this, GlobalEventType::OrderProcessCompleted);
    listeners.Add<&Self::OnOrderOver>(this, GlobalEventType::HideUIOrderTip);
    listeners.Add<&Self::OnBedState>(this, BedState);
    listeners.Add<&Self::OnCatHelperTip>(this, InviteCatHelperTip);
    listeners.Add<&Self::OnShowCatHelperTip>(this, ShowCatHelperTip);
}

void UITipsControl::OnDispose()
{
    core::Port<Countdowns>::Install(nullptr);
    stocks.clear();  // they would listen on without their layer
    ControlBase::OnDispose();
}

engine::Task<> UITipsControl::PreLoad()
{
    HudTipUI* window = ui::UIModule::I().Show<HudTipUI>();
    if (!window) co_return;
    hudTipUI = *window;
    co_await window->Await();
    for (const auto& [type, count] : kMadeAhead) {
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
        item = std::move(stock.free.front());
        stock.free.pop_front();
    } else if (hudTipUI) {
        item = hudTipUI->ProduceItem(type);
    }
    if (!item) return nullptr;
    item->SetVisible(false);
    stock.used.push_back(std::move(item));
    return stock.used.back().get();
}

/// Only an item that is out can come back.
void UITipsControl::PushBackTipItem(UITipType type, ui::BaseItem& item)
{
    Stock& stock = stocks[type];
    const auto place =
        std::find_if(stock.used.begin(), stock.used.end(), [&](const auto& each) { return each.get() == &item; });
    if (place == stock.used.end()) return;
    item.SetVisible(false);
    UnRegisterUIBind(item);
    stock.free.push_back(std::move(*place));
    stock.used.erase(place);
}

std::size_t UITipsControl::PooledCount() const
{
    std::size_t count = 0;
    for (const auto& [type, stock] : stocks) count += stock.free.size() + stock.used.size();
    return count;
}

void UITipsControl::Clear()
{
    bindings.clear();
    orderTips.clear();
    makeTheBedTips.clear();
    catHelperTip = nullptr;
    for (auto& [type, stock] : stocks)
        while (!stock.used.empty()) PushBackTipItem(type, *stock.used.front());
}

// --- following -------------------------------------------------------------------------------------------------

void UITipsControl::Bind(const Binding& binding) { Place(bindings.emplace_back(binding)); }

void UITipsControl::UnRegisterUIBind(const ui::BaseItem& item)
{
    std::erase_if(bindings, [&](const Binding& binding) { return binding.item == &item; });
}

void UITipsControl::ChangeBind(ui::BaseItem& item, engine::SceneObject& over, glm::vec2 offset)
{
    UnRegisterUIBind(item);
    Bind({item, over, offset});
}

void UITipsControl::Place(Binding& binding)
{
    if (!binding.item || !binding.item->gameObject || !binding.over) return;
    const glm::vec3 place = binding.over->transform.Position();
    if (binding.seenAt != place) binding.point = WorldPositionToScreenPos(place);
    binding.seenAt = place;
    glm::vec2 point = binding.point + binding.offset;
    if (binding.staysOnScreen) {
        const float edge = ElementManager::UISize().x / 2, width = binding.item->rectTransform->Width();
        point.x = std::max(std::min(point.x, edge - width), -edge);
    }
    binding.item->gameObject->transform.SetLocalPosition({point, 0});
}

void UITipsControl::Updata(float, float)
{
    std::erase_if(bindings, [](const Binding& binding) {
        return !binding.item || !binding.item->gameObject || !binding.item->gameObject->ActiveInHierarchy();
    });
    const std::array now{WorldPositionToScreenPos({0, 0, 0}), WorldPositionToScreenPos({1, 0, 0}),
                         WorldPositionToScreenPos({0, 1, 0}), WorldPositionToScreenPos({0, 0, 1})};
    const bool stands = std::exchange(view, now) == now;
    for (Binding& binding : bindings) {
        if (!stands) binding.seenAt.reset();
        Place(binding);
    }
}

// --- the kinds -------------------------------------------------------------------------------------------------

template <class T>
T* UITipsControl::LendOver(engine::SceneObject& over, UITipType type, glm::vec2 offset)
{
    auto* item = GetTipItem<T>(type);
    if (!item) return nullptr;
    item->SetVisible(true);
    Bind({*item, over, offset});
    return item;
}

void UITipsControl::WaitingMakeFood(engine::SceneObject& over, float seconds, std::optional<glm::vec4> color,
                                    std::optional<glm::vec2> offset)
{
    auto* item = LendOver<WaitingItem>(over, UITipType::Waiting, offset.value_or(Upwards(135)));
    if (!item) return;
    item->SetColor(color);
    item->StartWaiting(seconds, {item, [this, item] { PushBackTipItem(UITipType::Waiting, *item); }});
}

void UITipsControl::WaitingAcceptOrder(engine::SceneObject& over)
{
    WaitingMakeFood(over, ShopBuffControl::I().AcceptOrderTime());
}

KitchenwareTagItem* UITipsControl::KitchenwareTag(engine::SceneObject& over, glm::vec2 offset)
{
    return LendOver<KitchenwareTagItem>(over, UITipType::KitchenwareInfo, offset);
}

TxtEarnItem* UITipsControl::TxtEarnTip(engine::SceneObject& over, glm::vec2 offset)
{
    return LendOver<TxtEarnItem>(over, UITipType::EarnsInfo, offset);
}

FortuneCatTipItem* UITipsControl::FortuneCatTip(engine::SceneObject& over, glm::vec2 offset)
{
    return LendOver<FortuneCatTipItem>(over, UITipType::FortuneCatInfo, offset);
}

void UITipsControl::ShowTxtTipAtPos(const glm::vec3& place, const engine::BigInteger& amount)
{
    if (auto* item = GetTipItem<TxtEarnItem>(UITipType::EarnsInfo)) {
        item->SetGoldEarn(amount);
        item->PushBackSelf(place);
    }
    EffectControl::I().PlayEffect(EffectControl::EffectType::GoldTip, place);
    PlayerDataControl::I().AddGold(amount);
}

// --- orders ----------------------------------------------------------------------------------------------------

void UITipsControl::OnBindFoodOrder(UITipType type, const BindTipData& order)
{
    if (type != UITipType::OrderInfo) return;
    auto* item = order.trans ? GetTipItem<FoodDetailItem>(UITipType::OrderInfo) : nullptr;
    if (!item) return;
    item->BindOrder(order.BaseOrderData);
    Bind({.item = *item, .over = order.trans, .offset = Upwards(80), .staysOnScreen = true});
    orderTips.emplace(order.BaseOrderData.OrderID, *item);
}

void UITipsControl::OnOrderOver(int, int order)
{
    const auto [first, last] = orderTips.equal_range(order);
    for (auto tip = first; tip != last; ++tip)
        if (tip->second) PushBackTipItem(UITipType::OrderInfo, *tip->second);
    orderTips.erase(order);
}

// --- beds ------------------------------------------------------------------------------------------------------

void UITipsControl::OnBedState(TableChair::TableChairState state, TableChair* seat)
{
    const auto sign = makeTheBedTips.find(seat);
    if (state == TableChair::TableChairState::Dirty && sign == makeTheBedTips.end()) {
        const auto* bed = seat->table.GetObject().GetComponentBelow<Bed>();
        if (!bed || !bed->ClearTagTrans) return;
        if (auto* item = LendOver<MakeTheBedTipItem>(*bed->ClearTagTrans, UITipType::MakeTheBedTipInfo, {0, 0}))
            makeTheBedTips[seat] = *item;
    } else if (state == TableChair::TableChairState::Clean && sign != makeTheBedTips.end()) {
        if (sign->second) PushBackTipItem(UITipType::MakeTheBedTipInfo, *sign->second);
        makeTheBedTips.erase(sign);
    }
}

// --- the invited cat -------------------------------------------------------------------------------------------

void UITipsControl::OnCatHelperTip(InviteCatHelperTipState state)
{
    if (!catHelperTip) return;
    if (state == InviteCatHelperTipState::Flash) catHelperTip->Flash();
    if (state == InviteCatHelperTipState::Hide)
        PushBackTipItem(UITipType::CatHelperTipInfo, *std::exchange(catHelperTip, nullptr));
}

bool UITipsControl::OffersHelperAt(glm::vec2 screenPoint) const
{
    return catHelperTip && catHelperTip->OffersAt(screenPoint);
}

void UITipsControl::OnShowCatHelperTip(InviteCatHelperTipState, engine::Ref<engine::SceneObject> cat)
{
    if (catHelperTip)
        catHelperTip->SetVisible(true);
    else
        catHelperTip = LendOver<CatHelperTipItem>(*cat, UITipType::CatHelperTipInfo, Upwards(120));
}

}  // namespace game
