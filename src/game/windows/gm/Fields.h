#pragma once

#include <string>
#include <string_view>

#include "ui/view/UIObject.h"

namespace game {

/// What testers have typed into a field of this view, without blanks around it.
std::string TextIn(const ui::UIObject& view, std::string_view field);
/// A whole number; `absent` where there is none.
int NumberIn(const ui::UIObject& view, std::string_view field, int absent);

}  // namespace game
