#pragma once

#include "engine/base/Actions.h"
#include "engine/device/Input.h"
#include "engine/scene/SceneObject.h"

namespace debug {

/// Fingers and a wheel for testers who have none, and for those who only know what a button says. What they do comes in
/// as that of real ones does. Points are pixels from the bottom left.
class ScriptedFingers final : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<ScriptedFingers>& type)
    {
        type.Name("Debug.ScriptedFingers").Base<engine::Component>();
    }
    static ScriptedFingers& Get();
    static void AddActions(engine::Actions& actions);

    /// One that moves from point to point meanwhile, as the left mouse button.
    engine::Task<> Press(glm::vec2 from, glm::vec2 to, float seconds);
    /// Taps the control of the console's open page that has this text, wherever it has been scrolled to.
    engine::Task<> Click(std::string text);
    /// Two, round a point on a touch screen, while their distance changes.
    engine::Task<> Spread(glm::vec2 middle, float from, float to, float seconds);
    static void Wheel(glm::vec2 at, float steps);
};

}  // namespace debug
