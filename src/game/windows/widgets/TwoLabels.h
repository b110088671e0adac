#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/view/Outlet.h"

namespace game {

/// The text of a button in two looks, of which one shows: the second for when it can't be pressed.
class TwoLabels {
public:
    TwoLabels(ui::UIObject* view, std::string_view pressable, std::string_view disabled)
        : pressable(view, pressable), disabled(view, disabled)
    {
    }
    void SetText(const std::string& text) const;
    void SetPressable(engine::Ref<engine::Button> button, bool on) const;

private:
    ui::Outlet<engine::Label> pressable, disabled;
};

}  // namespace game
