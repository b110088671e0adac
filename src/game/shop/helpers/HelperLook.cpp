/*
 * Gives the parts of a cat other colors while the look is switched on, and their own again when it
 * is switched off. Show only switches the object; OnEnabled and OnDisabled do the work.
 */
#include "game/shop/helpers/HelperLook.h"

#include "engine/base/Text.h"

namespace game {

using Search = engine::SceneObject::Search;

void HelperLook::Show(const engine::SceneObject& cat, bool on)
{
    if (const auto* look = cat.GetComponentBelow<HelperLook>(Search::All)) look->GetObject().SetActive(on);
}

void HelperLook::OnEnabled()
{
    for (engine::SolidPart* part : GetObject().Parent()->GetComponentsBelow<engine::SolidPart>(Search::All))
        for (const auto& [from, to] : colors)
            if (part->Color() == engine::ParseColor(from)) {
                covered.emplace_back(part, part->Color());
                part->SetColor(to);
                // Without this a new color could match a later pair, and the part would be noted
                // twice.
                break;
            }
}

void HelperLook::OnDisabled()
{
    for (const auto& [part, color] : std::exchange(covered, {}))
        if (part) part->SetColor(color);
}

}  // namespace game
