/*
 * Enlarges the view of its camera once at the start, by how much taller the screen is than the
 * design, and never shrinks it.
 */
#include "ui/screen/CameraAdjust.h"

#include "engine/base/Numbers.h"
#include "engine/device/Screen.h"
#include "engine/render/Camera.h"
#include "engine/scene/SceneObject.h"

namespace ui {

void CameraAdjust::Start()
{
    auto* camera = GetObject().GetComponent<engine::Camera>();
    if (!camera) return;
    // The screen's height at the design's width: 1080 x 2400 gives 720 / 1080 * 2400 = 1600, and
    // 1600 / 1280 a factor of 1.25.
    const double fitted = double(ManualWidth) / engine::Screen::Width() * engine::Screen::Height();
    const float factor = float(std::max(1.0, engine::RoundHalfEven(fitted) / ManualHeight));
    if (camera->Orthographic())
        camera->SetOrthographicSize(camera->OrthographicSize() * factor);
    else
        camera->SetFieldOfView(camera->FieldOfView() * factor);
}

}  // namespace ui
