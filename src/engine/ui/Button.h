#pragma once

#include "engine/ui/Control.h"

namespace engine {

/// Derived classes may take the click or the submit themselves and decide whether it goes on to `Press`.
class Button : public Control, public ClickHandler, public SubmitHandler {
public:
    static void Describe(TypeBuilder<Button>& type)
    {
        type.Name("Engine.Button").Base<Control>().Field<&Button::onClick>("onClick");
    }

    Event<> onClick;

    void OnPointerClick(const PointerEvent& event) override { Press(); }
    void OnSubmit(const SelectionEvent& event) override { Press(); }

protected:
    void Press()
    {
        if (Interactable()) onClick();
    }
};

}  // namespace engine
