#pragma once

#include "ui/events/EventListener.h"

namespace ui {

/// Any number of listeners to presses, drags and releases.
class ClickEvent final : public engine::Component, public engine::PressHandler, public engine::DragHandler {
public:
    using Listener = EventListener::PointerDataDelegate;

    static void Describe(engine::TypeBuilder<ClickEvent>& type)
    {
        type.Name("GameFrame.UI.ClickEvent").Base<engine::Component>();
    }

    engine::CallbackList<void(const engine::PointerEvent&)> OnPointerDownEvent, OnDragEvent, OnPointerUpEvent;

    void RegisterAllEvent(Listener down, Listener drag, Listener up)
    {
        OnPointerDownEvent.Add(std::move(down));
        OnDragEvent.Add(std::move(drag));
        OnPointerUpEvent.Add(std::move(up));
    }
    void RemoveAllEvent(const Listener& down, const Listener& drag, const Listener& up)
    {
        OnPointerDownEvent.Remove(down);
        OnDragEvent.Remove(drag);
        OnPointerUpEvent.Remove(up);
    }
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
