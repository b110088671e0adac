#include "engine/ui/ScreenRay.h"

#include <cmath>

namespace engine {

Ray ScreenRay(glm::vec2 screenPoint, const Camera* camera)
{
    return camera ? camera->ScreenToRay(screenPoint) : Ray{.origin = {screenPoint, 0}};
}

std::optional<glm::vec2> MeetPlane(const Ray& ray, const Transform& plane)
{
    const glm::mat4& matrix = plane.Matrix();
    if (glm::determinant(matrix) == 0) return std::nullopt;
    const glm::mat4 toPlane = glm::inverse(matrix);
    const glm::vec3 origin(toPlane * glm::vec4(ray.origin, 1)), direction(toPlane * glm::vec4(ray.direction, 0));
    if (std::abs(direction.z) < 1e-6f * glm::length(direction)) return std::nullopt;
    return glm::vec2(origin - direction * (origin.z / direction.z));
}

}  // namespace engine
