#pragma once

#include <optional>

#include <glm/glm.hpp>

#include "engine/render/Camera.h"
#include "engine/scene/Transform.h"

namespace engine {

/// Without a camera the screen's pixels are the world's units.
Ray ScreenRay(glm::vec2 screenPoint, const Camera* camera);
/// Where the ray meets the plane in which a transform's x and y lie, in its space. None for a plane that it misses or
/// that has no size.
std::optional<glm::vec2> MeetPlane(const Ray& ray, const Transform& plane);

}  // namespace engine
