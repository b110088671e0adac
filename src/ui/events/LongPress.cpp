/*
 * Times a press frame by frame and turns it into a long press or, in the derived trigger, a click.
 * OnPointerDown stores the game time and arms the trigger, and Update raises onLongPress once the
 * hold has outlasted the threshold.
 */
#include "ui/events/LongPress.h"

#include "engine/base/Clock.h"

namespace ui {

void LongPressEventTrigger::Describe(engine::TypeBuilder<LongPressEventTrigger>& type)
{
    type.Name("GameFrame.UI.LongPressEventTrigger").Base<engine::Component>();
    type.Field<&LongPressEventTrigger::durationThreshold>("durationThreshold")
        .Field<&LongPressEventTrigger::moveDisCancel>("moveDisCancel")
        .Field<&LongPressEventTrigger::onLongPress>("onLongPress");
}

void LongPressEventTrigger::Update()
{
    if (!isPointerDown || longPressTriggered) return;
    if (engine::Clock::Scaled() - pointerDownTime <= durationThreshold) return;
    // Set before the listeners run, so that the next Update finds the press dealt with. With a
    // threshold of 0.7, a press at 10.0 gets here at 10.72 but not at 10.69.
    longPressTriggered = true;
    onLongPress();
}

void LongPressEventTrigger::OnPointerDown(const engine::PointerEvent&)
{
    pointerDownTime = engine::Clock::Scaled();
    isPointerDown = true;
    longPressTriggered = false;
}

void LongPressEventTrigger::OnPointerUp(const engine::PointerEvent& event)
{
    if (glm::length(event.delta) > moveDisCancel) isPointerDown = false;
}

void LongPressOrClickEventTrigger::Describe(engine::TypeBuilder<LongPressOrClickEventTrigger>& type)
{
    type.Name("GameFrame.UI.LongPressOrClickEventTrigger").Base<LongPressEventTrigger>();
    type.Field<&LongPressOrClickEventTrigger::onClick>("onClick");
}

void LongPressOrClickEventTrigger::OnPointerClick(const engine::PointerEvent&)
{
    // The flag stays set until the next press, so the click that ends a long press raises nothing.
    if (longPressTriggered) return;
    onClick();
    isPointerDown = false;
}

}  // namespace ui
