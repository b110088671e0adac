#pragma once

#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Batch.h"
#include "engine/ui/text/GlyphPages.h"
#include "engine/ui/text/TextLayout.h"

namespace engine {

/// Where a text is drawn, in what its vertices are measured in.
struct TextFrame {
    glm::vec2 corner{0};  ///< bottom left
    glm::vec2 size{0};
    glm::vec4 color{1};       ///< of all that has no colour tag; its alpha holds for everything
    float pixelsPerUnit = 1;  ///< of the canvas at rest: a text that pops up shall not draw its glyphs in every size

    bool operator==(const TextFrame&) const = default;
};

/// A place in a text where a <sprite=N> shows.
struct TextIcon {
    int sprite;
    glm::vec2 corner, size;
    float alpha;
};

struct TextMesh {
    std::vector<Vertex> vertices;  ///< top left, top right, bottom right, bottom left of each glyph, in reading order
    std::vector<TextIcon> icons;
    std::shared_ptr<const GlyphPage> page;  ///< holds the texture; none for an empty text
};

/// One text on the screen. What doesn't change costs nothing.
///
///     TextBlock title;
///     title.SetStyle({.size = 48, .alignment = TextAlignment::Center});
///     title.SetText("猫咪茶馆 <color=#c2513c>Cat Café</color> <sprite=0>");
///
///     const TextMesh& mesh = title.Mesh({.corner = {-200, -50}, .size = {400, 100}, .pixelsPerUnit = 1.5f});
///     if (mesh.page) batch.DrawQuads({.texture = &mesh.page->Picture()}, mesh.vertices, place);
///
/// Glyphs stand whole pixels apart. They are sharpest when the canvas moves the whole text so that its first vertex
/// falls on a whole pixel of the screen.
class TextBlock {
public:
    /// Both say whether anything changed.
    bool SetText(std::string_view value);
    bool SetStyle(const TextStyle& value);
    const std::string& Text() const { return text; }
    const TextStyle& Style() const { return style; }

    /// The size that the text takes, at the style's full size, when its lines may be as long as this.
    glm::vec2 PreferredSize(float longest = std::numeric_limits<float>::infinity());
    const TextLayout& Layout(glm::vec2 size);
    const TextMesh& Mesh(const TextFrame& frame);
    int Drawings() const { return drawings; }  ///< how often `Mesh` had to make a new one

private:
    void Shape();
    void Draw(const TextFrame& frame);
    bool AddGlyphs(const TextFrame& frame, GlyphPage& page);
    void AddIcon(const TextFrame& frame, const PlacedGlyph& glyph);
    glm::vec4 ColorOf(const TextFrame& frame, const PlacedGlyph& glyph) const;

    std::string text;
    TextStyle style;
    std::vector<std::string> fontNames;  ///< that it was shaped with
    std::string hanLanguage;             ///< the same
    std::vector<TextSpan> spans;
    std::shared_ptr<const ShapedText> shaped;

    float measuredFor = 0;
    std::optional<glm::vec2> measured;
    glm::vec2 laidOutFor{0};
    std::optional<TextLayout> layout;
    TextFrame drawnFor;
    std::optional<TextMesh> mesh;
    int drawings = 0;
};

}  // namespace engine
