#pragma once

#include "engine/scene/Event.h"
#include "engine/ui/PointerHandlers.h"

namespace ui {

/// Raises an event once when its object is held pressed for a while.
class LongPressEventTrigger : public engine::Component, public engine::HoverHandler, public engine::PressHandler {
public:
    static void Describe(engine::TypeBuilder<LongPressEventTrigger>& type);

    float durationThreshold = 0.7f;  ///< seconds of game time
    float moveDisCancel = 10;        ///< pixels in the last frame of a press that make its end a swipe
    engine::Event<> onLongPress;

    void Update() override;
    void OnPointerDown(const engine::PointerEvent& event) override;
    void OnPointerUp(const engine::PointerEvent& event) override;
    void OnPointerExit(const engine::PointerEvent& event) override { isPointerDown = false; }

protected:
    bool isPointerDown = false;
    bool longPressTriggered = false;

private:
    double pointerDownTime = 0;
};

/// Raises another one when the press was short.
class LongPressOrClickEventTrigger final : public LongPressEventTrigger, public engine::ClickHandler {
public:
    static void Describe(engine::TypeBuilder<LongPressOrClickEventTrigger>& type);

    engine::Event<> onClick;

    void OnPointerClick(const engine::PointerEvent& event) override;
};

}  // namespace ui
