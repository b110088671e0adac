#pragma once

#include "engine/tasks/Task.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/Layout.h"

namespace ui {

/// Fits the canvas to the shape of the screen: its design fills the width, but for upright games on a wider screen,
/// where it fills the height.
class CanvasAdaptive final : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<CanvasAdaptive>& type);

    void OnCreated() override;
    void Update() override;

private:
    void Adapt(float ratio);
    engine::Task<> TellResolution(glm::vec2 design, glm::ivec2 screen);

    engine::Ref<engine::AspectFitter> fitter;
    engine::Ref<engine::CanvasScaler> scaler;
    float lastRatio = 0;     ///< of the screen's width to its height
    float whRatioConst = 0;  ///< the same of the design
    // How the scaler matches the screen: 0 by the width, 1 by the height.
    float widthControlsHeightFactor = 0, heightControlsWidthFactor = 1;
    bool isHeightCtrWidthFixedWidth = true;  ///< for the window manager
};

}  // namespace ui
