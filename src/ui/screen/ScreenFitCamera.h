#pragma once

#include "engine/scene/Component.h"

namespace ui {

/// On a camera without perspective: on narrow screens it shows more, so that the design fits in its whole width.
class ScreenFitCamera final : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<ScreenFitCamera>& type)
    {
        type.Name("GameFrame.UI.ScreenFitCamera").Base<engine::Component>();
        type.Field<&ScreenFitCamera::designWidth>("designWidth");
    }
    void Start() override;

private:
    float designWidth = 7.2f;  ///< in world units
};

}  // namespace ui
