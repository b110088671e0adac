/*
 * Treats a sprite as a rectangle of pixels in a shared texture, and an atlas as sprites found by
 * name.
 */
#include "engine/assets/Sprite.h"

namespace engine {

Sprite::Sprite(std::shared_ptr<Texture> texture, PixelRect place, glm::vec2 pivot, glm::vec4 border)
    : texture(std::move(texture)), place(place), pivot(pivot), border(border)
{
}

glm::vec4 Sprite::Coordinates() const
{
    if (!texture) return {};
    const glm::vec4 corners(place.x, place.y, place.x + place.width, place.y + place.height);
    // From pixels to shares of the texture: x 32 and width 64 in a texture 256 wide give 0.125 and
    // 0.375.
    return corners / glm::vec4(texture->Width(), texture->Height(), texture->Width(), texture->Height());
}

glm::vec2 Sprite::Size() const
{
    return texture ? glm::vec2(place.width, place.height) / texture->PixelsPerUnit() : glm::vec2();
}

void Sprite::Bind(const Sprite& other)
{
    texture = other.texture;
    place = other.place;
    pivot = other.pivot;
    border = other.border;
    // Comes after all four values are set, so that whatever it calls sees the new state. The
    // sprite keeps its own name.
    bound();
}

std::shared_ptr<Sprite> MakeWholeSprite(const std::shared_ptr<Texture>& texture, glm::vec2 pivot)
{
    return MakeAsset<Sprite>(texture->Name(), texture, PixelRect{0, 0, texture->Width(), texture->Height()}, pivot);
}

std::shared_ptr<Sprite> Atlas::GetSprite(std::string_view name) const
{
    const auto found = sprites.find(name);
    return found == sprites.end() ? nullptr : found->second;
}

void Atlas::Add(std::shared_ptr<Sprite> sprite)
{
    const std::string& name = sprite->Name();
    // A second sprite of the same name replaces the first.
    sprites[name] = std::move(sprite);
}

}  // namespace engine
