#pragma once

#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"

namespace ui {

/// Whether a tap at a point of the screen would meet the interface.
struct ClickIsOverUI {
    /// Also while no event system runs: then the interface is being changed, and nothing below it should be tapped.
    static bool IsPointerOverUIObject(glm::vec2 screenPoint)
    {
        return !engine::EventSystem::Current() || !engine::Canvases::Get().HitTest(screenPoint).empty();
    }
    static bool IsPointerOverUIObject(const engine::Canvas& canvas, glm::vec2 screenPoint)
    {
        return !canvas.HitTest(screenPoint).empty();
    }
};

}  // namespace ui
