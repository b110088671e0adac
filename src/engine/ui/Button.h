#pragma once

#include "engine/assets/Sprite.h"
#include "engine/ui/Control.h"

namespace engine {

/// Derived classes may take the click or the submit themselves and decide whether it goes on to `Press`.
class Button : public Control, public ClickHandler, public SubmitHandler {
public:
    static void Describe(TypeBuilder<Button>& type)
    {
        type.Name("Engine.Button").Base<Control>().Field<&Button::onClick>("onClick");
        type.Field<&Button::pressedSprite>("pressedSprite").Field<&Button::disabledSprite>("disabledSprite");
    }

    Event<> onClick;

    void OnPointerClick(const PointerEvent& event) override { Press(); }
    void OnSubmit(const SelectionEvent& event) override { Press(); }

protected:
    void Press()
    {
        if (Interactable()) onClick();
    }
    void OnStateChanged(State state) override;

private:
    std::shared_ptr<Sprite> pressedSprite, disabledSprite;  ///< shown by its target in place of the usual one
    std::shared_ptr<Sprite> usual;
};

}  // namespace engine
