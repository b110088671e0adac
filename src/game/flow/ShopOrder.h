#pragma once

#include "engine/scene/SceneObject.h"

namespace game {

// How a shop is opened and left: one list of all its parts.

/// Turns a freshly loaded map into a running shop. A missing object costs its own step and a line in the log.
void FillShop(engine::SceneObject& map);
/// Everybody goes, and nothing of this shop comes along into the next.
void ClearShop();

}  // namespace game
