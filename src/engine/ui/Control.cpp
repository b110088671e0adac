/*
 * Derives one state from interactable and pressed and shows it as a tint on the target graphic.
 * Pointer events, enabling, disabling and SetInteractable change those fields or leave them, then
 * call Show, which alone works out the state. A derived class hears of a change through
 * OnStateChanged, after the tint is set.
 */
#include "engine/ui/Control.h"

#include "engine/ui/Canvas.h"

namespace engine {

void Control::Describe(TypeBuilder<Control>& type)
{
    type.Name("Engine.Control")
        .Base<Component>()
        .Field<&Control::interactable>("interactable")
        .Field<&Control::target>("target")
        .Field<&Control::pressedTint>("pressedTint")
        .Field<&Control::disabledTint>("disabledTint");
}

void Control::SetInteractable(bool on)
{
    interactable = on;
    // A press under way ends here, so switching back on shows Normal.
    if (!on) pressed = false;
    Show();
}

Graphic* Control::Target() const { return target ? target.Get() : GetObject().GetComponent<Graphic>(); }

void Control::OnEnabled() { Show(); }

void Control::OnDisabled()
{
    pressed = false;
    Show();
}

void Control::OnPointerDown(const PointerEvent& event)
{
    pressed = interactable;
    Show();
}

void Control::OnPointerUp(const PointerEvent& event)
{
    pressed = false;
    Show();
}

void Control::Show()
{
    const State state = !interactable ? State::Disabled : pressed ? State::Pressed : State::Normal;
    // Only a change goes on: shown starts at Normal, so first enabling an interactable control
    // leaves the tint alone.
    if (std::exchange(shown, state) == state) return;
    if (Graphic* graphic = Target())
        graphic->SetTint(state == State::Normal ? glm::vec4(1) : state == State::Pressed ? pressedTint : disabledTint);
    OnStateChanged(state);
}

glm::vec2 PointIn(const RectTransform& rect, glm::vec2 screenPoint)
{
    const auto* canvas = rect.GetObject().GetComponentInParents<Canvas>();
    return rect.FromScreen(screenPoint, canvas ? canvas->GetCamera() : nullptr);
}

}  // namespace engine
