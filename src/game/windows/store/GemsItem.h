#pragma once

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

    ShopGemsConfig gems;
};

class GemsItem : public ShopSection {
public:
    GemsItem() : ShopSection("ShopUI.Gems") {}

protected:
    void Awake() override;
};

}  // namespace game
