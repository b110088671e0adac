/*
 * Turns the state of fingers, mouse and keys into calls to listeners. In each frame Update follows
 * either the touches or the left mouse button and the wheel, depending on the device, while key
 * events come separately through OnInput. The places kept in pointer, pressStart and touches are
 * compared with later ones to tell a click from a drag and to measure a pinch. Listeners and state
 * live in one shared instance, found or made by Instance().
 */
#include "ui/input/InputManager.h"

#include "engine/scene/World.h"

namespace ui {
namespace {

engine::Ref<InputManager> instance;

// Measures between the first two fingers, so the list must have at least two.
float Spread(const std::vector<MulTouchData>& fingers)
{
    return glm::distance(glm::vec2(fingers[0].x, fingers[0].y), glm::vec2(fingers[1].x, fingers[1].y));
}

}  // namespace

void InputManager::Describe(engine::TypeBuilder<InputManager>& type)
{
    type.Name("GameFrame.InputManager").Base<engine::Component>();
}

InputManager& InputManager::Instance()
{
    if (instance) return *instance;
    engine::World& world = engine::World::Get();
    engine::SceneObject* found = world.FindByName("InputManager");
    engine::SceneObject& object = found ? *found : engine::SceneObject::Create("InputManager");
    world.KeepAcrossScenes(object);
    instance = object.GetOrAddComponent<InputManager>();
    return *instance;
}

void InputManager::Shutdown()
{
    // Checks the Ref itself, as Instance() would make the object just to clear it.
    if (!instance) return;
    for (OnTouchHandle* each :
         {&instance->touchBegin, &instance->touchHold, &instance->touchMove, &instance->touchEnd, &instance->click})
        each->Clear();
    instance->mulTouchHold.Clear();
    instance->mulTouchMove.Clear();
    instance->mulTouchEnd.Clear();
    instance->scale.Clear();
    instance->keyDown.Clear();
    instance->keyUp.Clear();
    instance->keyHold.Clear();
}

void InputManager::Update()
{
    if (engine::Input::IsTouchDevice())
        FollowTouches();
    else
        FollowMouse();
}

void InputManager::FollowMouse()
{
    using engine::Input;
    // Until the next line, pointer holds the place from the last frame in which the button was in
    // use; that tells holding from moving.
    const glm::vec2 before = pointer, now = Input::PointerPosition();
    // Must come before IsClick, which measures from pressStart to pointer. A press from (100, 100)
    // to (130, 140) has gone exactly 50 pixels and is no click.
    if (Input::ButtonDown(0) || Input::ButtonUp(0) || Input::ButtonHeld(0)) pointer = now;
    if (Input::ButtonDown(0)) {
        pressStart = now;
        touchBegin(now.x, now.y);
    } else if (Input::ButtonUp(0)) {
        if (IsClick()) click(now.x, now.y);
        touchEnd(now.x, now.y);
    } else if (Input::ButtonHeld(0)) {
        (now == before ? touchHold : touchMove)(now.x, now.y);
    }
    if (const float wheel = Input::Wheel().y; wheel != 0) scale(wheel);
}

void InputManager::FollowTouches()
{
    const std::vector<engine::Touch>& fingers = engine::Input::Touches();
    if (fingers.size() > 1) return FollowSeveral(fingers);
    touches.clear();  // the next pinch begins anew
    // With no finger left, mulTouchLen is set to 0 as it is tested, so the end isn't told again in
    // each idle frame.
    if (fingers.size() == 1)
        FollowOne(fingers[0]);
    else if (std::exchange(mulTouchLen, 0) > 0)
        mulTouchEnd();
}

void InputManager::FollowOne(const engine::Touch& touch)
{
    mulTouchLen = 1;
    pointer = touch.position;
    const auto [x, y] = std::pair(pointer.x, pointer.y);
    switch (touch.phase) {
        case engine::TouchPhase::Began:
            pressStart = pointer;
            return touchBegin(x, y);
        case engine::TouchPhase::Moved:
            return touchMove(x, y);
        case engine::TouchPhase::Stationary:
            return touchHold(x, y);
        case engine::TouchPhase::Ended:
            // The end comes before the click here, while FollowMouse raises the click first.
            touchEnd(x, y);
            if (IsClick()) click(x, y);
            return;
        case engine::TouchPhase::Canceled:
            return;
    }
}

void InputManager::FollowSeveral(const std::vector<engine::Touch>& fingers)
{
    const std::vector<MulTouchData> before = std::exchange(touches, {});
    bool moving = false;
    for (std::size_t i = 0; i < fingers.size(); ++i) {
        // Lifted fingers are left out, yet the others keep their index in the full list as id: if
        // finger 0 of three has ended, ids 1 and 2 remain.
        if (fingers[i].phase >= engine::TouchPhase::Ended) continue;
        touches.push_back({int(i), fingers[i].position.x, fingers[i].position.y});
        moving |= fingers[i].phase == engine::TouchPhase::Moved;
    }
    mulTouchLen = int(touches.size());
    if (mulTouchLen < 2) return;
    (moving ? mulTouchMove : mulTouchHold)(mulTouchLen, touches);
    if (!moving || before.size() < 2) return;
    // A spread that grows from 200 to 250 pixels gives 1, one that shrinks from 200 to 175 gives
    // -0.5.
    if (const float step = (Spread(touches) - Spread(before)) / 50; step != 0) scale(step);
}

void InputManager::OnInput(const engine::InputEvent& event)
{
    using Kind = engine::InputEvent::Kind;
    if ((event.kind != Kind::KeyDown && event.kind != Kind::KeyUp) || event.key == engine::Key::None) return;
    const auto held = std::find(heldKeys.begin(), heldKeys.end(), event.key);
    if (event.kind == Kind::KeyUp) {
        if (held != heldKeys.end()) heldKeys.erase(held);
        keyUp(event.key);
    } else if (held == heldKeys.end()) {
        heldKeys.push_back(event.key);
        keyDown(event.key);
    }
    // With A and B held, letting go of A raises keyUp for A and then keyHold with B alone; letting
    // go of B raises no keyHold.
    if (!heldKeys.empty()) keyHold(heldKeys);
}

}  // namespace ui
