#pragma once

#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

namespace engine {

/// What lies below its object shows only where the graphic on it is at least half opaque, and takes the pointer only
/// inside its rectangle. Masks nest. They end at canvases with a sorting of their own.
class Mask final : public CanvasPart, public PointerFilter {
public:
    static void Describe(TypeBuilder<Mask>& type);

    bool showsGraphic = true;  ///< whether the graphic itself is seen

    bool TakesPointerAt(glm::vec2 screenPoint, const Camera* camera) const override;
};

}  // namespace engine
