#pragma once

#include "engine/base/Actions.h"

namespace game {

/// What testers can do to the running game: change purses and levels, end it in every way, and print where it stands.
void AddGameActions(engine::Actions& actions);

}  // namespace game
