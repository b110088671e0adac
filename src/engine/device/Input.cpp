#include "engine/device/Input.h"

#include <algorithm>

namespace engine {
namespace {

constexpr int kMouseFinger = 0;

using Kind = InputEvent::Kind;

}  // namespace

void Input::Advance(std::vector<InputEvent> events)
{
    events.insert(events.begin(), later.begin(), later.end());
    now.clear();
    later.clear();
    buttonsDown.reset();
    buttonsUp.reset();
    keysDown.reset();
    wheel = glm::vec2(0);
    typed.clear();
    std::erase_if(touches, [](const Touch& touch) { return touch.phase >= TouchPhase::Ended; });
    for (Touch& touch : touches) {
        touch.phase = TouchPhase::Stationary;
        touch.movement = glm::vec2(0);
    }
    for (InputEvent& event : events) {
        if (!later.empty() || Postpones(event)) {  // the order of events stays as it was
            later.push_back(std::move(event));
        } else {
            Apply(event);
            now.push_back(std::move(event));
        }
    }
}

bool Input::Postpones(const InputEvent& event) const
{
    const auto beganNow = [&](int finger) {
        return std::any_of(touches.begin(), touches.end(), [&](const Touch& touch) {
            return touch.finger == finger && touch.phase == TouchPhase::Began;
        });
    };
    if (event.kind == Kind::MouseUp) return event.id < kButtons && buttonsDown[event.id];
    return event.kind == Kind::TouchUp && beganNow(event.id);
}

void Input::Apply(const InputEvent& event)
{
    const int key = static_cast<int>(event.key);
    switch (event.kind) {
        case Kind::KeyDown:
            if (!keysHeld[key]) keysDown[key] = true;
            keysHeld[key] = true;
            break;
        case Kind::KeyUp:
            keysHeld[key] = false;
            break;
        case Kind::Text:
            typed += event.text;
            break;
        case Kind::Wheel:
            wheel += event.wheel;
            break;
        case Kind::MouseMove:
            pointer = event.position;
            if (buttonsHeld[0]) Move(kMouseFinger, event);
            break;
        case Kind::MouseDown:
            pointer = event.position;
            if (event.id >= kButtons) break;
            buttonsDown[event.id] = buttonsHeld[event.id] = true;
            if (event.id == 0) Press(kMouseFinger, event);
            break;
        case Kind::MouseUp:
            pointer = event.position;
            if (event.id >= kButtons || !buttonsHeld[event.id]) break;
            buttonsHeld[event.id] = false;
            buttonsUp[event.id] = true;
            if (event.id == 0) Release(kMouseFinger, event);
            break;
        case Kind::TouchDown:
            pointer = event.position;
            if (multiTouch || touches.empty()) Press(event.id, event);
            break;
        case Kind::TouchMove:
            Move(event.id, event);
            break;
        case Kind::TouchUp:
            Release(event.id, event);
            break;
    }
}

void Input::Press(int finger, const InputEvent& event)
{
    touches.push_back({finger, TouchPhase::Began, event.position, glm::vec2(0), event.pressure});
}

void Input::Move(int finger, const InputEvent& event)
{
    for (Touch& touch : touches) {
        if (touch.finger != finger || touch.phase >= TouchPhase::Ended) continue;
        touch.movement += event.position - touch.position;
        touch.position = event.position;
        touch.pressure = event.pressure;
        if (touch.phase == TouchPhase::Stationary) touch.phase = TouchPhase::Moved;
    }
}

void Input::Release(int finger, const InputEvent& event)
{
    Move(finger, event);
    for (Touch& touch : touches)
        if (touch.finger == finger) touch.phase = TouchPhase::Ended;
}

}  // namespace engine
