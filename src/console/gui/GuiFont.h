#pragma once

#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Texture.h"
#include "engine/ui/text/Markup.h"

struct ImDrawList;
struct ImFont;

namespace console {

std::string PlainText(const engine::MarkedText& text);

/// What the console's texts are written in: the game's font for Chinese, with the signs that texts have needed so far.
/// A sign that is new shows from the next frame on.
class GuiFont {
public:
    static constexpr float kSize = 17;  ///< of a plain text, in units of the GUI

    GuiFont();
    /// Before a frame: makes the font anew if texts need more signs or another scale.
    void Refresh(float scale);
    const engine::Texture& Picture() const { return *picture; }

    struct Place {
        glm::vec2 start;  ///< top left
        float width;      ///< lines break there
        float size = kSize;
        std::uint32_t color = 0xFFFFFFFF;
        int lines = 1000;  ///< at most
        bool isCentered = false;
    };
    /// Returns the size that it takes. Without a list to draw into it only measures.
    glm::vec2 Write(const engine::MarkedText& text, const Place& place, ImDrawList* into);
    /// On one line.
    float WidthOf(const engine::MarkedText& text, float size = kSize);

private:
    struct Line {
        std::size_t begin, end;
        float width;
    };
    float Advance(char32_t character, float size);
    std::vector<Line> Break(const std::u32string& characters, const Place& place);
    void WriteLine(const engine::MarkedText& text, const Line& line, const Place& place, glm::vec2 at,
                   ImDrawList& into);

    std::string_view file;
    ImFont* font = nullptr;
    std::unique_ptr<engine::Texture> picture;  ///< of its letters
    std::set<char32_t> signs;
    bool isComplete = false;
    float madeFor = 0;  ///< scale
};

}  // namespace console
