#pragma once

#include "core/frame/IControl.h"

namespace game {

/// Special properties of worn decorations, as factors that the shop asks for.
class DecorationSpecialPropertyControl : public core::ControlBase<DecorationSpecialPropertyControl> {
public:
    void InitSubModule() {}

    float AddAllSpeedUpAddition = 1;  ///< all staff; the next two come on top
    float AddWaiterSpeedUpAddition = 1;
    float AddShopManagerSpeedUpAddition = 1;
    float ReduceKitchenwarePriceAddition = 1;
};

}  // namespace game
