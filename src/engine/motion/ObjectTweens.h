#pragma once

#include "engine/motion/Tween.h"
#include "engine/scene/SceneObject.h"

namespace engine {

enum class Along { X, Y, Z };

Tween TweenPosition(SceneObject& object, glm::vec3 end, float seconds);
Tween TweenPosition(SceneObject& object, Along axis, float end, float seconds);
Tween TweenLocalPosition(SceneObject& object, glm::vec3 end, float seconds);
Tween TweenLocalPosition(SceneObject& object, Along axis, float end, float seconds);
Tween TweenLocalScale(SceneObject& object, glm::vec3 end, float seconds);
/// Degrees about each axis; they run as they are given, full turns included.
Tween TweenLocalRotation(SceneObject& object, glm::vec3 end, float seconds);
/// Swings the rotation to these degrees and back over to the other side, ever less, until it is as before.
Tween SwingLocalRotation(SceneObject& object, glm::vec3 degrees, float seconds, int swings);

}  // namespace engine
