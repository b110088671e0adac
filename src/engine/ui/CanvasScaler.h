#pragma once

#include "engine/scene/Component.h"

namespace engine {

/// On the uppermost canvas: chooses its units so that a screen of the reference size has just that many of them. On a
/// screen of another shape the width is matched (0), the height (1) or something between.
class CanvasScaler final : public Component {
public:
    static void Describe(TypeBuilder<CanvasScaler>& type);

    glm::vec2 reference{1080, 1920};
    float match = 0;

    float PixelsPerUnit(glm::vec2 screen) const;
};

}  // namespace engine
