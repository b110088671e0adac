/*
 * Lists the unlocked dishes and starts the promotion of the one tapped. Awake copies the template
 * for each dish, hides it and then fits the panel; scrolling waits for OpenLater.
 */
#include "game/windows/shop/PublicityUI.h"

#include <algorithm>

#include "game/progression/boosts/ShopPublicityControl.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/windows/widgets/AddCopy.h"
#include "ui/extension/UIExtension.h"

namespace game {

void PublicityItem::SetData(int foodId) const
{
    ui::UIExtension::SetTexturesSprite(icon, KitchenwareControl::I().GetKitchenwareIconResPath(foodId));
}

void PublicityUI::Awake()
{
    MaskedUI::Awake();
    // A copy, so that sorting by id leaves the control's own list in its order.
    std::vector<int> served = KitchenwareControl::I().UnlockKitchenwareIDList;
    std::sort(served.begin(), served.end());
    for (const int dish : served) AddDish(dish);
    original.SetActive(false);
    FitPanel();
    scrollView->SetEnabled(false);
}

/// A shop with few dishes gets a small window.
void PublicityUI::FitPanel() const
{
    constexpr float kAroundDishes = 300;
    // Needs the dishes in place, since it measures them: content 400 high gives a panel of 700.
    panel->SetSize(engine::Axis::Vertical, kAroundDishes + content->ContentSize().y);
}

void PublicityUI::AddDish(int foodId)
{
    const PublicityItem& dish = AddCopy(dishes, *original);
    dish.SetData(foodId);
    // The id is captured by value, as the tap comes long after AddDish has returned.
    ui::UIExtension::AddClick(dish.gameObject, ui::UIExtension::Action{this, [=, this] { Choose(foodId); }});
}

void PublicityUI::Choose(int foodId)
{
    ShopPublicityControl::I().StartPublicity(foodId);
    CloseSelf();
}

void PublicityUI::OpenLater() { scrollView->SetEnabled(true); }

}  // namespace game
