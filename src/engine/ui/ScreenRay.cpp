/*
 * Makes rays from screen points and meets them with a transform's plane, giving the point in units
 * of the transform's own axes.
 */
#include "engine/ui/ScreenRay.h"

namespace engine {

Ray ScreenRay(glm::vec2 screenPoint, const Camera* camera)
{
    return camera ? camera->ScreenToRay(screenPoint) : Ray{.origin = {screenPoint, 0}};
}

std::optional<glm::vec2> MeetPlane(const Ray& ray, const Transform& plane)
{
    const glm::mat4& matrix = plane.Matrix();
    const glm::vec3 right(matrix[0]), up(matrix[1]), origin(matrix[3]), normal = glm::cross(right, up);
    const float area = glm::dot(normal, normal), towards = glm::dot(ray.direction, normal);
    // Scaled by `area`, the limit judges the angle and not the plane's size. The distance may be
    // negative: a plane behind the origin is met too.
    if (area == 0 || towards * towards < 1e-12f * area) return std::nullopt;
    const glm::vec3 point = ray.origin + ray.direction * (glm::dot(origin - ray.origin, normal) / towards) - origin;
    return glm::vec2(glm::dot(glm::cross(point, up), normal), glm::dot(glm::cross(right, point), normal)) / area;
}

}  // namespace engine
