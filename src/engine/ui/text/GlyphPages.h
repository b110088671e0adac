#pragma once

#include <glm/glm.hpp>

#include <cstdint>
#include <memory>
#include <optional>
#include <unordered_map>
#include <vector>

#include "engine/render/Texture.h"
#include "engine/ui/text/FontFamily.h"

namespace engine {

/// Where a glyph's picture is. Pixels from the point on the baseline where the glyph stands.
struct GlyphCell {
    glm::vec2 corner{0}, size{0};  ///< bottom left
    glm::vec2 uvMin{0}, uvMax{0};
};

/// A picture with many glyphs. It only ever gains some, so whoever draws with it stays right.
class GlyphPage {
public:
    explicit GlyphPage(int number);

    int Number() const { return number; }
    const Texture& Picture() const { return picture; }
    /// Draws the glyph when it is first asked for. None if the page has no room left.
    const GlyphCell* Get(const Face& face, std::uint32_t glyph, int pixels);

private:
    struct Key {
        Face face;
        std::uint32_t glyph;
        int pixels;
        bool operator==(const Key&) const = default;
    };
    struct KeyHash {
        std::size_t operator()(const Key& key) const;
    };
    struct Row {
        int y, height, used;
    };
    std::optional<glm::ivec2> FindRoom(glm::ivec2 size);

    int number;
    Texture picture;
    std::vector<Row> rows;
    std::unordered_map<Key, GlyphCell, KeyHash> cells;
};

/// Nearly always one page holds all that is shown, so that texts are drawn together. Once it is full, a new one begins
/// with the glyphs that are still asked for. A text moves over when its page is neither the newest nor the one before;
/// a page that no text uses any more is gone.
class GlyphPages {
public:
    const std::shared_ptr<GlyphPage>& Current() const { return current; }
    void Turn() { current = std::make_shared<GlyphPage>(current->Number() + 1); }
    bool IsOutdated(const GlyphPage& page) const { return page.Number() + 1 < current->Number(); }

    /// The size in whole pixels in which a glyph is drawn that shows at this one.
    static int DrawnSize(float pixels);

private:
    std::shared_ptr<GlyphPage> current = std::make_shared<GlyphPage>(0);
};

}  // namespace engine
