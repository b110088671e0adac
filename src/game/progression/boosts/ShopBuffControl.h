#pragma once

#include "core/frame/IControl.h"

namespace game {

/// Boosts that raise the price of food for a while, and buffs that grow with their level. None runs yet.
class ShopBuffControl : public core::ControlBase<ShopBuffControl> {
public:
    void AutoHandleAddition() {}
    void CheckState() {}
    float AcceptOrderTime() const;  ///< seconds

    // What multiplies every price.
    float Earns2AdditionForever = 1;
    float Earns2Addition = 1;
    float Earns5Addition = 1;
    bool IsInEarnsBuff = false;
    float EarnsBuffRate() const { return 1; }
};

}  // namespace game
