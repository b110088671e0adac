#pragma once

#include "core/frame/IControl.h"

namespace game {

/// Advertises a dish for a while. Closed as yet.
class ShopPublicityControl : public core::ControlBase<ShopPublicityControl> {
public:
    void CheckState() {}
    void Clear() {}
};

}  // namespace game
