#pragma once

#include "core/frame/IControl.h"

namespace game {

/// Improvements that a shop keeps, such as faster staff. None can be bought yet.
class ShopFacilityControl : public core::ControlBase<ShopFacilityControl> {
public:
    void RevertCompletedShopFacility() {}  ///< a map was opened: what was bought for it works again
};

}  // namespace game
