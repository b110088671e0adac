#pragma once

#include "core/frame/IControl.h"

namespace game {

/// Asks the platform for its rating window when the player stands on the level that the settings name, and no other
/// window is open.
class InsertControl : public core::ControlBase<InsertControl> {
public:
    static void Describe(engine::TypeBuilder<InsertControl>& type) { type.Name("Game.InsertControl"); }
    engine::Task<> ShowEvaluate();
};

}  // namespace game
