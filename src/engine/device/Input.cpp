/*
 * Turns the raw events of a frame into the state that the program reads. `Advance` runs once a
 * frame: it clears what held for the last frame only, then takes the events in order. An event
 * goes to `device` first, then perhaps to the overlay, and what that doesn't take reaches `state`
 * and `now`. Events that must wait are kept in `later` and come first in the next frame.
 */
#include "engine/device/Input.h"

#include <algorithm>

#include "engine/device/Overlay.h"

namespace engine {
namespace {

constexpr int kMouseFinger = 0;

using Kind = InputEvent::Kind;

}  // namespace

void Input::Advance(std::vector<InputEvent> events)
{
    // Waiting events are older than the new ones, so they go in front.
    events.insert(events.begin(), later.begin(), later.end());
    now.clear();
    later.clear();
    state.BeginFrame();
    device.BeginFrame();
    Overlay* const overlay = Overlay::Find();
    for (InputEvent& event : events) {
        // After down, up, down of one button in a frame, the up waits, and the second down must
        // wait behind it or it would overtake its own release.
        if (!later.empty() || Postpones(event)) {  // the order of events stays as it was
            later.push_back(std::move(event));
            continue;
        }
        device.Apply(event);
        // The end of a press that the program has seen skips the overlay; otherwise the button or
        // finger would stay held in `state`.
        if (overlay && !FollowsOwnPress(event) && overlay->Take(event)) continue;
        state.Apply(event);
        now.push_back(std::move(event));
    }
}

bool Input::Postpones(const InputEvent& event) const
{
    // Judged by `device`, which also knows the presses that an overlay took. The check of the id
    // keeps the index inside the bitset.
    if (event.kind == Kind::MouseUp) return event.id < InputState::kButtons && device.buttonsDown[event.id];
    const Touch* touch = event.kind == Kind::TouchUp ? device.FindTouch(event.id) : nullptr;
    return touch && touch->phase == TouchPhase::Began;
}

/// Whether it goes on with a press that no overlay has kept.
bool Input::FollowsOwnPress(const InputEvent& event) const
{
    switch (event.kind) {
        case Kind::KeyUp:
            return state.keysHeld[static_cast<int>(event.key)];
        case Kind::MouseUp:
            return event.id < InputState::kButtons && state.buttonsHeld[event.id];
        case Kind::MouseMove:
            return state.buttonsHeld.any();
        case Kind::TouchMove:
        case Kind::TouchUp:
            return state.FindTouch(event.id);
        default:
            return false;
    }
}

void InputState::BeginFrame()
{
    buttonsDown.reset();
    buttonsUp.reset();
    keysDown.reset();
    wheel = glm::vec2(0);
    typed.clear();
    // An ended touch stays readable for the frame of its release and goes here. The comparison
    // relies on the order of `TouchPhase`, where Ended and Canceled come last.
    std::erase_if(touches, [](const Touch& touch) { return touch.phase >= TouchPhase::Ended; });
    for (Touch& touch : touches) {
        touch.phase = TouchPhase::Stationary;
        touch.movement = glm::vec2(0);
    }
}

const Touch* InputState::FindTouch(int finger) const
{
    const auto found = std::find_if(touches.begin(), touches.end(), [&](const Touch& touch) {
        // A finger lifted and set down again within a frame has two entries, and the ended one
        // must not be found.
        return touch.finger == finger && touch.phase < TouchPhase::Ended;
    });
    return found == touches.end() ? nullptr : &*found;
}

void InputState::Apply(const InputEvent& event)
{
    const int key = static_cast<int>(event.key);
    switch (event.kind) {
        case Kind::KeyDown:
            // Repeats of a held key are no new presses.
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
            // The left button doubles as a finger, so a drag moves its touch.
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
            // A release whose press never got here, as when an overlay took it, leaves no trace.
            if (event.id >= kButtons || !buttonsHeld[event.id]) break;
            buttonsHeld[event.id] = false;
            buttonsUp[event.id] = true;
            if (event.id == 0) Release(kMouseFinger, event);
            break;
        case Kind::TouchDown:
            pointer = event.position;
            // A finger refused here has no entry, so its later moves and release change nothing.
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

void InputState::Press(int finger, const InputEvent& event)
{
    touches.push_back({finger, TouchPhase::Began, event.position, glm::vec2(0), event.pressure, event.time});
}

void InputState::Move(int finger, const InputEvent& event)
{
    for (Touch& touch : touches) {
        if (touch.finger != finger || touch.phase >= TouchPhase::Ended) continue;
        // Adds up over the frame: moves from 10 to 14 and then to 17 give 7.
        touch.movement += event.position - touch.position;
        touch.position = event.position;
        touch.pressure = event.pressure;
        touch.time = event.time;
        // A touch that began in this frame stays Began even if it moves, so readers don't miss its
        // start.
        if (touch.phase == TouchPhase::Stationary) touch.phase = TouchPhase::Moved;
    }
}

void InputState::Release(int finger, const InputEvent& event)
{
    // Comes before the phase changes, because `Move` passes over ended touches and the last
    // stretch would be lost.
    Move(finger, event);
    for (Touch& touch : touches)
        if (touch.finger == finger) touch.phase = TouchPhase::Ended;
}

}  // namespace engine
