#pragma once

#include <bitset>
#include <string>
#include <vector>

#include <glm/glm.hpp>

#include "engine/base/Clock.h"
#include "engine/base/Single.h"

namespace engine {

enum class Key {
    None,
    A,
    B,
    C,
    D,
    E,
    F,
    G,
    H,
    I,
    J,
    K,
    L,
    M,
    N,
    O,
    P,
    Q,
    R,
    S,
    T,
    U,
    V,
    W,
    X,
    Y,
    Z,
    Digit0,
    Digit1,
    Digit2,
    Digit3,
    Digit4,
    Digit5,
    Digit6,
    Digit7,
    Digit8,
    Digit9,
    F1,
    F2,
    F3,
    F4,
    F5,
    F6,
    F7,
    F8,
    F9,
    F10,
    F11,
    F12,
    Escape,  ///< also the phone's back key
    Return,
    Space,
    Backspace,
    Tab,
    Delete,
    Home,
    End,
    PageUp,
    PageDown,
    Left,
    Right,
    Up,
    Down,
    Shift,
    Control,
    Alt,
    Count
};

/// What came from outside. Positions are pixels of the picture from its bottom left.
struct InputEvent {
    enum class Kind { KeyDown, KeyUp, Text, MouseDown, MouseUp, MouseMove, Wheel, TouchDown, TouchUp, TouchMove };
    Kind kind{};
    Key key = Key::None;
    int id = 0;  ///< mouse button (0 left, 1 right, 2 middle) or finger
    glm::vec2 position{0};
    glm::vec2 wheel{0};
    float pressure = 1;
    std::string text;
    double time = Clock::Real();  ///< seconds; only what lies between two events of one device has a meaning
};

enum class TouchPhase { Began = 0, Moved = 1, Stationary = 2, Ended = 3, Canceled = 4 };

struct Touch {
    int finger = 0;
    TouchPhase phase = TouchPhase::Began;
    glm::vec2 position{0};
    glm::vec2 movement{0};  ///< since the last frame
    float pressure = 1;
    double time = 0;  ///< of the last event, by the device's clock
};

/// Keys, pointer and fingers as they stand in one frame.
struct InputState {
    static constexpr int kButtons = 3;

    void BeginFrame();
    void Apply(const InputEvent& event);
    const Touch* FindTouch(int finger) const;  ///< that hasn't ended

    std::vector<Touch> touches;
    bool multiTouch = true;
    glm::vec2 pointer{0}, wheel{0};
    std::bitset<kButtons> buttonsDown, buttonsHeld, buttonsUp;
    std::bitset<static_cast<int>(Key::Count)> keysDown, keysHeld;
    std::string typed;

private:
    void Press(int finger, const InputEvent& event);
    void Move(int finger, const InputEvent& event);
    void Release(int finger, const InputEvent& event);
};

/// What the program may know of keys, pointer and fingers in this frame: all but what an `Overlay` keeps.
///
/// On a device without a touch screen the held left mouse button is the one touch, for every reader of touches.
class Input : public Single<Input> {
public:
    static const std::vector<Touch>& Touches() { return Get().state.touches; }
    static void SetMultiTouch(bool on) { Get().state.multiTouch = on; }
    static bool MultiTouch() { return Get().state.multiTouch; }

    /// Whether fingers or a mouse should be read. A desktop is no touch device, whatever platform is configured.
    static bool IsTouchDevice() { return Get().touchDevice; }
    void SetTouchDevice(bool on) { touchDevice = on; }

    static glm::vec2 PointerPosition() { return Get().state.pointer; }
    static bool ButtonDown(int button) { return Get().state.buttonsDown[button]; }  ///< pressed in this frame
    static bool ButtonHeld(int button) { return Get().state.buttonsHeld[button]; }
    static bool ButtonUp(int button) { return Get().state.buttonsUp[button]; }  ///< released in this frame
    static glm::vec2 Wheel() { return Get().state.wheel; }

    static bool KeyDown(Key key) { return Get().state.keysDown[static_cast<int>(key)]; }  ///< pressed in this frame
    static bool KeyHeld(Key key) { return Get().state.keysHeld[static_cast<int>(key)]; }

    /// Takes the events of a new frame. Of a press and its release within one frame the release is seen in the next.
    void Advance(std::vector<InputEvent> events);
    /// What a script does, as if it had come from outside with the next frame.
    void Post(InputEvent event) { later.push_back(std::move(event)); }
    /// The events that count for this frame.
    const std::vector<InputEvent>& Events() const { return now; }
    /// All that the device tells, whoever gets it.
    const InputState& Device() const { return device; }

private:
    bool Postpones(const InputEvent& event) const;
    bool FollowsOwnPress(const InputEvent& event) const;

    std::vector<InputEvent> now, later;
    InputState state, device;
    bool touchDevice = false;
};

}  // namespace engine
