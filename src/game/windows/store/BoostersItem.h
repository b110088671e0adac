#pragma once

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

    ShopBoostersConfig booster;
};

class BoostersItem : public ShopSection {
public:
    BoostersItem() : ShopSection("ShopUI.Boosters") {}

protected:
    void Awake() override;
};

}  // namespace game
