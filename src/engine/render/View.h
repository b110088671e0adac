#pragma once

#include <glm/glm.hpp>

namespace engine {

/// What a camera sees, as far as drawing needs it.
struct View {
    glm::mat4 toCamera{1};  ///< from the world; the camera looks along -z
    glm::mat4 projection{1};
    glm::ivec2 pixels{1};  ///< size of the picture
    bool shadows = true;
    bool mirrored = false;  ///< fronts turn the other way round

    glm::mat4 ToClip() const { return projection * toCamera; }
    glm::vec3 Direction() const { return -glm::vec3(toCamera[0].z, toCamera[1].z, toCamera[2].z); }
    bool Perspective() const { return projection[3][3] == 0; }
};

}  // namespace engine
