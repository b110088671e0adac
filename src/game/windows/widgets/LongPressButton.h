#pragma once

#include "engine/ui/Button.h"

namespace game {

/// A button that repeats its action while it is held, and does it once more on release.
class LongPressButton : public engine::Button {
public:
    static void Describe(engine::TypeBuilder<LongPressButton>& type)
    {
        type.Name("Game.LongPressButton").Base<engine::Button>();
    }

    /// Takes the place of an earlier action.
    void AddContinueCallBackEvent(engine::Callback<void()> action, float seconds);

    void OnPointerDown(const engine::PointerEvent& event) override;
    void OnPointerUp(const engine::PointerEvent& event) override;

private:
    engine::Task<> Repeat();

    engine::Callback<void()> repeated;
    float interval = 0;
    std::optional<engine::Task<>> repeating;
};

}  // namespace game
