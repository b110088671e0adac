#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/PointerHandlers.h"

namespace game {

/// An area that can't be seen and hears of the pointer.
class TouchImage : public engine::Image, public engine::PressHandler, public engine::DragHandler {
public:
    using Handler = engine::Callback<void(const engine::PointerEvent&)>;
    static void Describe(engine::TypeBuilder<TouchImage>& type) { type.Name("Game.TouchImage").Base<engine::Image>(); }

    engine::CallbackList<void(const engine::PointerEvent&)> OnPointerDownEvent, OnDragEvent, OnPointerUpEvent;

    void RegisterAllEvent(Handler down, Handler drag, Handler up)
    {
        OnPointerDownEvent.Add(std::move(down));
        OnDragEvent.Add(std::move(drag));
        OnPointerUpEvent.Add(std::move(up));
    }
    void RemoveAllEvent(const Handler& down, const Handler& drag, const Handler& up)
    {
        OnPointerDownEvent.Remove(down);
        OnDragEvent.Remove(drag);
        OnPointerUpEvent.Remove(up);
    }

    void OnPointerDown(const engine::PointerEvent& event) override { OnPointerDownEvent(event); }
    void OnDrag(const engine::PointerEvent& event) override { OnDragEvent(event); }
    void OnPointerUp(const engine::PointerEvent& event) override { OnPointerUpEvent(event); }

protected:
    void Build(engine::VertexList&) override {}
};

}  // namespace game
