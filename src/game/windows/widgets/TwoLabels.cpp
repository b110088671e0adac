/*
 * Writes a text to both labels of a button, and shows the one that fits whether it can be pressed.
 */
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
    pressable.SetActive(on);
    disabled.SetActive(!on);
}

}  // namespace game
