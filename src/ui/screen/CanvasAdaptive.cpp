/*
 * Chooses whether the canvas scaler goes by the screen's width or its height, and chooses again
 * when the screen's shape changes. OnCreated finds the scaler and the fitter, works out the
 * design's ratio and publishes two flags in AppSetting; Adapt relies on all of these, so it comes
 * last there.
 */
#include "ui/screen/CanvasAdaptive.h"

#include "core/settings/AppSetting.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/device/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Wait.h"

namespace ui {
namespace {

float ScreenRatio() { return float(engine::Screen::Width()) / float(engine::Screen::Height()); }

}  // namespace

void CanvasAdaptive::Describe(engine::TypeBuilder<CanvasAdaptive>& type)
{
    type.Name("GameFrame.UI.CanvasAdaptive").Base<engine::Component>();
    type.Field<&CanvasAdaptive::widthControlsHeightFactor>("widthControlsHeightFactor");
    type.Field<&CanvasAdaptive::heightControlsWidthFactor>("heightControlsWidthFactor");
    type.Field<&CanvasAdaptive::isHeightCtrWidthFixedWidth>("isHeightCtrWidthFixedWidth");
}

void CanvasAdaptive::OnCreated()
{
    scaler = GetObject().GetComponent<engine::CanvasScaler>();
    fitter = GetObject().GetOrAddComponent<engine::AspectFitter>();
    whRatioConst = scaler->reference.x / scaler->reference.y;
    core::AppSetting::IsPortrait = scaler->reference.x < scaler->reference.y;
    core::AppSetting::isHeightCtrWidthFixedWidth = isHeightCtrWidthFixedWidth;
    Adapt(ScreenRatio());
}

void CanvasAdaptive::Update()
{
    // An unchanged screen gives exactly the same quotient, so comparing the floats directly is
    // enough. A new size of the same shape doesn't adapt again.
    if (const float ratio = ScreenRatio(); ratio != lastRatio) Adapt(ratio);
}

void CanvasAdaptive::Adapt(float ratio)
{
    // A 720 x 1280 design has the ratio 0.5625: a 1080 x 2400 screen (0.45) goes by the width, a
    // 1536 x 2048 one (0.75) by the height.
    const bool byWidth = !core::AppSetting::IsPortrait || ratio <= whRatioConst;
    scaler->match = byWidth ? widthControlsHeightFactor : heightControlsWidthFactor;
    fitter->SetFollower(byWidth ? engine::Axis::Vertical : engine::Axis::Horizontal);
    fitter->SetRatio(ratio);
    lastRatio = ratio;
    TellResolution(scaler->reference, engine::Screen::Size());
}

// Both sizes are taken by value, so the line written a second later shows them as they were when
// Adapt ran.
engine::Task<> CanvasAdaptive::TellResolution(glm::vec2 design, glm::ivec2 screen)
{
    co_await engine::Seconds(1);
    engine::Log::Info(
        engine::Format("DesignResolutionInfo:{{designWidth={0}, designHeight={1} , scaleX=0，scaleY=0，"
                       "scaleWidth={2}, scaleHeight={3}}}",
                       design.x, design.y, screen.x, screen.y));
}

}  // namespace ui
