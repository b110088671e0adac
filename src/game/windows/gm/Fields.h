#pragma once

#include <string>
#include <string_view>

#include "engine/ui/InputField.h"

namespace game {

/// What testers have typed into a field, without blanks around it.
std::string TextIn(const engine::Ref<engine::InputField>& field);
/// A whole number; `absent` where there is none.
int NumberIn(const engine::Ref<engine::InputField>& field, int absent);

}  // namespace game
