/*
 * Declares the window for choosing a dish and the item that stands for one dish in it. The window
 * owns its items and binds their taps itself, so an item only shows an icon and knows nothing of
 * the choice.
 */
#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "game/windows/widgets/MaskedUI.h"
#include "ui/view/BaseItem.h"

namespace game {

/// A dish to choose.
class PublicityItem : public ui::BaseItem {
public:
    void SetData(int foodId) const;

private:
    ui::Outlet<engine::Image> icon{this, "ImgIcon"};
};

/// Which dish shall be promoted?
class PublicityUI : public MaskedUI {
public:
    static void Describe(engine::TypeBuilder<PublicityUI>& type)
    {
        type.Name("Game.UI.Shop.PublicityUI").Base<MaskedUI>();
    }
    PublicityUI() : MaskedUI(ui::EUINode::UITip) {}

protected:
    void Awake() override;
    void OpenLater() override;

private:
    void AddDish(int foodId);
    void FitPanel() const;
    void Choose(int foodId);

    ui::Outlet<engine::RectTransform> panel{this, "Panel"};
    ui::Outlet<engine::ScrollView> scrollView{this, "ScrollView"};
    ui::Outlet<engine::GridLayout> content{this, "Content"};
    // The template from the layout; it is copied for each dish and never shown as one.
    ui::Outlet<PublicityItem> original{this, "PublicityItem"};
    // Owns the copies, which therefore live as long as the window.
    std::vector<std::unique_ptr<PublicityItem>> dishes;
};

}  // namespace game
