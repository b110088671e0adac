#pragma once

#include "engine/render/SceneRenderer.h"

namespace ui {

/// Lets shaders see the distances while the camera with a certain tag draws, if that draws over others.
class CustomDepthPassFeature final : public engine::RenderFeature {
public:
    std::string CustomTag = "MainCamera";

    bool WantsDepth(const engine::Camera& camera) const override
    {
        return !camera.Clears() && camera.GetObject().Tag() == CustomTag;
    }
};

}  // namespace ui
