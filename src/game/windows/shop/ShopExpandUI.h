#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/base/tables/LevelTables.h"
#include "game/windows/widgets/MaskedUI.h"
#include "game/windows/widgets/TwoLabels.h"
#include "ui/view/BaseItem.h"

namespace game {

/// A shop by picture and name. Without one to show, something is still to come.
class ShopExpandItem : public ui::BaseItem {
public:
    void SetData(const LevelConfig* level) const;

private:
    ui::Outlet<engine::Image> icon{this, "ImgIcon"};
    ui::Outlet<engine::Label> nameText{this, "TxtName"};
};

/// This shop and the next one, and what it takes to open that.
class ShopExpandUI : public MaskedUI {
public:
    static void Describe(engine::TypeBuilder<ShopExpandUI>& type)
    {
        type.Name("Game.UI.Shop.ShopExpandUI").Base<MaskedUI>();
    }
    ShopExpandUI() : MaskedUI(ui::EUINode::UITip) {}

protected:
    void Awake() override;

private:
    void ShowReward(const LevelConfig& level) const;
    void ShowButton() const;
    void OnShopExpandAble() { ShowButton(); }
    void Expand();

    ui::PlacedItem<ShopExpandItem> here{this, "ShopExpandItem"}, next{this, "ShopExpandItemNew"};
    ui::Outlet<engine::RectTransform> panel{this, "Panel"};
    ui::Outlet<> desText{this, "TxtDes"}, reward{this, "Reward"};
    ui::Outlet<engine::Label> rewardText{this, "TxtReward"}, tipText{this, "TxtTip"};
    ui::Outlet<engine::Button> mapButton{this, "BtnMap"}, expandButton{this, "BtnExpand"};
    TwoLabels expandText{this, "TxtExpand", "TxtExpandDisable"};
};

}  // namespace game
