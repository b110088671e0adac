#pragma once

#include "engine/ui/Graphic.h"

namespace ui {

/// Colours a text by height, from its lowest to its highest point.
class TextVerticalGradientTwoColor final : public engine::MeshEffect {
public:
    static void Describe(engine::TypeBuilder<TextVerticalGradientTwoColor>& type);

    glm::vec4 topColor{1}, bottomColor{0, 0, 0, 1};
    float center = 0.5f;  ///< the height at which the two are mixed in equal parts: 0 at the bottom, 1 at the top

    void Change(engine::VertexList& mesh) override;

private:
    engine::Color32 ColorAt(float height) const;
};

/// Lays coloured lines across each letter, which run into each other and into the letter's own colour at both ends.
class TextVerticalGradientThreeColor final : public engine::MeshEffect {
public:
    static void Describe(engine::TypeBuilder<TextVerticalGradientThreeColor>& type);

    glm::vec4 colorTop{1, 0, 0, 1}, colorCenterTop{1, 0, 0, 1}, colorCenter{0, 0, 1, 1}, colorBottomTop{1, 0, 0, 1};

    void Change(engine::VertexList& mesh) override;
};

}  // namespace ui
