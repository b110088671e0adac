#include "game/windows/widgets/TwoLabels.h"

namespace game {

void TwoLabels::SetText(const std::string& text) const
{
    if (pressable) pressable->SetText(text);
    if (disabled) disabled->SetText(text);
}

void TwoLabels::SetPressable(engine::Ref<engine::Button> button, bool on) const
{
    if (button) button->SetInteractable(on);
    if (pressable) pressable->GetObject().SetActive(on);
    if (disabled) disabled->GetObject().SetActive(!on);
}

}  // namespace game
