/*
 * Repaints the parts of a model whose colour equals a key of the given map, and returns them with
 * their earlier colours, from which a caller can restore them.
 */
#include "game/progression/decorations/CatLook.h"

#include "engine/base/Text.h"

namespace game {

Coat::Covered Coat::Recolor(const engine::SceneObject& model, const Colors& colors)
{
    Covered covered;
    for (engine::SolidPart* part : model.GetComponentsBelow<engine::SolidPart>(engine::SceneObject::Search::All))
        for (const auto& [from, to] : colors)
            if (part->Color() == engine::ParseColor(from)) {
                covered.emplace_back(part, part->Color());
                part->SetColor(to);
                // A part takes one new colour at most, even if two keys parse to the same one.
                break;
            }
    return covered;
}

}  // namespace game
