/*
 * Runs one stored action over and over while the button is held: a press starts a timed loop, and
 * the release stops it and runs the action a last time.
 */
#include "game/windows/widgets/LongPressButton.h"

#include "engine/tasks/Wait.h"

namespace game {

void LongPressButton::AddContinueCallBackEvent(engine::Callback<void()> action, float seconds)
{
    repeated = std::move(action);
    interval = seconds;
}

void LongPressButton::OnPointerDown(const engine::PointerEvent& event)
{
    if (!Interactable()) return;
    Button::OnPointerDown(event);
    if (repeating) repeating->Stop();
    repeating = Repeat();
}

void LongPressButton::OnPointerUp(const engine::PointerEvent& event)
{
    Button::OnPointerUp(event);
    if (repeating) repeating->Stop();
    if (Interactable()) repeated();
}

engine::Task<> LongPressButton::Repeat()
{
    // The wait comes first, so a tap shorter than the interval runs the action only on release.
    for (co_await engine::Seconds(interval); Interactable(); co_await engine::Seconds(interval)) repeated();
}

}  // namespace game
