/*
 * Fans a pointer notice out to the callbacks listed for its kind. The overrides only pass the
 * event on, while registering and removing work on down, drag and up together.
 */
#pragma once

#include "engine/base/Callback.h"
#include "engine/ui/PointerHandlers.h"

namespace ui {

/// Any number of listeners to presses, drags and releases; a part of components that hand them on.
class PointerListeners : public engine::PressHandler, public engine::DragHandler {
public:
    using Handler = engine::Callback<void(const engine::PointerEvent&)>;

    engine::CallbackList<void(const engine::PointerEvent&)> OnPointerDownEvent, OnDragEvent, OnPointerUpEvent;

    void RegisterAllEvent(Handler down, Handler drag, Handler up)
    {
        OnPointerDownEvent.Add(std::move(down));
        OnDragEvent.Add(std::move(drag));
        OnPointerUpEvent.Add(std::move(up));
    }
    // Takes out just the three given, so whoever registers keeps copies of its handlers to name
    // them here.
    void RemoveAllEvent(const Handler& down, const Handler& drag, const Handler& up)
    {
        OnPointerDownEvent.Remove(down);
        OnDragEvent.Remove(drag);
        OnPointerUpEvent.Remove(up);
    }
    // Empties the lists for everybody, including callbacks that other objects added, also those
    // put straight into the public lists.
    void ClearAllEvent()
    {
        OnPointerDownEvent.Clear();
        OnDragEvent.Clear();
        OnPointerUpEvent.Clear();
    }

    void OnPointerDown(const engine::PointerEvent& event) override { OnPointerDownEvent(event); }
    void OnDrag(const engine::PointerEvent& event) override { OnDragEvent(event); }
    void OnPointerUp(const engine::PointerEvent& event) override { OnPointerUpEvent(event); }
};

}  // namespace ui
