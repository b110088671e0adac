#pragma once

#include "engine/base/Callback.h"
#include "engine/device/Input.h"
#include "engine/scene/SceneObject.h"

namespace ui {

/// A finger among several.
struct MulTouchData {
    int id = 0;  ///< its place among this frame's fingers
    float x = 0, y = 0;
};

/// Tells listeners what fingers, mouse and keys do, wherever they are: presses, clicks, pinches, held keys.
///
///     InputManager::Instance().click.Add(engine::Callback<void(float, float)>::To<&Map::OnClick>(this));
class InputManager final : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<InputManager>& type);
    /// The one on the object "InputManager", which is made on first request and stays across scenes.
    static InputManager& Instance();
    /// Forgets all listeners.
    static void Shutdown();

    static constexpr float MoveStep = 50;  ///< pixels: a press that ends nearer to its start is a click

    using OnTouchHandle = engine::CallbackList<void(float x, float y)>;  ///< pixels from the bottom left
    using OnMulTouchHandle = engine::CallbackList<void(int count, const std::vector<MulTouchData>& fingers)>;
    using OnKeyHandle = engine::CallbackList<void(engine::Key)>;

    // One finger, or the left mouse button. In each frame of a press one of the first four is raised.
    OnTouchHandle touchBegin, touchHold, touchMove, touchEnd, click;
    // Two fingers or more.
    OnMulTouchHandle mulTouchHold, mulTouchMove;
    engine::CallbackList<void()> mulTouchEnd;      ///< also after the end of a single touch
    engine::CallbackList<void(float step)> scale;  ///< a pinch, 1 for each 50 pixels, or the wheel
    OnKeyHandle keyDown, keyUp;
    engine::CallbackList<void(const std::vector<engine::Key>& held)> keyHold;  ///< with each event of any key

    float MouseX() const { return pointer.x; }
    float MouseY() const { return pointer.y; }
    int MulTouchLen() const { return mulTouchLen; }

    void Update() override;
    void OnInput(const engine::InputEvent& event) override;

private:
    void FollowMouse();
    void FollowTouches();
    void FollowOne(const engine::Touch& touch);
    void FollowSeveral(const std::vector<engine::Touch>& fingers);
    bool IsClick() const { return glm::distance(pressStart, pointer) < MoveStep; }

    glm::vec2 pointer{0}, pressStart{0};
    int mulTouchLen = 0;
    std::vector<MulTouchData> touches;
    std::vector<engine::Key> heldKeys;
};

}  // namespace ui
