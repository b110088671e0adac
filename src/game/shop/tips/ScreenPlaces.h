#pragma once

#include "engine/ui/Graphic.h"

namespace game {

/// Where a place of the shop shows on the interface: a point of the windows' root. (0, 0) without cameras.
glm::vec2 WorldPositionToScreenPos(const glm::vec3& worldPlace);

/// Whether a part of the interface shows at a point of the screen. The surface that hears all touches lies above what
/// stands over the shop, so nothing there can be a button.
bool ShowsAt(const engine::Graphic& part, glm::vec2 screenPoint);

/// This high on a canvas of the design's height, and in proportion on others.
glm::vec2 Upwards(float height);

/// Moves a part of something that shows over a place sideways, for as far as it would leave the picture.
void ClampInScreen(engine::RectTransform& part, const glm::vec3& worldPlace, float offset);

}  // namespace game
