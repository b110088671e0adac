#include "game/windows/shop/PublicityUI.h"

#include <algorithm>

#include "engine/ui/Layout.h"
#include "game/progression/boosts/ShopPublicityControl.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "ui/extension/UIExtension.h"
#include "ui/view/OutletObjects.h"

namespace game {

void PublicityUI::Awake()
{
    MaskedUI::Awake();
    std::vector<int> dishes = KitchenwareControl::I().UnlockKitchenwareIDList;
    std::sort(dishes.begin(), dishes.end());
    engine::SceneObject& original = *Get("PublicityItem");
    for (const int dish : dishes) AddDish(original, dish);
    original.SetActive(false);
    FitPanel();
    Get<engine::ScrollView>("ScrollView")->SetEnabled(false);
}

/// A shop with few dishes gets a small window.
void PublicityUI::FitPanel() const
{
    constexpr float kAroundDishes = 300;
    auto* panel = Get<engine::RectTransform>("Panel");
    const auto* dishes = Get<engine::GridLayout>("Content");
    if (panel && dishes) panel->SetSize(engine::Axis::Vertical, kAroundDishes + dishes->ContentSize().y);
}

void PublicityUI::AddDish(const engine::SceneObject& original, int foodId)
{
    engine::SceneObject& item = engine::SceneObject::Copy(original, {.parent = Get("Content")});
    ui::UIExtension::SetTexturesSprite(ui::OutletObjects(&item).GetComponen<engine::Image>("ImgIcon"),
                                       KitchenwareControl::I().GetKitchenwareIconResPath(foodId));
    ui::UIExtension::AddClick(engine::Ref(item), ui::UIExtension::Action{this, [=, this] { Choose(foodId); }});
}

void PublicityUI::Choose(int foodId)
{
    ShopPublicityControl::I().StartPublicity(foodId);
    CloseSelf();
}

void PublicityUI::OpenLater() { Get<engine::ScrollView>("ScrollView")->SetEnabled(true); }

}  // namespace game
