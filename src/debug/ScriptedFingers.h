#pragma once

#include "engine/device/Input.h"
#include "engine/scene/SceneObject.h"

namespace debug {

/// Fingers that follow a script. What they do comes in as that of real ones does. Points are pixels from the bottom
/// left.
class ScriptedFingers final : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<ScriptedFingers>& type)
    {
        type.Name("Debug.ScriptedFingers").Base<engine::Component>();
    }
    static ScriptedFingers& Get();

    /// With the mouse; from a point to itself it is a tap, or a long press.
    engine::Task<> Drag(glm::vec2 from, glm::vec2 to, float seconds);
    /// Two fingers on a touch screen, whose distance changes.
    engine::Task<> Spread(glm::vec2 middle, float from, float to, float seconds);
    void Wheel(glm::vec2 at, float steps);
};

}  // namespace debug
