#pragma once

#include <glm/glm.hpp>

#include <limits>
#include <vector>

#include "engine/ui/text/Font.h"
#include "engine/ui/text/Shaping.h"

namespace engine {

enum class TextAlignment { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };

inline std::span<const EnumEntry> EnumNames(TextAlignment)
{
    static constexpr EnumEntry names[] = {{"TopLeft", 0},    {"Top", 1},    {"TopRight", 2},
                                          {"Left", 3},       {"Center", 4}, {"Right", 5},
                                          {"BottomLeft", 6}, {"Bottom", 7}, {"BottomRight", 8}};
    return names;
}

/// (0, 0) at the bottom left … (1, 1) at the top right.
glm::vec2 PartOf(TextAlignment alignment);

struct TextStyle {
    std::shared_ptr<Font> font;  ///< none: the default one
    float size = 36;
    bool autoSize = false;  ///< the largest size up to `size` at which the text fits into its rectangle
    TextAlignment alignment = TextAlignment::TopLeft;
    bool wrap = true;
    bool bold = false;
    bool markup = true;  ///< reads tags, see `ReadMarkup`
    float lineSpacing = 1;

    bool operator==(const TextStyle&) const = default;
};

struct TextLine {
    std::uint32_t begin, end;  ///< characters, without the blanks at which it was wrapped
    float width;
    float ascent, descent;
    glm::vec2 start;  ///< its left end on the baseline
};

struct PlacedGlyph {
    Face face;  ///< without a typeface it is an icon
    std::uint32_t glyph;
    std::uint32_t span;
    float size;
    glm::vec2 position;  ///< on the baseline
};

/// A text in its lines, with each glyph in its place. Measures are canvas units, from the bottom left corner of the
/// text's rectangle.
struct TextLayout {
    float size = 0;  ///< as found by `autoSize`
    std::vector<TextLine> lines;
    std::vector<PlacedGlyph> glyphs;  ///< in reading order
};

TextLayout LayOut(const ShapedText& text, const std::vector<TextSpan>& spans, const TextStyle& style,
                  glm::vec2 rectangle);

/// What the text takes at the style's full size when its lines may be as long as this.
glm::vec2 MeasureText(const ShapedText& text, const std::vector<TextSpan>& spans, const TextStyle& style,
                      float longest = std::numeric_limits<float>::infinity());

}  // namespace engine
