#include "debug/ScriptedFingers.h"

#include "engine/scene/World.h"
#include "engine/tasks/Wait.h"

namespace debug {
namespace {

using Kind = engine::InputEvent::Kind;

void Post(Kind kind, glm::vec2 position, int finger = 0)
{
    engine::Input::Get().Post({.kind = kind, .id = finger, .position = position});
}

/// Two fingers, 1 and 2.
void PostPair(Kind kind, glm::vec2 middle, float distance)
{
    Post(kind, middle - glm::vec2(distance / 2, 0), 1);
    Post(kind, middle + glm::vec2(distance / 2, 0), 2);
}

}  // namespace

ScriptedFingers& ScriptedFingers::Get()
{
    static engine::Ref<ScriptedFingers> fingers;
    if (!fingers) {
        engine::SceneObject& object = engine::SceneObject::Create("ScriptedFingers");
        engine::World::Get().KeepAcrossScenes(object);
        fingers = object.AddComponent<ScriptedFingers>();
    }
    return *fingers;
}

engine::Task<> ScriptedFingers::Spread(glm::vec2 middle, float from, float to, float seconds)
{
    const bool isTouchDevice = engine::Input::IsTouchDevice();
    engine::Input::Get().SetTouchDevice(true);
    PostPair(Kind::TouchDown, middle, from);
    for (float passed = 0; passed < seconds;) {
        co_await engine::NextFrame();
        passed += engine::Clock::UnscaledDelta();
        PostPair(Kind::TouchMove, middle, glm::mix(from, to, std::min(passed / seconds, 1.0f)));
    }
    Post(Kind::TouchUp, middle - glm::vec2(to / 2, 0), 1);
    co_await engine::NextFrame();
    Post(Kind::TouchUp, middle + glm::vec2(to / 2, 0), 2);
    co_await engine::Frames(3);  // until everybody has heard of the end
    engine::Input::Get().SetTouchDevice(isTouchDevice);
}

void ScriptedFingers::Wheel(glm::vec2 at, float steps)
{
    Post(Kind::MouseMove, at);
    engine::Input::Get().Post({.kind = Kind::Wheel, .wheel = {0, steps}});
}

}  // namespace debug
