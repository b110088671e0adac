/*
 * Draws glyphs into a shared picture when they are first asked for and remembers where each one
 * lies. `Get` looks in `cells`, then draws the glyph, and `FindRoom` places it in rows that fill
 * from left to right and stack up along y.
 */
#include "engine/ui/text/GlyphPages.h"

#include <algorithm>
#include <bit>
#include <cmath>

namespace engine {

namespace {

constexpr int kPageSize = 2048;
constexpr int kLargest = 256;

}  // namespace

GlyphPage::GlyphPage(int number) : number(number), picture(kPageSize, kPageSize, Texture::Format::Alpha)
{
    picture.SetName("glyphs");
}

std::size_t GlyphPage::KeyHash::operator()(const Key& key) const
{
    std::size_t hash = reinterpret_cast<std::size_t>(key.face.typeface) ^ std::bit_cast<std::uint32_t>(key.face.swell);
    for (const std::size_t part : {std::size_t{key.glyph}, static_cast<std::size_t>(key.pixels)})
        hash = (hash ^ part) * 0x9E3779B97F4A7C15u ^ hash >> 29;
    return hash;
}

const GlyphCell* GlyphPage::Get(const Face& face, std::uint32_t glyph, int pixels)
{
    const Key key{face, glyph, pixels};
    if (const auto known = cells.find(key); known != cells.end()) return &known->second;

    GlyphCell cell;
    const GlyphImage image = face.typeface->Draw(glyph, pixels, face.swell);
    if (image.width > 0 && image.height > 0) {
        // An empty pixel all round is part of the cell: edges stay soft when a text is turned or scaled.
        const glm::ivec2 size(image.width + 2, image.height + 2);
        const auto place = FindRoom(size);
        // Nothing has been written or remembered yet, so a full page stays as it was and the same
        // glyph can be asked of another.
        if (!place) return nullptr;
        picture.Write({place->x + 1, place->y + 1, image.width, image.height}, image.coverage);
        cell.corner = glm::vec2(image.left - 1, image.bottom - 1);
        cell.size = size;
        cell.uvMin = glm::vec2(*place) / static_cast<float>(kPageSize);
        cell.uvMax = glm::vec2(*place + size) / static_cast<float>(kPageSize);
    }
    // Glyphs without a picture, such as a blank, are kept with size 0. Pointers to map elements
    // outlast later insertions.
    return &cells.emplace(key, cell).first->second;
}

std::optional<glm::ivec2> GlyphPage::FindRoom(glm::ivec2 size)
{
    const auto suits = [size](const Row& row) {
        // A glyph 40 high goes into rows of 40 to 52, so low glyphs don't waste high rows. A new
        // row for it gets 45, if the page has that much left.
        return row.height >= size.y && row.height <= size.y + size.y / 4 + 2 && row.used + size.x <= kPageSize;
    };
    auto row = std::ranges::find_if(rows, suits);
    if (row == rows.end()) {
        const int y = rows.empty() ? 0 : rows.back().y + rows.back().height;
        if (size.x > kPageSize || y + size.y > kPageSize) return std::nullopt;
        row = rows.insert(rows.end(), Row{y, std::min(size.y + size.y / 8, kPageSize - y), 0});
    }
    const glm::ivec2 place(row->used, row->y);
    row->used += size.x;
    return place;
}

int GlyphPages::DrawnSize(float pixels)
{
    const int size = std::clamp(static_cast<int>(std::lround(pixels)), 1, kLargest);
    const int step = size / 64 + 1;  // nobody sees a large letter scaled by a hundredth
    // Rounds down to a multiple of the step: 130 has step 3 and gives 129.
    return size / step * step;
}

}  // namespace engine
