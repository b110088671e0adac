#pragma once

#include "core/frame/IControl.h"

namespace game {

/// Islands that open for a limited time. Closed as yet.
class ActivityControl : public core::ControlBase<ActivityControl> {
public:
    void CheckState() {}
    void AddIsland() {}
};

}  // namespace game
