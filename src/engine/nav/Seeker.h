#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace engine {

/// Searches paths for its object.
class Seeker : public Component {
public:
    static void Describe(TypeBuilder<Seeker>& type) { type.Name("Engine.Seeker").Base<Component>(); }

    /// The points of a path, found a little later. It ends at the destination, or else at the point nearest to it that
    /// can be reached. Empty if there is no ground to walk on.
    Task<std::vector<glm::vec3>> Search(glm::vec3 from, glm::vec3 to);
};

}  // namespace engine
