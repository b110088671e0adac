#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/base/tables/StoreTables.h"
#include "game/windows/store/ShopSection.h"

namespace game {

/// Diamonds for money.
class ShopGemItem : public ui::BaseItem {
public:
    void SetData(const ShopGemsConfig& row);

protected:
    void Awake() override;

private:
    int Amount() const { return gems.ProductPriceInfo[0]; }
    void AddDiamond(int count, bool redelivered);  ///< some were bought, perhaps these
    void Buy();

    ui::Outlet<engine::Button> buyButton{this, "BtnBuy"};
    ui::Outlet<engine::Label> title{this, "TxtTitle"}, amountText{this, "TxtNow"}, beforeText{this, "TxtBefore"},
        consumeText{this, "TxtConsume"};
    ui::Outlet<engine::Image> icon{this, "ImgIcon"};
    ShopGemsConfig gems;
};

class GemsItem : public ShopSection {
public:
    GemsItem() : ShopSection("ShopUI.Gems") {}

protected:
    void Awake() override;

private:
    ui::Outlet<ShopGemItem> original{this, "ShopGemItem"};
};

}  // namespace game
