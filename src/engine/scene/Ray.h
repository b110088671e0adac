/*
 * A starting point and a direction, with the point at a given distance.
 */
#pragma once

#include <glm/glm.hpp>

namespace engine {

struct Ray {
    glm::vec3 origin{0};
    glm::vec3 direction{0, 0, 1};  ///< of length 1

    glm::vec3 At(float distance) const { return origin + direction * distance; }
};

}  // namespace engine
