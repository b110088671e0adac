#pragma once

#include <glm/glm.hpp>

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// How a text goes on from one of its characters.
struct TextSpan {
    std::uint32_t begin = 0;
    float size = 0;  ///< 0: the text's own
    std::optional<glm::vec4> color;
    bool bold = false;
    int sprite = -1;  ///< this one character is an icon

    bool operator==(const TextSpan&) const = default;
};

/// A text without its tags. The spans stand in order; the first begins at 0.
struct MarkedText {
    std::u32string characters;
    std::vector<TextSpan> spans;
};

/// Stands in `characters` for an icon.
constexpr char32_t kIconCharacter = 0xFFFC;

/// Tags: <b>, <size=N>, <color=#rrggbb>, <color=#rrggbbaa>, <color=NAME>, each up to its end tag or the text's end, and
/// <sprite=N>. Whatever else looks like a tag is text.
MarkedText ReadMarkup(std::string_view text);
/// The text as it stands, tags and all.
MarkedText ReadPlain(std::string_view text);

}  // namespace engine
