#include "game/windows/gm/Fields.h"

#include "engine/base/Text.h"
#include "engine/ui/InputField.h"
#include "game/base/tables/Numbers.h"

namespace game {

std::string TextIn(const ui::UIObject& view, std::string_view field)
{
    const auto* input = view.Get<engine::InputField>(field);
    return input ? std::string(engine::Trim(input->Text())) : "";
}

int NumberIn(const ui::UIObject& view, std::string_view field, int absent)
{
    return Number(TextIn(view, field), absent);
}

}  // namespace game
