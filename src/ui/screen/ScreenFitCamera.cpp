/*
 * Raises the size of an orthographic camera once at the start if the design's width wouldn't fit.
 */
#include "ui/screen/ScreenFitCamera.h"

#include "engine/device/Screen.h"
#include "engine/render/Camera.h"
#include "engine/scene/SceneObject.h"

namespace ui {

void ScreenFitCamera::Start()
{
    engine::Camera* camera = GetObject().GetComponent<engine::Camera>();
    if (!camera) return;
    const float aspect = float(engine::Screen::Width()) / float(engine::Screen::Height());
    // The size is half the visible height: at an aspect of 0.45, 7.2 / 0.9 gives 8.
    const float wanted = designWidth / (aspect * 2);
    if (camera->OrthographicSize() < wanted) camera->SetOrthographicSize(wanted);
}

}  // namespace ui
