#pragma once

#include "core/frame/IControl.h"
#include "game/player/PlayerDataControl.h"

namespace game {

/// The store of packs, boxes, boosters and diamonds. Closed as yet.
class ShopControl : public core::ControlBase<ShopControl> {
public:
    /// Bought diamonds belong to the player at once, whatever the windows still show of them.
    void AddDiamond(int count) { PlayerDataControl::I().AddDiamond(count); }
    bool IsRestorBuy = false;  ///< the player restores purchases, from the settings

    void CheckState() {}
    void CheckStartPackState() {}  ///< a good moment to offer the starter pack
};

}  // namespace game
