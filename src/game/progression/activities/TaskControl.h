#pragma once

#include "core/frame/IControl.h"

namespace game {

/// The tasks of an activity. There are none yet.
class TaskControl : public core::ControlBase<TaskControl> {
public:
    void RefreshTask() {}
};

}  // namespace game
