#include "game/windows/gm/Fields.h"

#include "engine/base/Text.h"
#include "engine/ui/InputField.h"

namespace game {

std::string TextIn(const ui::UIObject& view, std::string_view field)
{
    const auto* input = view.Get<engine::InputField>(field);
    return input ? std::string(engine::Trim(input->Text())) : "";
}

int NumberIn(const ui::UIObject& view, std::string_view field, int absent)
{
    const auto number = engine::ParseInteger(TextIn(view, field));
    const bool fits = number && *number >= INT32_MIN && *number <= INT32_MAX;
    return fits ? static_cast<int>(*number) : absent;
}

}  // namespace game
