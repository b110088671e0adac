#pragma once

#include "engine/ui/Button.h"

namespace ui {

class ButtonExtension {
public:
    /// Makes it the only listener. What the template has set stays.
    static void AddRemoveListener(engine::Event<>& event, engine::Callback<void()> listener)
    {
        event.RemoveListeners();
        event.Add(std::move(listener));
    }
    static void AddRemoveListener(engine::Button& button, engine::Callback<void()> listener)
    {
        AddRemoveListener(button.onClick, std::move(listener));
    }
};

}  // namespace ui
