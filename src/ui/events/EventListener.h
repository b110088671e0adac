#pragma once

#include "engine/scene/Event.h"
#include "engine/ui/PointerHandlers.h"

namespace ui {

/// Hands on what the pointer does to its object: to one callback for each kind of notice. A new one takes the place of
/// the old one.
class EventListener final : public engine::Component,
                            public engine::HoverHandler,
                            public engine::PressHandler,
                            public engine::ClickHandler,
                            public engine::SelectHandler,
                            public engine::MoveHandler {
public:
    using PointerDataDelegate = engine::Callback<void(const engine::PointerEvent&)>;
    using BaseDataDelegate = engine::Callback<void(const engine::SelectionEvent&)>;
    using AxisDataDelegate = engine::Callback<void(const engine::MoveEvent&)>;

    static void Describe(engine::TypeBuilder<EventListener>& type)
    {
        type.Name("GameFrame.UI.EventListener").Base<engine::Component>();
    }
    /// The object's own, added if it has none.
    static EventListener& Get(engine::SceneObject& object) { return object.GetOrAddComponent<EventListener>(); }
    static EventListener& Get(const engine::Component& component) { return Get(component.GetObject()); }

    PointerDataDelegate onClick, onDown, onEnter, onExit, onUp;
    BaseDataDelegate onSelect;
    BaseDataDelegate onUpdateSelect;  ///< each frame while it is selected
    AxisDataDelegate onMove;

    void OnPointerClick(const engine::PointerEvent& event) override { onClick(event); }
    void OnPointerDown(const engine::PointerEvent& event) override { onDown(event); }
    void OnPointerEnter(const engine::PointerEvent& event) override { onEnter(event); }
    void OnPointerExit(const engine::PointerEvent& event) override { onExit(event); }
    void OnPointerUp(const engine::PointerEvent& event) override { onUp(event); }
    void OnSelect(const engine::SelectionEvent& event) override { onSelect(event); }
    void OnUpdateSelected(const engine::SelectionEvent& event) override { onUpdateSelect(event); }
    void OnMove(const engine::MoveEvent& event) override { onMove(event); }
};

}  // namespace ui
