/*
 * Draws a text and the icons within it from the glyph mesh that a TextBlock makes. Setters only
 * mark the block as outdated and tell the layouts; Block hands the settings over when a size or a
 * drawing is next asked for. Draw fetches the glyphs and has its own mesh and icons rebuilt when
 * the block's drawing count has changed. Build and BuildIcons read `glyphs`, so Draw must have set
 * it before.
 */
#include "engine/ui/Label.h"

#include "engine/ui/Layout.h"

namespace engine {

// Null for a number without a sprite; BuildIcons then leaves a gap and tries again at the next
// drawing.
std::shared_ptr<Sprite> TextIcons::Find(int number) const
{
    const auto found = sprites.find(number);
    return found == sprites.end() ? nullptr : found->second;
}

void Label::Describe(TypeBuilder<Label>& type)
{
    type.Name("Engine.Label").Base<Graphic>();
    type.Field<&Label::text>("text").Field<&Label::font>("font").Field<&Label::fontSize>("fontSize");
    type.Field<&Label::autoSize>("autoSize").Field<&Label::alignment>("alignment").Field<&Label::wraps>("wraps");
    type.Field<&Label::bold>("bold").Field<&Label::rich>("rich").Field<&Label::lineSpacing>("lineSpacing");
}

void Label::SetText(std::string_view value)
{
    if (value == text) return;
    text = value;
    ContentChanged();
}

void Label::ContentChanged()
{
    blockIsCurrent = false;
    Layout::ContentChanged(GetObject());
}

TextBlock& Label::Block()
{
    if (blockIsCurrent) return block;
    blockIsCurrent = true;
    block.SetText(text);
    block.SetStyle({.font = font,
                    .size = fontSize,
                    .autoSize = autoSize,
                    .alignment = alignment,
                    .wrap = wraps,
                    .bold = bold,
                    .markup = rich,
                    .lineSpacing = lineSpacing});
    return block;
}

// The height holds for the width the object has now, so it must be asked for again after the width
// changes, as ContentFitter does.
glm::vec2 Label::PreferredSize()
{
    const float width = Block().PreferredSize().x;
    return {width, wraps ? Block().PreferredSize(Size().x).y : Block().PreferredSize().y};
}

void Label::Draw(const Painter& painter)
{
    const Rect rect = GetRect().OwnRect();
    glyphs = &Block().Mesh(
        {.corner = rect.min, .size = rect.size, .color = Color(), .pixelsPerUnit = painter.canvas.PixelsPerUnit()});
    // Compared only after Mesh, so that a drawing made by that call is noticed in the same frame.
    const bool changed = drawing != block.Drawings();
    drawing = block.Drawings();
    if (changed) MarkDirty();
    if (changed || !iconsAreComplete) BuildIcons();

    glm::mat4 place = GetTransform().Matrix();
    if (!glyphs->vertices.empty()) {
        // Sharpest where the first glyph stands on a whole pixel; the others follow it.
        const glm::vec3 first = place * glm::vec4(glyphs->vertices.front().position, 1);
        // Moves a copy of the matrix; the object itself stays where it is.
        place[3] += glm::vec4(painter.canvas.ToWholePixel(first), 0, 0);
    }
    DrawAt(painter, glyphs->page ? &glyphs->page->Picture() : nullptr, place);
    for (const Icon& icon : icons) DrawMesh(painter, icon.mesh, icon.sprite->GetTexture().get(), place);
}

void Label::Build(VertexList& mesh)
{
    const std::vector<Vertex>& vertices = glyphs->vertices;
    for (std::size_t i = 0; i + 4 <= vertices.size(); i += 4)
        mesh.AddQuad({vertices[i], vertices[i + 1], vertices[i + 2], vertices[i + 3]});
}

void Label::BuildIcons()
{
    icons.clear();
    iconsAreComplete = true;
    for (const TextIcon& icon : glyphs->icons) {
        const auto sprite = TextIcons::Get().Find(icon.sprite);
        if (!sprite || !sprite->GetTexture()) {
            iconsAreComplete = false;  // its atlas may be on the way
            continue;
        }
        VertexList quad;
        // White keeps the sprite's own colours; only the alpha comes from the text.
        quad.AddBox({icon.corner, icon.size}, sprite->Coordinates(), ToColor32({1, 1, 1, icon.alpha}));
        // Holding the sprite keeps it alive for Draw, even if TextIcons gets another one for this
        // number.
        icons.push_back({sprite, std::move(quad)});
    }
}

}  // namespace engine
