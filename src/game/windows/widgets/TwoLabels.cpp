#include "game/windows/widgets/TwoLabels.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace game {

void SetButtonText(const ui::UIObject& view, const std::string& label, const std::string& text)
{
    for (const std::string& look : {label, label + "Disable"})
        if (auto* shown = view.Get<engine::Label>(look)) shown->SetText(text);
}

void SetPressable(const ui::UIObject& view, const char* button, const std::string& label, bool on)
{
    if (auto* pressed = view.Get<engine::Button>(button)) pressed->SetInteractable(on);
    if (engine::SceneObject* text = view.Get(label)) text->SetActive(on);
    if (engine::SceneObject* text = view.Get(label + "Disable")) text->SetActive(!on);
}

}  // namespace game
