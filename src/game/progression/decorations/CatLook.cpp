#include "game/progression/decorations/CatLook.h"

#include "engine/base/Text.h"
#include "engine/render/SolidPart.h"

namespace game {

void Coat::OnCreated()
{
    for (engine::SolidPart* part : GetObject().GetComponentsBelow<engine::SolidPart>(engine::SceneObject::Search::All))
        for (const auto& [from, to] : colors)
            if (part->Color() == engine::ParseColor(from)) {
                part->SetColor(to);
                break;
            }
}

}  // namespace game
