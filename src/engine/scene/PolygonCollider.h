#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace engine {

/// A flat shape on its object's x and y, for things that can be tapped only within their outline.
class PolygonCollider final : public Component {
public:
    static void Describe(TypeBuilder<PolygonCollider>& type);

    void SetPoints(std::vector<glm::vec2> corners) { points = std::move(corners); }  ///< in the object's own space

    bool Contains(glm::vec2 worldPoint) const;

private:
    std::vector<glm::vec2> points;
};

}  // namespace engine
