#pragma once

#include "core/frame/IControl.h"

namespace game {

/// What the cats wear. They have nothing to put on yet.
class DecorationControl : public core::ControlBase<DecorationControl> {
public:
    float DecorationAllAdditional = 0;  ///< percent that the worn pieces add to every price
};

}  // namespace game
