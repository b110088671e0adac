#pragma once

#include <map>

#include "engine/assets/Sprite.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/text/TextBlock.h"

namespace engine {

/// The pictures that `<sprite=N>` stands for in all texts.
class TextIcons : public Single<TextIcons> {
public:
    void Set(int number, std::shared_ptr<Sprite> sprite) { sprites.insert_or_assign(number, std::move(sprite)); }
    std::shared_ptr<Sprite> Find(int number) const;

private:
    std::map<int, std::shared_ptr<Sprite>> sprites;
};

/// A text in the object's rectangle. Its mesh has four vertices for each glyph, from the top left round about; classes
/// that move single glyphs override `Build`.
class Label : public Graphic {
public:
    static void Describe(TypeBuilder<Label>& type);

    const std::string& Text() const { return text; }
    void SetText(std::string_view value);

    const std::shared_ptr<Font>& GetFont() const { return font; }  ///< none: the default one
    void SetFont(std::shared_ptr<Font> value) { Change(font, std::move(value)); }
    float FontSize() const { return fontSize; }
    void SetFontSize(float value) { Change(fontSize, value); }
    /// The largest size up to the font size at which the text fits into the rectangle.
    bool AutoSize() const { return autoSize; }
    void SetAutoSize(bool on) { Change(autoSize, on); }
    TextAlignment Alignment() const { return alignment; }
    void SetAlignment(TextAlignment value) { Change(alignment, value); }
    bool Wraps() const { return wraps; }
    void SetWraps(bool on) { Change(wraps, on); }
    bool Bold() const { return bold; }
    /// Whether tags are read; else they are text.
    bool Rich() const { return rich; }
    void SetRich(bool on) { Change(rich, on); }
    float LineSpacing() const { return lineSpacing; }

    /// What the text takes: as wide as its longest line, and as high as its lines are in the present width.
    glm::vec2 PreferredSize() override;

    void Draw(const Painter& painter) override;

protected:
    void Build(VertexList& mesh) override;

private:
    template <class T>
    void Change(T& field, T value)
    {
        if (field == value) return;
        field = std::move(value);
        ContentChanged();
    }
    void ContentChanged();
    TextBlock& Block();
    void BuildIcons();

    std::string text;
    std::shared_ptr<Font> font;
    float fontSize = 36;
    bool autoSize = false;
    TextAlignment alignment = TextAlignment::Center;
    bool wraps = true;
    bool bold = false;
    bool rich = true;
    float lineSpacing = 1;

    TextBlock block;
    bool blockIsCurrent = false;
    const TextMesh* glyphs = nullptr;  ///< the block's, as last drawn
    int drawing = -1;                  ///< of the block, that the mesh was built from
    struct Icon {
        std::shared_ptr<Sprite> sprite;
        VertexList mesh;
    };
    std::vector<Icon> icons;
    bool iconsAreComplete = true;
};

}  // namespace engine
