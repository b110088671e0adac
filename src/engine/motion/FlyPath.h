#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

namespace engine {

/// A smooth line through the places of its object's children, measured along its way.
class FlyPath : public Component {
public:
    static void Describe(TypeBuilder<FlyPath>& type) { type.Name("Engine.FlyPath").Base<Component>(); }

    struct Place {
        glm::vec3 position{0};
        glm::vec3 direction{0, 1, 0};
    };
    /// Follows the children to where they are now.
    void Measure();
    float Length() const { return points.empty() ? 0 : points.back().distance; }
    Place At(float distance) const;  ///< stops at the ends

    struct Point {
        glm::vec3 position;
        float distance;
    };
    const std::vector<Point>& Vertices() const { return points; }  ///< close to one another

private:
    std::vector<Point> points;
};

}  // namespace engine
