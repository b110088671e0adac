#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/assets/Asset.h"
#include "engine/base/Callback.h"
#include "engine/render/Texture.h"

namespace engine {

class Atlas;

/// A part of a texture, as images show it.
class Sprite : public Asset {
public:
    static void Describe(TypeBuilder<Sprite>& type) { type.Name("Engine.Sprite").Base<Asset>(); }

    /// One that an atlas has yet to bring: `Bind` fills it.
    Sprite() = default;
    Sprite(std::shared_ptr<Texture> texture, PixelRect place, glm::vec2 pivot = {0.5f, 0.5f}, glm::vec4 border = {});

    /// Its picture; none as long as its atlas isn't loaded.
    const std::shared_ptr<Texture>& GetTexture() const { return texture; }
    /// Its place in the texture, in pixels. Sprites are packed whole and upright: this is also its own rectangle.
    const PixelRect& Place() const { return place; }
    /// As texture coordinates: left, bottom, right, top.
    glm::vec4 Coordinates() const;
    /// In the source's own units, however finely it was drawn.
    glm::vec2 Size() const;
    /// The point that stands at its position, from (0, 0) at the bottom left to (1, 1).
    const glm::vec2& Pivot() const { return pivot; }
    /// How much of each side keeps its size when the sprite is stretched, in its own units: left, bottom, right, top.
    const glm::vec4& Border() const { return border; }

    /// Makes it show what the other one shows, and tells those who wait for that.
    void Bind(const Sprite& other);
    CallbackList<void()> bound;

private:
    std::shared_ptr<Texture> texture;
    PixelRect place;
    glm::vec2 pivot{0.5f, 0.5f};
    glm::vec4 border{};
};

/// Shows all of a picture, and bears its name.
std::shared_ptr<Sprite> MakeWholeSprite(const std::shared_ptr<Texture>& texture, glm::vec2 pivot = {0.5f, 0.5f});

/// Many sprites in one texture.
class Atlas : public Asset {
public:
    static void Describe(TypeBuilder<Atlas>& type) { type.Name("Engine.Atlas").Base<Asset>(); }

    std::shared_ptr<Sprite> GetSprite(std::string_view name) const;  ///< none if it has no such sprite
    void Add(std::shared_ptr<Sprite> sprite);
    const auto& Sprites() const { return sprites; }

private:
    std::map<std::string, std::shared_ptr<Sprite>, std::less<>> sprites;
};

}  // namespace engine
