#pragma once

#include "engine/base/Value.h"
#include "ui/events/EventListener.h"

namespace ui {

/// Hands on the drags of its object, and clicks that belong to none.
class DragEventListener final : public engine::Component,
                                public engine::DragHandler,
                                public engine::DropHandler,
                                public engine::ClickHandler {
public:
    static void Describe(engine::TypeBuilder<DragEventListener>& type)
    {
        type.Name("GameFrame.UI.DragEventListener").Base<engine::Component>();
    }
    /// The object's own, added if it has none. The argument is kept for the caller.
    static DragEventListener& Get(engine::SceneObject& object, engine::Value argument = {})
    {
        auto& listener = object.GetOrAddComponent<DragEventListener>();
        listener.arg = std::move(argument);
        return listener;
    }

    EventListener::PointerDataDelegate onDrag, onBeginDrag, onEndDrag, onDrop, onClick;
    engine::Value arg;

    void OnBeginDrag(const engine::PointerEvent& event) override
    {
        onBeginDrag(event);
        isDragging = true;
    }
    void OnDrag(const engine::PointerEvent& event) override { onDrag(event); }
    void OnEndDrag(const engine::PointerEvent& event) override
    {
        onEndDrag(event);
        isDragging = false;
    }
    void OnDrop(const engine::PointerEvent& event) override
    {
        onDrop(event);
        isDragging = false;
    }
    void OnPointerClick(const engine::PointerEvent& event) override
    {
        if (!isDragging) onClick(event);
    }

private:
    bool isDragging = false;
};

}  // namespace ui
