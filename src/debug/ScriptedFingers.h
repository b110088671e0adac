#pragma once

#include "engine/device/Input.h"
#include "engine/scene/SceneObject.h"

namespace debug {

/// Two fingers and a wheel for testers who have none. What they do comes in as that of real ones does. Points are
/// pixels from the bottom left.
class ScriptedFingers final : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<ScriptedFingers>& type)
    {
        type.Name("Debug.ScriptedFingers").Base<engine::Component>();
    }
    static ScriptedFingers& Get();

    /// Round a point on a touch screen, while their distance changes.
    engine::Task<> Spread(glm::vec2 middle, float from, float to, float seconds);
    static void Wheel(glm::vec2 at, float steps);
};

}  // namespace debug
