#pragma once

#include "core/frame/IControl.h"

namespace game {

/// How long taking an order takes.
class ShopBuffControl : public core::ControlBase<ShopBuffControl> {
public:
    float AcceptOrderTime() const;  ///< seconds
};

}  // namespace game
