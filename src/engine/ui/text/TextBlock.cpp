/*
 * Turns one text and its style into glyph quads and icons, and keeps the results in between until
 * something they depend on changes. Mesh asks Layout, and Layout asks Shape, so a caller may start
 * at any of them. The setters drop only the shaped text; Shape then makes it anew and clears the
 * measure, the layout and the mesh together, because placed glyphs refer to the spans by index and
 * must not meet a newer list.
 */
#include "engine/ui/text/TextBlock.h"

#include <cmath>

#include "engine/ui/text/Typesetter.h"

namespace engine {

bool TextBlock::SetText(std::string_view value)
{
    if (text == value) return false;
    text = value;
    shaped = nullptr;
    return true;
}

bool TextBlock::SetStyle(const TextStyle& value)
{
    if (style == value) return false;
    style = value;
    shaped = nullptr;
    return true;
}

void TextBlock::Shape()
{
    static const std::vector<std::string> kDefault{"Default"};
    const std::vector<std::string>& names = style.font ? style.font->names : kDefault;
    Shaper& shaper = Typesetter::Get().shaper;
    // The font's names and the language for Chinese characters can change without a call to a
    // setter here, so both are compared each time.
    if (shaped && fontNames == names && hanLanguage == shaper.HanLanguage()) return;
    fontNames = names;
    hanLanguage = shaper.HanLanguage();

    MarkedText marked = style.markup ? ReadMarkup(text) : ReadPlain(text);
    shaped = shaper.Shape(marked, fontNames, style.bold);
    spans = std::move(marked.spans);
    measured.reset();
    layout.reset();
    mesh.reset();
}

glm::vec2 TextBlock::PreferredSize(float longest)
{
    Shape();
    if (!measured || measuredFor != longest) measured = MeasureText(*shaped, spans, style, longest);
    measuredFor = longest;
    return *measured;
}

const TextLayout& TextBlock::Layout(glm::vec2 size)
{
    Shape();
    if (!layout || laidOutFor != size) {
        layout = LayOut(*shaped, spans, style, size);
        mesh.reset();
    }
    laidOutFor = size;
    return *layout;
}

const TextMesh& TextBlock::Mesh(const TextFrame& frame)
{
    Layout(frame.size);
    // A text without quads has no page, so only an existing one is asked whether it is outdated.
    if (!mesh || drawnFor != frame || (mesh->page && Typesetter::Get().pages.IsOutdated(*mesh->page))) Draw(frame);
    drawnFor = frame;
    return *mesh;
}

void TextBlock::Draw(const TextFrame& frame)
{
    GlyphPages& pages = Typesetter::Get().pages;
    mesh.emplace();
    ++drawings;
    // The page can run full halfway through. The second call starts over on a new page, since all
    // quads of a mesh share one texture.
    if (!AddGlyphs(frame, *pages.Current())) {
        pages.Turn();
        AddGlyphs(frame, *pages.Current());
    }
    if (!mesh->vertices.empty()) mesh->page = pages.Current();
    for (const PlacedGlyph& glyph : layout->glyphs)
        if (!glyph.face.typeface) AddIcon(frame, glyph);
}

/// All glyphs of a text stand on one page. False if this one has no room for them.
bool TextBlock::AddGlyphs(const TextFrame& frame, GlyphPage& page)
{
    mesh->vertices.clear();
    mesh->vertices.reserve(layout->glyphs.size() * 4);
    const float unit = 1 / frame.pixelsPerUnit;
    for (const PlacedGlyph& glyph : layout->glyphs) {
        if (!glyph.face.typeface) continue;
        const float pixels = glyph.size * frame.pixelsPerUnit;
        const int drawn = GlyphPages::DrawnSize(pixels);
        const GlyphCell* cell = page.Get(glyph.face, glyph.glyph, drawn);
        if (!cell) return false;
        // A cell without width has nothing to show, so there can be fewer quads than glyphs.
        if (cell->size.x == 0) continue;

        // Pixel for pixel where the sizes are as good as equal.
        const float stretch =
            std::abs(pixels - static_cast<float>(drawn)) <= 0.5f ? 1 : pixels / static_cast<float>(drawn);
        // Rounded in pixels, then turned back into units: at 1.5 pixels per unit, 10.3 becomes
        // 15.45, then 15 pixels, which is 10 units.
        const glm::vec2 stand = glm::round(glyph.position * frame.pixelsPerUnit);
        const glm::vec2 low = frame.corner + (stand + cell->corner * stretch) * unit;
        const glm::vec2 high = low + cell->size * stretch * unit;
        const Color32 color = ToColor32(ColorOf(frame, glyph));
        mesh->vertices.push_back({{low.x, high.y, 0}, {cell->uvMin.x, cell->uvMax.y}, color});
        mesh->vertices.push_back({{high.x, high.y, 0}, cell->uvMax, color});
        mesh->vertices.push_back({{high.x, low.y, 0}, {cell->uvMax.x, cell->uvMin.y}, color});
        mesh->vertices.push_back({{low.x, low.y, 0}, cell->uvMin, color});
    }
    return true;
}

void TextBlock::AddIcon(const TextFrame& frame, const PlacedGlyph& glyph)
{
    constexpr float kMiddle = 0.36f;  // half the height of a capital letter
    const float side = kIconSize * glyph.size;
    // Centres the icon on the middle of the capitals: at size 100 its side is 110, so it begins 36
    // - 55 = -19, below the baseline.
    const glm::vec2 corner = frame.corner + glyph.position + glm::vec2(0, kMiddle * glyph.size - side / 2);
    mesh->icons.push_back({spans[glyph.span].sprite, corner, {side, side}, ColorOf(frame, glyph).a});
}

glm::vec4 TextBlock::ColorOf(const TextFrame& frame, const PlacedGlyph& glyph) const
{
    const auto& own = spans[glyph.span].color;
    // A colour tag replaces the frame's colour but not its alpha: 0.5 in the tag and 0.5 in the
    // frame give 0.25, so a whole text can fade.
    return own ? glm::vec4(glm::vec3(*own), own->a * frame.color.a) : frame.color;
}

}  // namespace engine
