#pragma once

#include "core/frame/IControl.h"

namespace game {

/// Airships and creatures that bring guests. None come yet.
class VehicleControl : public core::ControlBase<VehicleControl> {
public:
    void Clear();
};

}  // namespace game
