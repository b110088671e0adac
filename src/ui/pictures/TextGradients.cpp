/*
 * Recolours the mesh of a text after it has been laid out, in two ways. The first keeps the
 * vertices and gives each a colour by its height in the whole text. The second cuts every letter
 * into bands, because colours run evenly between vertices and a letter has them only at its
 * corners.
 */
#include "ui/pictures/TextGradients.h"

#include <algorithm>

namespace ui {
namespace {

using engine::Color32;
using engine::Vertex;

/// Each channel cut off, not rounded.
Color32 Mix(Color32 from, Color32 to, float part)
{
    return Color32(glm::vec4(from) + (glm::vec4(to) - glm::vec4(from)) * glm::clamp(part, 0.0f, 1.0f));
}

/// A point on the side of a letter, from its lower to its upper corner.
Vertex PointBetween(const Vertex& lower, const Vertex& upper, float part, const glm::vec4& color)
{
    Vertex point{upper.position, glm::mix(lower.uv, upper.uv, part), engine::ToColor32(color)};
    point.position.y = glm::mix(lower.position.y, upper.position.y, part);
    return point;
}

}  // namespace

void TextVerticalGradientTwoColor::Describe(engine::TypeBuilder<TextVerticalGradientTwoColor>& type)
{
    type.Name("GameFrame.UI.TextVerticalGradientTwoColor").Base<engine::MeshEffect>();
    type.Field<&TextVerticalGradientTwoColor::topColor>("topColor");
    type.Field<&TextVerticalGradientTwoColor::bottomColor>("bottomColor");
    type.Field<&TextVerticalGradientTwoColor::center>("center");
}

Color32 TextVerticalGradientTwoColor::ColorAt(float height) const
{
    const Color32 bottom = engine::ToColor32(bottomColor), top = engine::ToColor32(topColor);
    if (center == 0) return bottom;
    if (center == 1) return top;
    const Color32 middle = Mix(bottom, top, 0.5f);
    // Two ramps that meet in the even mixture at `center`. With a center of 0.25, height 0.125
    // lies halfway up the lower ramp and height 0.625 halfway up the upper one.
    return height < center ? Mix(bottom, middle, height / center) : Mix(middle, top, (height - center) / (1 - center));
}

void TextVerticalGradientTwoColor::Change(engine::VertexList& mesh)
{
    if (mesh.vertices.empty()) return;
    const auto byHeight = [](const Vertex& a, const Vertex& b) { return a.position.y < b.position.y; };
    // Measured over the whole mesh, so several lines of text share one gradient.
    const auto [lowest, highest] = std::minmax_element(mesh.vertices.begin(), mesh.vertices.end(), byHeight);
    const float bottom = lowest->position.y, height = highest->position.y - bottom;
    // A mesh without height keeps its colours, as the shares below would divide by zero.
    if (height <= 0) return;
    for (Vertex& vertex : mesh.vertices) vertex.color = ColorAt((vertex.position.y - bottom) / height);
}

void TextVerticalGradientThreeColor::Describe(engine::TypeBuilder<TextVerticalGradientThreeColor>& type)
{
    type.Name("GameFrame.UI.TextVerticalGradientThreeColor").Base<engine::MeshEffect>();
    type.Field<&TextVerticalGradientThreeColor::colorTop>("colorTop");
    type.Field<&TextVerticalGradientThreeColor::colorCenterTop>("colorCenterTop");
    type.Field<&TextVerticalGradientThreeColor::colorCenter>("colorCenter");
    type.Field<&TextVerticalGradientThreeColor::colorBottomTop>("colorBottomTop");
}

void TextVerticalGradientThreeColor::Change(engine::VertexList& mesh)
{
    // Heights are shares of the letter's own, from its bottom. They must go downwards, since each
    // band begins where the last one ended. On a letter from 0 to 20 the lines lie at 17, 10, 6
    // and 2.
    const struct {
        float height;
        const glm::vec4& color;
    } lines[] = {{0.85f, colorTop}, {0.5f, colorCenterTop}, {0.3f, colorCenter}, {0.1f, colorBottomTop}};

    const std::vector<Vertex> letters = mesh.Stream();
    std::vector<Vertex> bands;
    // Four lines cut a letter into five bands, each of six vertices like the letter itself.
    bands.reserve(letters.size() * 5);
    // Six vertices make one letter, as two triangles; the third and sixth aren't needed to know
    // its corners. An incomplete rest is dropped.
    for (std::size_t i = 0; i + 6 <= letters.size(); i += 6) {
        const Vertex &topLeft = letters[i], &topRight = letters[i + 1], &bottomRight = letters[i + 3],
                     &bottomLeft = letters[i + 4];
        Vertex left = topLeft, right = topRight;
        const auto addBand = [&](const Vertex& nextLeft, const Vertex& nextRight) {
            // The lower edge becomes the upper edge of the next band, so the colours meet without
            // a seam.
            bands.insert(bands.end(), {left, right, nextRight, nextRight, nextLeft, left});
            left = nextLeft;
            right = nextRight;
        };
        for (const auto& [height, color] : lines)
            addBand(PointBetween(bottomLeft, topLeft, height, color),
                    PointBetween(bottomRight, topRight, height, color));
        // The last band ends at the letter's own lower corners, with their colours.
        addBand(bottomLeft, bottomRight);
    }
    mesh.SetStream(std::move(bands));
}

}  // namespace ui
