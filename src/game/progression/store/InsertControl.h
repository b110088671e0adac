#pragma once

#include "core/frame/IControl.h"

namespace game {

/// Asks the platform for its rating window.
class InsertControl : public core::ControlBase<InsertControl> {
public:
    static void Describe(engine::TypeBuilder<InsertControl>& type) { type.Name("Game.InsertControl"); }
    /// Does so if the player has come to the level that the settings name, as soon as no other window is open there,
    /// and no gift on its way.
    engine::Task<> ShowEvaluate();
};

}  // namespace game
