#pragma once

#include "engine/device/Screen.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// Fits its object to the screen, on a canvas that doesn't do so itself.
class ScreenAdjust final : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<ScreenAdjust>& type)
    {
        type.Name("Game.ScreenAdjust").Base<engine::Component>();
    }
    void Start() override { ScreenUISelfAdptation(GetObject()); }

    /// As large as the design of 1080 × 1920 has to be drawn to fill it, and always a little wider.
    static void ScreenUISelfAdptation(engine::SceneObject& object)
    {
        constexpr float kLeastWidth = 1.1f;
        const glm::vec2 parts = glm::vec2(engine::Screen::Size()) / glm::vec2(1080, 1920);
        const float scale = std::max(parts.x, parts.y);
        object.transform.SetLocalScale({std::max(scale, kLeastWidth), scale, 1});
    }
};

}  // namespace game
