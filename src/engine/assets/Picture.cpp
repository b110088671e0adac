#include "engine/assets/Picture.h"

#include <SDL_image.h>

#include "engine/assets/Bytes.h"

namespace engine {

std::shared_ptr<Texture> DecodePicture(std::string_view file)
{
    using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
    SDL_RWops* source = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
    const Surface decoded(source ? IMG_Load_RW(source, 1) : nullptr, &SDL_FreeSurface);
    if (!decoded) return nullptr;
    const Surface picture(SDL_ConvertSurfaceFormat(decoded.get(), SDL_PIXELFORMAT_RGBA32, 0), &SDL_FreeSurface);
    if (!picture) return nullptr;

    auto texture = std::make_shared<Texture>(picture->w, picture->h);
    const std::size_t row = std::size_t(picture->w) * 4;
    std::vector<std::uint8_t> pixels(row * picture->h);
    for (int y = 0; y < picture->h; ++y) {  // textures begin at the bottom
        const auto* from = static_cast<const std::uint8_t*>(picture->pixels) + std::size_t(y) * picture->pitch;
        std::copy_n(from, row, &pixels[row * (picture->h - 1 - y)]);
    }
    texture->Write({0, 0, picture->w, picture->h}, pixels);
    return texture;
}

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
    return std::move(writer.bytes);
}

namespace {

std::shared_ptr<Texture> Read(const StoredAsset& stored, std::vector<StoredSprite>& sprites)
{
    ByteReader reader(stored.bytes);
    const float pixelsPerUnit = reader.Float();
    sprites.resize(reader.Count());
    for (StoredSprite& sprite : sprites) {
        sprite.name = reader.Text();
        for (int* side : {&sprite.place.x, &sprite.place.y, &sprite.place.width, &sprite.place.height})
            *side = static_cast<int>(reader.Number());
        for (int i = 0; i < 2; ++i) sprite.pivot[i] = reader.Float();
        for (int i = 0; i < 4; ++i) sprite.border[i] = reader.Float();
    }
    const auto texture = DecodePicture(reader.Text());
    if (!texture || reader.Failed()) return nullptr;
    texture->SetPixelsPerUnit(pixelsPerUnit);
    return texture;
}

}  // namespace

std::shared_ptr<Asset> ReadTexture(const StoredAsset& stored)
{
    std::vector<StoredSprite> none;
    return Read(stored, none);
}

std::shared_ptr<Asset> ReadAtlas(const StoredAsset& stored)
{
    std::vector<StoredSprite> sprites;
    const auto texture = Read(stored, sprites);
    if (!texture) return nullptr;
    texture->SetAssetType(TypeOf<Texture>());
    auto atlas = std::make_shared<Atlas>();
    for (const StoredSprite& sprite : sprites)
        atlas->Add(MakeAsset<Sprite>(sprite.name, texture, sprite.place, sprite.pivot, sprite.border));
    return atlas;
}

}  // namespace engine
