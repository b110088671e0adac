/*
 * Reads input fields for the testers' panel; a missing field counts as empty text, so callers need
 * not check for it.
 */
#include "game/windows/gm/Fields.h"

#include "engine/base/Text.h"
#include "engine/ui/InputField.h"
#include "game/base/tables/Numbers.h"

namespace game {

std::string TextIn(const engine::Ref<engine::InputField>& field)
{
    return field ? std::string(engine::Trim(field->Text())) : "";
}

int NumberIn(const engine::Ref<engine::InputField>& field, int absent) { return Number(TextIn(field), absent); }

}  // namespace game
