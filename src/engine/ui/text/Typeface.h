#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string_view>
#include <vector>

struct FT_FaceRec_;
struct FT_LibraryRec_;
struct hb_blob_t;
struct hb_font_t;

namespace engine {

/// The picture of one glyph: one byte of coverage for each pixel, rows from the bottom.
struct GlyphImage {
    int left = 0, bottom = 0;  ///< of the picture's corner, from the point on the baseline where the glyph stands
    int width = 0, height = 0;
    std::vector<std::uint8_t> coverage;
};

/// One opened font file. Measures are parts of the font's size, so that they hold at any size.
class Typeface {
public:
    /// None if the file is no font.
    static std::unique_ptr<Typeface> Open(FT_LibraryRec_* library, const std::filesystem::path& path);
    ~Typeface();
    Typeface(const Typeface&) = delete;
    Typeface& operator=(const Typeface&) = delete;

    float Ascent() const { return ascent; }
    float Descent() const { return descent; }  ///< below the baseline, positive
    bool Has(char32_t character) const;
    hb_font_t* Shaping() const { return font; }
    std::string_view Bytes() const;      ///< of its file
    float Unit() const { return unit; }  ///< one unit of `Shaping`

    /// The strokes grow by `swell` to every side and get round corners.
    GlyphImage Draw(std::uint32_t glyph, int pixels, float swell) const;

private:
    Typeface() = default;

    hb_blob_t* file = nullptr;
    hb_font_t* font = nullptr;
    FT_FaceRec_* face = nullptr;
    float unit = 0, ascent = 0, descent = 0;
};

}  // namespace engine
