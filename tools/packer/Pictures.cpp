/*
 * Reads PNG and SVG files and draws them with cairo and librsvg, either one to a texture or many
 * to an atlas page. Read() fills a Picture, and PixelSize() turns its own units and a density into
 * whole pixels; placing, drawing and edge work all ask it, so their rectangles agree. An atlas
 * settles density and width first, then the places, then draws, and touches raw pixels last. An
 * unreadable picture is a mistake: a texture becomes an empty string, while an atlas goes on
 * without that picture.
 */
#include "packer/Pictures.h"

#include <cairo.h>
#include <librsvg/rsvg.h>

#include <numeric>
#include <sstream>

#include "engine/assets/Picture.h"
#include "engine/base/Files.h"
#include "engine/base/Xml.h"

namespace packer {
namespace {

// Makes a C release function the deleter of a unique_ptr, which doesn't call it for null. The
// pointer type is deduced, so cairo and GObject share one template.
template <auto Free>
struct Freed {
    void operator()(auto* thing) const { Free(thing); }
};
using Surface = std::unique_ptr<cairo_surface_t, Freed<cairo_surface_destroy>>;
using Context = std::unique_ptr<cairo_t, Freed<cairo_destroy>>;
using Vector = std::unique_ptr<RsvgHandle, Freed<g_object_unref>>;

/// A picture before it is drawn.
struct Picture {
    std::string path;
    Vector vector;  ///< or
    Surface pixels;
    glm::vec2 size{0};  ///< in its own units
    float density = 1;  ///< pixels per unit
    glm::vec2 pivot{0.5f};
    glm::vec4 border{0};
};

// Cairo calls this for each piece of a PNG. The view behind `from` shrinks by what was taken, so
// the next call goes on there; too few bytes left are an error, not a short read.
cairo_status_t TakeBytes(void* from, unsigned char* to, unsigned int count)
{
    auto& rest = *static_cast<std::string_view*>(from);
    if (rest.size() < count) return CAIRO_STATUS_READ_ERROR;
    std::copy_n(rest.begin(), count, to);
    rest.remove_prefix(count);
    return CAIRO_STATUS_SUCCESS;
}

cairo_status_t AppendBytes(void* to, const unsigned char* bytes, unsigned int count)
{
    static_cast<std::string*>(to)->append(reinterpret_cast<const char*>(bytes), count);
    return CAIRO_STATUS_SUCCESS;
}

std::string ToPng(cairo_surface_t* surface)
{
    std::string png;
    cairo_surface_write_to_png_stream(surface, &AppendBytes, &png);
    return png;
}

std::vector<float> Numbers(std::string_view text)
{
    std::istringstream words{std::string(text)};
    std::vector<float> numbers;
    for (float number = 0; words >> number;) numbers.push_back(number);
    return numbers;
}

bool ReadSvg(const std::string& text, Picture& picture)
{
    const auto* bytes = reinterpret_cast<const guint8*>(text.data());
    picture.vector.reset(rsvg_handle_new_from_data(bytes, text.size(), nullptr));
    const auto root = engine::ReadXml(text);
    if (!picture.vector || !root) return false;
    gdouble width = 0, height = 0;
    const auto box = Numbers(root->Attribute("viewBox"));
    const bool named = rsvg_handle_get_intrinsic_size_in_pixels(picture.vector.get(), &width, &height);
    // With a viewBox the units are its own and the width tells the density: width 200 and viewBox
    // "0 0 100 50" give size 100 x 50 at density 2. Without one, a unit is a pixel and the density
    // stays 1.
    if (box.size() == 4) {
        picture.size = {box[2], box[3]};
        if (named) picture.density = static_cast<float>(width) / box[2];
    } else {
        picture.size = {width, height};
    }
    if (const auto pivot = Numbers(root->Attribute("data-pivot")); pivot.size() == 2)
        picture.pivot = {pivot[0], pivot[1]};
    const auto border = Numbers(root->Attribute("data-border"));
    if (border.size() == 1) picture.border = glm::vec4(border[0]);
    if (border.size() == 4) picture.border = {border[0], border[1], border[2], border[3]};
    return picture.size.x > 0 && picture.size.y > 0 && picture.density > 0;
}

bool ReadPng(std::string_view bytes, Picture& picture)
{
    // TakeBytes() uses up `bytes`, which is this function's own copy of the view. Cairo gives a
    // surface object even on failure, so only its status tells.
    picture.pixels.reset(cairo_image_surface_create_from_png_stream(&TakeBytes, &bytes));
    picture.size = {cairo_image_surface_get_width(picture.pixels.get()),
                    cairo_image_surface_get_height(picture.pixels.get())};
    return cairo_surface_status(picture.pixels.get()) == CAIRO_STATUS_SUCCESS;
}

std::optional<Picture> Read(const Sources& sources, const std::string& path, Mistakes& mistakes)
{
    Picture picture;
    picture.path = path;
    const bool isRead = path.ends_with(".svg")
                            ? ReadSvg(sources.ReadText(path, mistakes), picture)
                            : ReadPng(engine::Files::Read(sources.Folder() + '/' + path).value_or(""), picture);
    if (isRead) return picture;
    mistakes.Add(path, 1, "is no picture of a known size");
    return std::nullopt;
}

glm::ivec2 PixelSize(const Picture& picture, float density)
{
    // Rounds up so that no part of a pixel is lost, but takes off 0.01 first against float noise:
    // 100.00001 gives 100, while 100.5 gives 101.
    return glm::ivec2(glm::ceil(picture.size * density - 0.01f));
}

/// What a picture has beyond its own size would lie on its neighbours in an atlas.
void Draw(const Picture& picture, cairo_t* context, int x, int y, float density)
{
    const glm::ivec2 size = PixelSize(picture, density);
    // cairo_clip() can only narrow the present clip. Without the reset, a second sprite would be
    // cut to its overlap with the first, which is nothing.
    cairo_reset_clip(context);
    cairo_rectangle(context, x, y, size.x, size.y);
    cairo_clip(context);
    if (picture.vector) {
        const RsvgRectangle area{double(x), double(y), double(size.x), double(size.y)};
        rsvg_handle_render_document(picture.vector.get(), context, &area, nullptr);
    } else {
        cairo_set_source_surface(context, picture.pixels.get(), x, y);
        cairo_paint(context);
    }
}

// --- atlases ---------------------------------------------------------------------------------------------------

constexpr int kGap = 8;  // so that neighbours don't shine through where a sprite is shown small

/// Rows of falling height. Gives the whole height.
int Arrange(const std::vector<Picture>& pictures, float density, int width, std::vector<glm::ivec2>& places)
{
    std::vector<std::size_t> order(pictures.size());
    std::iota(order.begin(), order.end(), 0);
    const auto sizeOf = [&](std::size_t i) { return PixelSize(pictures[i], density); };
    // The first of a row is its highest, so little is wasted below the others. Equal heights keep
    // their order.
    std::stable_sort(order.begin(), order.end(), [&](auto a, auto b) { return sizeOf(a).y > sizeOf(b).y; });
    int x = kGap, y = kGap, row = 0;
    for (const std::size_t i : order) {
        const glm::ivec2 size = sizeOf(i);
        // With width 256 and pictures of 100 x 50, 100 x 40 and 100 x 30, the first two get x 8
        // and 116. The third would need 224 + 100 + 8 = 332, so it starts a row at y 8 + 50 + 8 =
        // 66, and the height becomes 66 + 30 + 8 = 104. The caller must make the page wide enough
        // for the widest picture.
        if (x + size.x + kGap > width) {
            x = kGap;
            y += row + kGap;
            row = 0;
        }
        places[i] = {x, y};
        x += size.x + kGap;
        row = std::max(row, size.y);
    }
    return y + row + kGap;
}

/// Repeats the pixels at a sprite's edge once outside it: smoothing reads half a pixel too far.
void ExtendEdges(cairo_surface_t* page, glm::ivec2 at, glm::ivec2 size)
{
    auto* pixels = reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(page));
    const int row = cairo_image_surface_get_stride(page) / 4;
    const auto pixel = [&](int x, int y) -> std::uint32_t& { return pixels[y * row + x]; };
    for (int y = at.y; y < at.y + size.y; ++y) {
        pixel(at.x - 1, y) = pixel(at.x, y);
        pixel(at.x + size.x, y) = pixel(at.x + size.x - 1, y);
    }
    // Must follow the columns and run one pixel further on both sides: so the corners are filled
    // from the pixels just written there.
    for (int x = at.x - 1; x <= at.x + size.x; ++x) {
        pixel(x, at.y - 1) = pixel(x, at.y);
        pixel(x, at.y + size.y) = pixel(x, at.y + size.y - 1);
    }
}

// "bar" of "UIAtlas/Game.spriteatlas/bar.svg", which is also what a link has after its colon.
std::string NameOf(const std::string& path)
{
    const auto start = path.rfind('/') + 1;
    return path.substr(start, path.rfind('.') - start);
}

bool FitsIntoATexture(const glm::ivec2& size, const Source& source, Mistakes& mistakes)
{
    const bool fits = std::max(size.x, size.y) <= engine::kLargestPicture;
    if (!fits) mistakes.Add(source.path, 1, "is too large for one texture");
    return fits;
}

}  // namespace

