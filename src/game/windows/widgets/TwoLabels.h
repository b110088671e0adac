#pragma once

#include <string>

#include "ui/view/UIObject.h"

namespace game {

// A button may have its text in two looks, of which one shows: "TxtUnlock", and "TxtUnlockDisable" for when it can't be
// pressed.

void SetButtonText(const ui::UIObject& view, const std::string& label, const std::string& text);
void SetPressable(const ui::UIObject& view, const char* button, const std::string& label, bool on);

}  // namespace game
