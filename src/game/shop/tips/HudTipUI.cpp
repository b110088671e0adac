#include "game/shop/tips/HudTipUI.h"

#include <algorithm>

#include "game/base/GameNames.h"

namespace game {
namespace {

struct Kind {
    UITipType type;
    const char* original;
    const char* parent;  ///< of its copies; none: there is only the original itself
    std::unique_ptr<ui::BaseItem> (*make)();
};

template <class T>
std::unique_ptr<ui::BaseItem> Make()
{
    return std::make_unique<T>();
}

constexpr Kind kKinds[] = {
    {UITipType::Waiting, "WaitingItem", "FoodWaitings", &Make<WaitingItem>},
    {UITipType::KitchenwareInfo, "KitchenwareTagItem", "KitchenwareTips", &Make<KitchenwareTagItem>},
    {UITipType::OrderInfo, "FoodDetailItem", "Orders", &Make<FoodDetailItem>},
    {UITipType::EarnsInfo, "TxtEarnItem", "Earns", &Make<TxtEarnItem>},
    {UITipType::FortuneCatInfo, "FortuneCatTipItem", nullptr, &Make<FortuneCatTipItem>},
    {UITipType::CatHelperTipInfo, "CatHelperTipItem", nullptr, &Make<CatHelperTipItem>},
    {UITipType::MakeTheBedTipInfo, "MakeTheBedTipItem", "MakeTheBedTip", &Make<MakeTheBedTipItem>},
};
constexpr const char* kFoodTip = "FoodTipItem";

}  // namespace

void HudTipUI::Awake()
{
    const auto hide = [this](const char* name) {
        if (engine::SceneObject* original = Get(name)) original->SetActive(false);
    };
    for (const Kind& kind : kKinds) hide(kind.original);
    hide(kFoodTip);
    listeners.Add<&HudTipUI::OnFoodTip>(this, GlobalEventType::FoodTip);
    listeners.Add<&HudTipUI::OnRecycleAll>(this, GlobalEventType::CheckMapPassAndAllPackEntryTip);
}

std::unique_ptr<ui::BaseItem> HudTipUI::ProduceItem(UITipType type) const
{
    const auto kind = std::find_if(std::begin(kKinds), std::end(kKinds), [&](auto& each) { return each.type == type; });
    engine::SceneObject* original = kind == std::end(kKinds) ? nullptr : Get(kind->original);
    if (!original) return nullptr;
    auto item = kind->make();
    if (!kind->parent)
        item->InstantiateNoNewItem(*original);
    else if (engine::SceneObject* parent = Get(kind->parent))
        item->Instantiate(*original, *parent);
    else
        return nullptr;
    return item;
}

// --- praise ----------------------------------------------------------------------------------------------------

void HudTipUI::OnFoodTip(core::MessageArgs arguments)
{
    const int kinds = arguments[0].Get<int>();
    const auto place = arguments[1].Get<glm::vec3>();
    const bool both = kinds == (FoodTipItem::Perfect | FoodTipItem::Instant);
    if (kinds & FoodTipItem::Perfect) ShowFoodTip(FoodTipItem::Perfect, place, 0);
    if (kinds & FoodTipItem::Instant) ShowFoodTip(FoodTipItem::Instant, place, both ? 0.5f : 0);
}

void HudTipUI::ShowFoodTip(FoodTipItem::Kind kind, const glm::vec3& place, float delay)
{
    if (idleFoodTips.empty()) {
        engine::SceneObject* original = Get(kFoodTip);
        if (!original) return;
        idleFoodTips.push_back(std::make_unique<FoodTipItem>());
        idleFoodTips.back()->Instantiate(*original, *original->Parent());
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

void HudTipUI::OnRecycleAll(core::MessageArgs)
{
    while (!foodTips.empty()) Recycle(*foodTips.front());
}

}  // namespace game
