#include "engine/scene/PolygonCollider.h"

#include "engine/scene/SceneObject.h"

namespace engine {

void PolygonCollider::Describe(TypeBuilder<PolygonCollider>& type)
{
    type.Name("Engine.PolygonCollider").Base<Component>().Field<&PolygonCollider::points>("points");
}

bool PolygonCollider::Contains(glm::vec2 worldPoint) const
{
    const float depth = GetTransform().Position().z;
    const glm::vec2 point(GetTransform().ToLocal(glm::vec3(worldPoint, depth)));
    bool inside = false;  // a line from the point to the right crosses the outline an odd number of times
    for (std::size_t i = 0; i < points.size(); ++i) {
        const glm::vec2 a = points[i], b = points[(i + 1) % points.size()];
        if ((a.y > point.y) == (b.y > point.y)) continue;
        if (point.x < a.x + (b.x - a.x) * (point.y - a.y) / (b.y - a.y)) inside = !inside;
    }
    return inside;
}

}  // namespace engine
