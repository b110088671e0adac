/*
 * Turns touches, the wheel and keys into calls on the components of scene objects. Step runs the
 * three in that order on the system that was enabled first. Each finger has a Press, which Begin
 * fills with the objects that take part; Move, End and Cancel work from it, with the target under
 * the finger found anew each step. Handlers run in the middle of this and may select, disable or
 * destroy things, so objects are held as Ref and state is checked again after calls.
 */
#include "engine/ui/EventSystem.h"

#include <algorithm>

#include "engine/scene/Hooks.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

namespace engine {
namespace {

// In the order they were enabled; the front one is in charge, and the next takes over when it
// leaves.
std::vector<EventSystem*> enabledSystems;

SceneObject* TopmostAt(glm::vec2 screenPoint)
{
    const auto hits = Canvases::Get().HitTest(screenPoint);
    return hits.empty() ? nullptr : &hits.front()->GetObject();
}

/// The nearest object upward with an enabled component for this kind.
template <class Handler>
SceneObject* NearestWith(SceneObject* object)
{
    // The search begins at the object itself, so a press on a label inside a button finds the
    // button. A disabled component doesn't count, and the search goes on upward.
    for (; object; object = object->Parent())
        for (const auto& component : object->Components())
            if (component->IsActiveAndEnabled() && dynamic_cast<Handler*>(component.get())) return object;
    return nullptr;
}

/// Something may have opened over it since it was selected.
bool IsCovered(SceneObject& object)
{
    const auto* rect = object.GetComponent<RectTransform>();
    const auto* canvas = object.GetComponentInParents<Canvas>();
    if (!rect || !canvas) return false;
    const glm::vec3 middle = object.transform.ToWorld({rect->OwnRect().Center(), 0});
    const Camera* camera = canvas->GetCamera();
    const glm::vec2 point(camera ? camera->WorldToScreen(middle) : middle);
    // Compared by the nearest SelectHandler, so a child drawn over its own control doesn't cover
    // it.
    return NearestWith<SelectHandler>(TopmostAt(point)) != &object;
}

}  // namespace

void EventSystem::Describe(TypeBuilder<EventSystem>& type)
{
    type.Name("Engine.EventSystem").Base<Component>().Field<&EventSystem::dragThreshold>("dragThreshold");
}

EventSystem* EventSystem::Current() { return enabledSystems.empty() ? nullptr : enabledSystems.front(); }

void EventSystem::OnEnabled() { enabledSystems.push_back(this); }

void EventSystem::OnDisabled()
{
    std::erase(enabledSystems, this);
    // The list is emptied before a handler runs, so one that leads back here can't end a press
    // twice.
    for (Press& press : std::exchange(presses, {})) Cancel(press);
    Select(nullptr);
}

void EventSystem::Select(SceneObject* object)
{
    if (selected == object) return;
    SceneObject* former = selected.Get();
    selected = object;
    TellComponents(former, &SelectHandler::OnDeselect, SelectionEvent{former});
    // OnDeselect may have selected something else. That inner call has told its object already,
    // and this one must not hear that it is selected.
    if (selected == object) TellComponents(object, &SelectHandler::OnSelect, SelectionEvent{object});
}

void EventSystem::Step()
{
    // A handler may switch the system off or destroy it; its memory stands until the end of the frame.
    if (EventSystem* system = Current()) system->FollowTouches();
    if (EventSystem* system = Current()) system->FollowWheel();
    if (EventSystem* system = Current()) system->FollowKeys();
}

void EventSystem::FollowTouches()
{
    for (const Touch& touch : Input::Touches()) {
        if (!IsActiveAndEnabled()) return;
        const auto known = std::find_if(presses.begin(), presses.end(),
                                        [&](const Press& press) { return press.event.finger == touch.finger; });
        Press press;
        if (known != presses.end()) {
            // Taken out of the list while handlers run: if one disables the system, OnDisabled
            // ends the presses still listed, and this one is ended below.
            press = std::move(*known);
            presses.erase(known);
        } else if (touch.phase == TouchPhase::Began) {
            press.begun = touch.time;
        } else {
            continue;  // pressed while no system listened
        }
        press.event.finger = touch.finger;
        press.event.position = touch.position;
        press.event.delta = touch.movement;
        press.event.held = static_cast<float>(touch.time - press.begun);
        press.event.target = TopmostAt(touch.position);
        switch (touch.phase) {
            case TouchPhase::Began:
                Begin(press);
                break;
            case TouchPhase::Moved:
            case TouchPhase::Stationary:
                Move(press);
                break;
            case TouchPhase::Ended:
                End(press);
                continue;
            case TouchPhase::Canceled:
                Cancel(press);
                continue;
        }
        if (IsActiveAndEnabled())
            presses.push_back(std::move(press));
        else
            Cancel(press);
    }
}

void EventSystem::Begin(Press& press)
{
    PointerEvent& event = press.event;
    event.pressPosition = event.position;
    event.pressed = NearestWith<PressHandler>(event.target.Get());
    event.dragged = NearestWith<DragHandler>(event.target.Get());
    press.clickable = NearestWith<ClickHandler>(event.target.Get());
    // All receivers are found before the first call, since a handler may change what lies under
    // the finger. If none is selectable, the selection is cleared.
    const Ref<SceneObject> selectable = NearestWith<SelectHandler>(event.target.Get());
    Enter(press, event.target.Get());
    TellComponents(event.pressed.Get(), &PressHandler::OnPointerDown, event);
    TellComponents(event.dragged.Get(), &DragHandler::OnDragPossible, event);
    Select(selectable.Get());
}

void EventSystem::Move(Press& press) const
{
    PointerEvent& event = press.event;
    Enter(press, event.target.Get());
    // Measured from where the press began, not from the last step: with the default of 10, a move
    // by (6, 8) is just enough.
    if (!event.dragging && event.dragged && glm::distance(event.position, event.pressPosition) >= dragThreshold)
        BeginDrag(press);
    if (event.dragging && event.delta != glm::vec2(0)) TellComponents(event.dragged.Get(), &DragHandler::OnDrag, event);
}

void EventSystem::BeginDrag(Press& press)
{
    PointerEvent& event = press.event;
    event.dragging = true;
    TellComponents(event.dragged.Get(), &DragHandler::OnBeginDrag, event);
    // A drag takes the press away from other objects: a button inside a dragged list loses its
    // click and gets its up here, and End finds no pressed object left. An object that handles the
    // drag itself keeps both.
    if (press.clickable != event.dragged) press.clickable = nullptr;
    if (event.pressed == event.dragged) return;
    TellComponents(event.pressed.Get(), &PressHandler::OnPointerUp, event);
    event.pressed = nullptr;
}

void EventSystem::End(Press& press)
{
    PointerEvent& event = press.event;
    const Ref<SceneObject> clicked = NearestWith<ClickHandler>(event.target.Get());
    const Ref<SceneObject> receiver = NearestWith<DropHandler>(event.target.Get());
    TellComponents(event.pressed.Get(), &PressHandler::OnPointerUp, event);
    // A click needs the finger to come up over the same clickable object that it went down on.
    if (clicked == press.clickable) TellComponents(clicked.Get(), &ClickHandler::OnPointerClick, event);
    if (event.dragging) {
        TellComponents(receiver.Get(), &DropHandler::OnDrop, event);
        TellComponents(event.dragged.Get(), &DragHandler::OnEndDrag, event);
    }
    Enter(press, nullptr);
}

// Ends a press without click or drop, for a canceled touch or a system that is switched off.
void EventSystem::Cancel(Press& press)
{
    PointerEvent& event = press.event;
    TellComponents(event.pressed.Get(), &PressHandler::OnPointerUp, event);
    if (event.dragging) TellComponents(event.dragged.Get(), &DragHandler::OnEndDrag, event);
    Enter(press, nullptr);
}

void EventSystem::Enter(Press& press, SceneObject* object)
{
    const Ref<SceneObject> next = NearestWith<HoverHandler>(object);
    // Moving between two children of the same hover object is no change, so it gets neither exit
    // nor enter.
    if (next == press.entered) return;
    TellComponents(std::exchange(press.entered, next).Get(), &HoverHandler::OnPointerExit, press.event);
    TellComponents(next.Get(), &HoverHandler::OnPointerEnter, press.event);
}

void EventSystem::FollowWheel()
{
    if (Input::Wheel() == glm::vec2(0)) return;
    PointerEvent event;
    event.position = Input::PointerPosition();
    event.wheel = Input::Wheel();
    event.target = TopmostAt(event.position);
    TellComponents(NearestWith<WheelHandler>(event.target.Get()), &WheelHandler::OnWheel, event);
}

void EventSystem::FollowKeys()
{
    if (selected && !selected->ActiveInHierarchy()) Select(nullptr);
    TellComponents(selected.Get(), &SelectHandler::OnUpdateSelected, SelectionEvent{selected});
    // Opposite keys cancel out; Right with Up gives (1, 1).
    const glm::vec2 direction(Input::KeyDown(Key::Right) - Input::KeyDown(Key::Left),
                              Input::KeyDown(Key::Up) - Input::KeyDown(Key::Down));
    const bool submits = Input::KeyDown(Key::Return) || Input::KeyDown(Key::Space);
    // selected is asked again because OnUpdateSelected may have cleared it. The covering check
    // comes last, as it needs a hit test.
    if (!selected || (direction == glm::vec2(0) && !submits) || IsCovered(*selected)) return;
    if (direction != glm::vec2(0)) TellComponents(selected.Get(), &MoveHandler::OnMove, MoveEvent{selected, direction});
    if (submits) TellComponents(selected.Get(), &SubmitHandler::OnSubmit, SelectionEvent{selected});
}

}  // namespace engine