std::string PackTexture(const Sources& sources, const Source& source, Mistakes& mistakes)
{
    const auto picture = Read(sources, source.path, mistakes);
    if (!picture) return "";
    const glm::ivec2 size = PixelSize(*picture, picture->density);
    if (!FitsIntoATexture(size, source, mistakes)) return "";
    const Surface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, size.x, size.y));
    const Context context(cairo_create(surface.get()));
    Draw(*picture, context.get(), 0, 0, picture->density);
    return engine::WriteTexture(ToPng(surface.get()), picture->density);
}

std::string PackAtlas(const Sources& sources, const Source& source, Mistakes& mistakes)
{
    std::vector<Picture> pictures;
    float density = 1, area = 0;
    for (const std::string& file : source.files)
        if (auto picture = Read(sources, file, mistakes)) pictures.push_back(std::move(*picture));
    // The finest picture sets the density of the whole page. An SVG is drawn anew at it, but
    // Draw() paints PNGs pixel by pixel, hence the mistake below.
    for (const Picture& picture : pictures) density = std::max(density, picture.density);
    // Doubles until the widest picture fits with its gaps and a square page holds the summed
    // areas. Ten pictures of 100 x 100 count as 116 x 116 each, 134560 in all: more than 256 x 256
    // = 65536, so the width becomes 512.
    int width = 256;
    for (const Picture& picture : pictures) {
        const glm::ivec2 size = PixelSize(picture, density) + 2 * kGap;
        area += float(size.x) * size.y;
        while (width < size.x || float(width) * width < area) width *= 2;
        if (picture.pixels && density != 1)
            mistakes.Add(picture.path, 1, "can't be drawn as finely as the other pictures of its atlas");
    }
    std::vector<glm::ivec2> places(pictures.size());
    const int height = Arrange(pictures, density, width, places);
    if (!FitsIntoATexture({width, height}, source, mistakes)) return "";

    const Surface page(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height));
    const Context context(cairo_create(page.get()));
    std::vector<engine::StoredSprite> sprites;
    for (std::size_t i = 0; i < pictures.size(); ++i) {
        const glm::ivec2 at = places[i], size = PixelSize(pictures[i], density);
        Draw(pictures[i], context.get(), at.x, at.y, density);
        // Cairo counts from the top, the stored rectangle from the bottom: on a page 104 high, a
        // sprite at y 66 that is 30 high is stored at 8.
        sprites.push_back({NameOf(pictures[i].path),
                           {at.x, height - at.y - size.y, size.x, size.y},
                           pictures[i].pivot,
                           pictures[i].border});
    }
    // Cairo must finish its drawing before the raw pixels are touched, and hear of the change
    // afterwards, or it may go on with old ones.
    cairo_surface_flush(page.get());
    for (std::size_t i = 0; i < pictures.size(); ++i)
        ExtendEdges(page.get(), places[i], PixelSize(pictures[i], density));
    cairo_surface_mark_dirty(page.get());
    return engine::WriteAtlas(ToPng(page.get()), density, sprites);
}

}  // namespace packer
