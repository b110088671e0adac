#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/ui/text/FontFamily.h"
#include "engine/ui/text/LineBreaks.h"
#include "engine/ui/text/Markup.h"

struct hb_buffer_t;

namespace engine {

/// Measures are parts of the font's size.
struct ShapedGlyph {
    std::uint32_t glyph;
    std::uint32_t character;  ///< the first one that it shows
    float advance;
    glm::vec2 offset;  ///< from the point that the advances lead to
};

/// Characters of one direction, script and face. Without a typeface it is an icon.
struct ShapedRun {
    std::uint32_t begin, end;  ///< characters
    std::uint32_t firstGlyph, endGlyph;
    Face face;
    std::int8_t level;  ///< nesting of directions; odd: from right to left
    bool RightToLeft() const { return level & 1; }
};

/// Characters turned into glyphs, whatever their size and colour. All lists are in reading order.
struct ShapedText {
    std::u32string characters;
    std::vector<ShapedRun> runs;
    std::vector<ShapedGlyph> glyphs;
    /// For each character the width of what begins there, or below 0 inside a letter of several characters.
    std::vector<float> advances;
    std::vector<LineBreak> breaks;  ///< after each character
    float ascent = 0, descent = 0;  ///< of the main face
};

/// Side of the square that an icon takes, as a part of the text's size.
constexpr float kIconSize = 1.1f;

/// Keeps what it has shaped lately, so that equal texts cost next to nothing.
class Shaper {
public:
    explicit Shaper(const std::vector<std::filesystem::path>& fontPlaces);
    ~Shaper();

    std::shared_ptr<const ShapedText> Shape(const MarkedText& text, const std::vector<std::string>& fontNames,
                                            bool allBold);

    /// Whose forms Chinese characters take where the text itself doesn't tell: "zh-Hans", "zh-Hant", "ja" or "ko".
    /// Texts follow a change when they are next drawn.
    void SetHanLanguage(std::string_view name);
    const std::string& HanLanguage() const { return hanLanguage; }

    FontFiles& Files() { return files; }

private:
    using Known = std::unordered_map<std::u32string, std::shared_ptr<const ShapedText>>;
    struct Family {
        FontFamily faces;
        Known recent, older;
    };

    FontFiles files;
    std::map<std::vector<std::string>, Family> families;
    std::string hanLanguage = "zh-Hans";
    std::u32string key;
    hb_buffer_t* buffer;
};

}  // namespace engine
