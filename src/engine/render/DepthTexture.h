#pragma once

#include "engine/render/Texture.h"

namespace engine {

/// How far from a camera the nearest solid is at each point: from 0 at the near side of its view to 1 at the far side.
class DepthTexture final : public Texture {
public:
    static void Describe(TypeBuilder<DepthTexture>& type) { type.Name("Engine.DepthTexture").Base<Texture>(); }
    DepthTexture() : Texture(1, 1, OnGpu{}) {}

    /// What is drawn from now on leaves its distances here, and nothing else.
    void BeginDrawing(glm::ivec2 pixels);
    static void EndDrawing();

    unsigned GpuId() const override { return texture.Id(); }

private:
    GpuObject texture{GpuKind::Texture}, frame{GpuKind::Framebuffer};
};

}  // namespace engine
