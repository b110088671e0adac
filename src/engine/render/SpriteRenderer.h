#pragma once

#include "engine/assets/Sprite.h"
#include "engine/render/Renderer.h"

namespace engine {

/// A sprite that stands in the scene: 100 of its own units are 1 of the world.
class SpriteRenderer final : public Renderer {
public:
    static void Describe(TypeBuilder<SpriteRenderer>& type);

    const std::shared_ptr<Sprite>& GetSprite() const { return sprite; }
    void SetSprite(std::shared_ptr<Sprite> value) { sprite = std::move(value); }
    const glm::vec4& Color() const { return color; }
    void SetColor(const glm::vec4& value) { color = value; }

    void Draw(Batch& batch, const View& view) const override;

private:
    std::shared_ptr<Sprite> sprite;
    glm::vec4 color{1};
    bool mirroredX = false, mirroredY = false;
    bool facesCamera = false;
};

/// A place turned so that what lies flat in it looks straight at the camera. It keeps its scale.
glm::mat4 FacingCamera(const glm::mat4& place, const View& view);

}  // namespace engine
