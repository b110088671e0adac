/*
 * Opens a font file for two libraries at once: HarfBuzz looks up characters and shapes, FreeType
 * draws glyphs as coverage pictures. Both read the same bytes in memory, which the typeface owns
 * until it is destroyed. Open is the only way to get one, so the other methods can rely on both
 * handles being there.
 */
#include "engine/ui/text/Typeface.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H
#include <hb-ot.h>
#include <hb.h>

#include <algorithm>
#include <cmath>

namespace engine {

std::unique_ptr<Typeface> Typeface::Open(FT_LibraryRec_* library, const std::filesystem::path& path)
{
    std::unique_ptr<Typeface> typeface(new Typeface);
    typeface->file = hb_blob_create_from_file(path.c_str());
    unsigned size = 0;
    const char* bytes = hb_blob_get_data(typeface->file, &size);
    // FreeType doesn't copy these bytes, so the blob has to outlive the face. On an early return
    // the destructor frees what exists so far.
    if (FT_New_Memory_Face(library, reinterpret_cast<const FT_Byte*>(bytes), size, 0, &typeface->face)) return nullptr;
    // Fonts made of bitmaps only are refused; they have no outlines to draw and no units to divide
    // by below.
    if (!FT_IS_SCALABLE(typeface->face)) return nullptr;

    hb_face_t* face = hb_face_create(typeface->file, 0);
    typeface->font = hb_font_create(face);
    // The font holds its own reference to the face.
    hb_face_destroy(face);
    typeface->unit = 1.0f / typeface->face->units_per_EM;
    typeface->ascent = typeface->face->ascender * typeface->unit;
    // FreeType counts the descender downwards as negative: -200 of 1000 units becomes 0.2.
    typeface->descent = -typeface->face->descender * typeface->unit;
    return typeface;
}

Typeface::~Typeface()
{
    if (face) FT_Done_Face(face);
    if (font) hb_font_destroy(font);
    hb_blob_destroy(file);
}

std::string_view Typeface::Bytes() const
{
    // The view points into the blob and ends with the typeface.
    unsigned size = 0;
    const char* bytes = hb_blob_get_data(file, &size);
    return {bytes, size};
}

bool Typeface::Has(char32_t character) const
{
    hb_codepoint_t glyph = 0;
    return hb_font_get_nominal_glyph(font, character, &glyph);
}

GlyphImage Typeface::Draw(std::uint32_t glyph, int pixels, float swell) const
{
    GlyphImage image;
    FT_Glyph shape = nullptr;
    // Changes the shared FreeType face although the method is const, so calls for one typeface
    // must not overlap.
    FT_Set_Pixel_Sizes(face, 0, pixels);
    if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) || FT_Get_Glyph(face->glyph, &shape))
        return image;

    FT_Stroker stroker = nullptr;
    if (shape->format == FT_GLYPH_FORMAT_OUTLINE && !FT_Stroker_New(shape->library, &stroker)) {
        // FreeType counts in 64ths of a pixel: a swell of 0.02 at 50 pixels gives 64, one pixel to
        // each side.
        const auto radius = std::lround(swell * static_cast<float>(pixels) * 64);
        FT_Stroker_Set(stroker, radius, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&shape, stroker, false, true);
        FT_Stroker_Done(stroker);
    }
    if (!FT_Glyph_To_Bitmap(&shape, FT_RENDER_MODE_NORMAL, nullptr, true)) {
        const auto* picture = reinterpret_cast<FT_BitmapGlyph>(shape);
        const FT_Bitmap& bitmap = picture->bitmap;
        image.left = picture->left;
        // With the top at 30 and 40 rows, the picture begins at -10, below the baseline.
        image.bottom = picture->top - static_cast<int>(bitmap.rows);
        image.width = static_cast<int>(bitmap.width);
        image.height = static_cast<int>(bitmap.rows);
        image.coverage.resize(static_cast<std::size_t>(image.width) * image.height);
        // FreeType's rows come from the top and may be padded, so they are copied singly in turned
        // order.
        for (int row = 0; row < image.height; ++row)
            std::copy_n(bitmap.buffer + (image.height - 1 - row) * bitmap.pitch, image.width,
                        image.coverage.begin() + static_cast<std::ptrdiff_t>(row) * image.width);
    }
    FT_Done_Glyph(shape);
    return image;
}

}  // namespace engine
