#pragma once

#include "engine/scene/Event.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/PointerHandlers.h"

namespace engine {

/// Something on a canvas that the user operates: its target graphic shows whether it is pressed or can't be used.
///
/// Derived classes override what they take of the pointer and call the base first.
class Control : public Component, public HoverHandler, public PressHandler, public SelectHandler {
public:
    static void Describe(TypeBuilder<Control>& type);

    bool Interactable() const { return interactable; }
    void SetInteractable(bool on);

    /// Unless its template names one, the graphic on its own object; none if there is none.
    Graphic* Target() const;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;

protected:
    enum class State { Normal, Pressed, Disabled };
    virtual void OnStateChanged(State state) {}

private:
    void Show();

    bool interactable = true;
    bool pressed = false;
    State shown = State::Normal;
    Ref<Graphic> target;
    glm::vec4 pressedTint{0.8f, 0.8f, 0.8f, 1};
    glm::vec4 disabledTint{0.8f, 0.8f, 0.8f, 0.5f};
};

/// The point of a rectangle's own space that shows at a point of the screen.
glm::vec2 PointIn(const RectTransform& rect, glm::vec2 screenPoint);

}  // namespace engine
