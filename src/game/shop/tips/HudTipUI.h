#pragma once

#include "game/shop/tips/TipItems.h"
#include "game/shop/tips/UITipsControl.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// The layer on which the bubbles stand, and where new ones are made. It praises well served dishes by itself.
class HudTipUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<HudTipUI>& type) { type.Name("Game.UI.Tip.HudTipUI").Base<ui::BaseUI>(); }
    HudTipUI() { UINode = ui::EUINode::UIMain; }

    /// None for a kind that this layer doesn't know.
    std::unique_ptr<ui::BaseItem> ProduceItem(UITipType type) const;

protected:
    void Awake() override;

private:
    using FoodTips = std::vector<std::unique_ptr<FoodTipItem>>;
    void OnFoodTip(int kinds, const glm::vec3& place);
    void OnRecycleAll();
    void ShowFoodTip(FoodTipItem::Kind kind, const glm::vec3& place, float delay);
    void Recycle(FoodTipItem& tip);

    // The originals of the bubbles, and what their copies lie below.
    ui::Outlet<WaitingItem> waiting{this, "WaitingItem"};
    ui::Outlet<KitchenwareTagItem> tag{this, "KitchenwareTagItem"};
    ui::Outlet<FoodDetailItem> order{this, "FoodDetailItem"};
    ui::Outlet<TxtEarnItem> earning{this, "TxtEarnItem"};
    ui::Outlet<FortuneCatTipItem> fortuneCat{this, "FortuneCatTipItem"};
    ui::Outlet<CatHelperTipItem> catHelper{this, "CatHelperTipItem"};
    ui::Outlet<MakeTheBedTipItem> makeTheBed{this, "MakeTheBedTipItem"};
    ui::Outlet<FoodTipItem> praise{this, "FoodTipItem"};
    ui::Outlet<> waitings{this, "FoodWaitings"}, tags{this, "KitchenwareTips"}, orders{this, "Orders"},
        earnings{this, "Earns"}, bedSigns{this, "MakeTheBedTip"};

    FoodTips idleFoodTips, foodTips;
};

}  // namespace game
