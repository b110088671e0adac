/*
 * Declares the store section for boosters and its cell, which keeps its own copy of a table row so
 * that a later click knows the price, duration and kind.
 */
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/base/tables/StoreTables.h"
#include "game/windows/store/ShopSection.h"

namespace game {

/// A boost for diamonds: gold at once, or higher earnings for a while.
class ShopBoosterItem : public ui::BaseItem {
public:
    void SetData(const ShopBoostersConfig& row);

protected:
    void Awake() override;

private:
    void Buy();
    void EarnRightNow() const;

    ui::Outlet<engine::Button> buyButton{this, "BtnBuy"};
    ui::Outlet<engine::Label> title{this, "TxtTitle"}, desText{this, "TxtDes"}, consumeText{this, "TxtConsume"};
    ui::Outlet<engine::Image> icon{this, "ImgIcon"};
    // Filled by SetData, which must run before a click can buy anything sensible.
    ShopBoostersConfig booster;
};

class BoostersItem : public ShopSection {
public:
    BoostersItem() : ShopSection("ShopUI.Boosters") {}

protected:
    void Awake() override;

private:
    // The template that Awake hands to AddCells together with the booster table.
    ui::Outlet<ShopBoosterItem> original{this, "ShopBoosterItem"};
};

}  // namespace game
