#include "game/shop/tips/HudTipUI.h"

#include <algorithm>

#include "game/base/GameNames.h"

namespace game {
namespace {

/// A copy below the parent. Without one the original itself, of which there is no other.
template <class Item>
std::unique_ptr<ui::BaseItem> Make(const ui::Outlet<Item>& original, const ui::Outlet<>* parent = nullptr)
{
    if (!original || (parent && !*parent)) return nullptr;
    auto item = std::make_unique<Item>();
    if (parent)
        item->Instantiate(*original, **parent);
    else
        item->InstantiateNoNewItem(*original);
    return item;
}

}  // namespace

void HudTipUI::Awake()
{
    for (const auto& original : std::initializer_list<engine::Ref<engine::SceneObject>>{
             waiting, tag, order, earning, fortuneCat, catHelper, makeTheBed, praise})
        if (original) original->SetActive(false);
    listeners.Add<&HudTipUI::OnFoodTip>(this, GlobalEventType::FoodTip);
    listeners.Add<&HudTipUI::OnRecycleAll>(this, GlobalEventType::CheckMapPassAndAllPackEntryTip);
}

std::unique_ptr<ui::BaseItem> HudTipUI::ProduceItem(UITipType type) const
{
    switch (type) {
        case UITipType::Waiting:
            return Make(waiting, &waitings);
        case UITipType::KitchenwareInfo:
            return Make(tag, &tags);
        case UITipType::OrderInfo:
            return Make(order, &orders);
        case UITipType::EarnsInfo:
            return Make(earning, &earnings);
        case UITipType::FortuneCatInfo:
            return Make(fortuneCat);
        case UITipType::CatHelperTipInfo:
            return Make(catHelper);
        case UITipType::MakeTheBedTipInfo:
            return Make(makeTheBed, &bedSigns);
    }
    return nullptr;
}

// --- praise ----------------------------------------------------------------------------------------------------

void HudTipUI::OnFoodTip(int kinds, const glm::vec3& place)
{
    const bool both = kinds == (FoodTipItem::Perfect | FoodTipItem::Instant);
    if (kinds & FoodTipItem::Perfect) ShowFoodTip(FoodTipItem::Perfect, place, 0);
    if (kinds & FoodTipItem::Instant) ShowFoodTip(FoodTipItem::Instant, place, both ? 0.5f : 0);
}

void HudTipUI::ShowFoodTip(FoodTipItem::Kind kind, const glm::vec3& place, float delay)
{
    if (idleFoodTips.empty()) {
        if (!praise) return;
        idleFoodTips.push_back(std::make_unique<FoodTipItem>());
        idleFoodTips.back()->Instantiate(*praise, *praise->Parent());
    }
    foodTips.push_back(std::move(idleFoodTips.back()));
    idleFoodTips.pop_back();
    FoodTipItem& tip = *foodTips.back();
    tip.SetData(kind, place, delay, {this, [this, &tip] { Recycle(tip); }});
}

void HudTipUI::Recycle(FoodTipItem& tip)
{
    const auto place = std::find_if(foodTips.begin(), foodTips.end(), [&](auto& each) { return each.get() == &tip; });
    if (place == foodTips.end()) return;
    tip.SetVisible(false);
    idleFoodTips.push_back(std::move(*place));
    foodTips.erase(place);
}

void HudTipUI::OnRecycleAll()
{
    while (!foodTips.empty()) Recycle(*foodTips.front());
}

}  // namespace game
