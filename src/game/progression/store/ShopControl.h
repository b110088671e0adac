#pragma once

#include "core/frame/IControl.h"

namespace game {

/// The store of packs, boxes, boosters and diamonds. Closed as yet.
class ShopControl : public core::ControlBase<ShopControl> {
public:
    void CheckState() {}
    void CheckStartPackState() {}  ///< a good moment to offer the starter pack
};

}  // namespace game
