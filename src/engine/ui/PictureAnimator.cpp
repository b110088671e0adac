/*
 * Puts the sprites of the first skin of the wanted name on the images found by their paths from
 * the animator's object.
 */
#include "engine/ui/PictureAnimator.h"

#include <algorithm>

namespace engine {

void PictureAnimator::SetSkin(std::string_view name)
{
    const auto skin = std::ranges::find(skins, name, &Skin::name);
    if (skin == skins.end()) return;
    for (const auto& [path, sprite] : skin->pictures) {
        const SceneObject* part = GetObject().Find(path);
        if (auto* image = part ? part->GetComponent<Image>() : nullptr) image->SetSprite(sprite);
    }
}

}  // namespace engine
