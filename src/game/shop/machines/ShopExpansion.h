#pragma once

#include <span>

#include "core/frame/IControl.h"
#include "engine/base/BigInteger.h"

namespace game {

/// The way to the next shop: it is open once all machines are at their top level and the player holds the price. The
/// price is never taken.
class ShopExpansion : public core::ControlBase<ShopExpansion> {
public:
    void InitShopExpandData();  ///< a map was opened
    void Clear();               ///< and left
    bool IsCanShopExpand() const;
    const engine::BigInteger& ExpandPrice() const { return expandPrice; }

    /// Sets out for the next shop. Once: false if it can't, or is on the way already. The reward comes as the old shop
    /// is left, so that no save has it without the new one: it could be had again.
    bool Expand();
    static void AddExpandReward(std::span<const int> reward);  ///< item and count; keys of boxes only

private:
    void OnGoldChange(const engine::BigInteger&);

    engine::BigInteger expandPrice;
    int expandingFrom = 0;
};

}  // namespace game
