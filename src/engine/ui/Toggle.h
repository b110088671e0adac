#pragma once

#include "engine/ui/Control.h"

namespace engine {

/// On or off, each click the other. Its target is the background; the mark shows while it is on.
class Toggle : public Control, public ClickHandler, public SubmitHandler {
public:
    static void Describe(TypeBuilder<Toggle>& type);

    bool IsOn() const { return on; }
    void SetOn(bool value);

    Graphic* Background() const { return Target(); }
    Graphic* Mark() const { return mark.Get(); }

    Event<bool> onChange;

    void OnCreated() override { ShowMark(); }
    void OnPointerClick(const PointerEvent& event) override { Flip(); }
    void OnSubmit(const SelectionEvent& event) override { Flip(); }

private:
    void Flip();
    void ShowMark() const;

    bool on = false;
    Ref<Graphic> mark;
    /// Of the toggles below it that have the same group one is on, as of the tabs of a window.
    Ref<SceneObject> group;
};

}  // namespace engine
