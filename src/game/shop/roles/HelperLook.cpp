/*
 * Switching this component's object on recolours the model above it and remembers the replaced
 * colours; switching it off puts them back.
 */
#include "game/shop/roles/HelperLook.h"

namespace game {

void HelperLook::Show(const engine::SceneObject& cat, bool on)
{
    if (const auto* look = cat.GetComponentBelow<HelperLook>(engine::SceneObject::Search::All))
        look->GetObject().SetActive(on);
}

void HelperLook::OnEnabled() { covered = Coat::Recolor(*GetObject().Parent(), colors); }

void HelperLook::OnDisabled()
{
    // Parts that are gone by now are skipped.
    for (const auto& [part, color] : std::exchange(covered, {}))
        if (part) part->SetColor(color);
}

}  // namespace game
