/*
 * Writes a picture file behind a short head of scale and sprites, and turns that back into
 * textures and atlases. A plain texture is an atlas without sprites, so one layout and one decoder
 * serve both. DecodePicture yields only pixels and facts and can run ahead of time; ReadTexture
 * and ReadAtlas then take its result through PixelsOf, or decode on the spot if there is none.
 */
#include "engine/assets/Picture.h"

#include <SDL_image.h>

#include "engine/assets/Bytes.h"

namespace engine {

std::string WriteTexture(std::string_view picture, float pixelsPerUnit)
{
    return WriteAtlas(picture, pixelsPerUnit, {});
}

std::string WriteAtlas(std::string_view picture, float pixelsPerUnit, const std::vector<StoredSprite>& sprites)
{
    ByteWriter writer;
    writer.Float(pixelsPerUnit);
    writer.Number(sprites.size());
    for (const StoredSprite& sprite : sprites) {
        writer.Text(sprite.name);
        for (const int side : {sprite.place.x, sprite.place.y, sprite.place.width, sprite.place.height})
            writer.Number(side);
        for (int i = 0; i < 2; ++i) writer.Float(sprite.pivot[i]);
        for (int i = 0; i < 4; ++i) writer.Float(sprite.border[i]);
    }
    writer.Text(picture);
    // A member of a local isn't moved by itself on return; without the move the whole picture
    // would be copied.
    return std::move(writer.bytes);
}

namespace {

struct Decoded {
    float pixelsPerUnit = 1;
    std::vector<StoredSprite> sprites;
    int width = 0, height = 0;
    std::vector<std::uint8_t> pixels;  // rows from the bottom, as in textures
};

/// Whether a PNG file claims too large a size, or its parts don't lead to its end. The library that decodes it makes
/// room for any size, and takes whatever it was last given for more of the file, without end.
bool IsBroken(std::string_view file)
{
    constexpr std::string_view kSignature = "\x89PNG\r\n\x1a\n";
    constexpr std::size_t kRound = 12;  // a part's length, name and checksum
    // Other formats aren't judged here and go on to the decoder.
    if (!file.starts_with(kSignature)) return false;
    file.remove_prefix(kSignature.size());
    // PNG numbers have their highest byte first: 0, 0, 1, 0 gives 256.
    const auto number = [&file](std::size_t at) {
        std::uint32_t value = 0;
        for (const char byte : file.substr(at, 4)) value = value << 8 | static_cast<std::uint8_t>(byte);
        return value;
    };
    while (file.size() >= kRound) {
        const std::size_t length = number(0);
        const auto name = file.substr(4, 4);
        // The loop has made sure of kRound bytes, so the subtraction can't wrap.
        if (length > file.size() - kRound) return true;
        // Width and height follow the part's length and name, at 8 and 12. A part of fewer than 8
        // bytes can't hold both.
        if (name == "IHDR" && (length < 8 || std::max(number(8), number(12)) > kLargestPicture)) return true;
        if (name == "IEND") return false;
        // An IHDR of 13 bytes takes 25 in all, and the next part starts right behind it.
        file.remove_prefix(kRound + length);
    }
    return true;
}

bool Decode(std::string_view file, Decoded& to)
{
    if (IsBroken(file)) return false;
    using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
    SDL_RWops* source = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
    // The 1 has SDL_image close the source, also when loading fails.
    const Surface decoded(source ? IMG_Load_RW(source, 1) : nullptr, &SDL_FreeSurface);
    if (!decoded) return false;
    // Whatever format the file had, this gives four bytes a pixel in the order red, green, blue,
    // alpha.
    const Surface picture(SDL_ConvertSurfaceFormat(decoded.get(), SDL_PIXELFORMAT_RGBA32, 0), &SDL_FreeSurface);
    if (!picture) return false;

    to.width = picture->w;
    to.height = picture->h;
    const std::size_t row = std::size_t(to.width) * 4;
    to.pixels.resize(row * to.height);
    for (int y = 0; y < to.height; ++y) {
        // Steps by the pitch, since a surface's rows may be padded beyond width * 4 bytes.
        const auto* from = static_cast<const std::uint8_t*>(picture->pixels) + std::size_t(y) * picture->pitch;
        // Turns the picture upside down: of three rows, row 0 goes to 2 and row 2 to 0.
        std::copy_n(from, row, &to.pixels[row * (to.height - 1 - y)]);
    }
    return true;
}

std::shared_ptr<Decoded> PixelsOf(const StoredAsset& stored)
{
    // Nothing checks the type behind the void pointer, so `prepared` must come from DecodePicture
    // for these kinds.
    return std::static_pointer_cast<Decoded>(stored.prepared ? stored.prepared : DecodePicture(stored));
}

std::shared_ptr<Texture> ToTexture(const Decoded& decoded)
{
    auto texture = std::make_shared<Texture>(decoded.width, decoded.height);
    texture->Write({0, 0, decoded.width, decoded.height}, decoded.pixels);
    texture->SetPixelsPerUnit(decoded.pixelsPerUnit);
    return texture;
}

}  // namespace

std::shared_ptr<void> DecodePicture(const StoredAsset& stored)
{
    auto decoded = std::make_shared<Decoded>();
    ByteReader reader(stored.bytes);
    decoded->pixelsPerUnit = reader.Float();
    decoded->sprites.resize(reader.Count());
    for (StoredSprite& sprite : decoded->sprites) {
        sprite.name = reader.Text();
        for (int* side : {&sprite.place.x, &sprite.place.y, &sprite.place.width, &sprite.place.height})
            *side = static_cast<int>(reader.Number());
        for (int i = 0; i < 2; ++i) sprite.pivot[i] = reader.Float();
        for (int i = 0; i < 4; ++i) sprite.border[i] = reader.Float();
    }
    const auto file = reader.Text();
    // A failed read gives zeros and empty texts, so one check after all fields is enough. It comes
    // before Decode, which never sees the file of a damaged head.
    return !reader.Failed() && Decode(file, *decoded) ? decoded : nullptr;
}

std::shared_ptr<Asset> ReadTexture(const StoredAsset& stored)
{
    const auto decoded = PixelsOf(stored);
    return decoded ? ToTexture(*decoded) : nullptr;
}

std::shared_ptr<Asset> ReadAtlas(const StoredAsset& stored)
{
    const auto decoded = PixelsOf(stored);
    if (!decoded) return nullptr;
    const std::shared_ptr<Texture> texture = ToTexture(*decoded);
    // Bundle::Make names only the atlas, so the texture gets its name here. All sprites share this
    // texture and keep it alive.
    texture->SetName(stored.name);
    auto atlas = std::make_shared<Atlas>();
    for (const StoredSprite& sprite : decoded->sprites)
        atlas->Add(MakeAsset<Sprite>(sprite.name, texture, sprite.place, sprite.pivot, sprite.border));
    return atlas;
}

}  // namespace engine
