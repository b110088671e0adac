#pragma once

#include "engine/scene/Component.h"

namespace ui {

/// On a camera: screens that are taller than the design show more of the scene's height, so that its width still fits.
class CameraAdjust final : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<CameraAdjust>& type)
    {
        type.Name("GameFrame.UI.CameraAdjust").Base<engine::Component>();
        type.Field<&CameraAdjust::ManualWidth>("ManualWidth").Field<&CameraAdjust::ManualHeight>("ManualHeight");
    }
    void Start() override;

    int ManualWidth = 720;  ///< of the design, in pixels
    int ManualHeight = 1280;
};

}  // namespace ui
