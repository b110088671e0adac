#pragma once

#include "engine/base/Actions.h"

namespace app {

/// Stands in for the game until it comes: one screen that shows the framework at work. Gold is a save record, play time
/// runs while the game does, and buttons earn, pause and change the player.
class TrialGame {
public:
    static void AddActions(engine::Actions& actions);
    static void Start();
};

}  // namespace app
