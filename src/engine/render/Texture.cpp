/*
 * Keeps pixels in memory and brings them to the drawing context only when `GpuId` asks for them.
 * `Write` changes the memory and widens the rectangle `changed`; `GpuId` creates the texture at
 * first need, uploads that rectangle and empties it. So many writes between two drawings cost one
 * upload, and only `GpuId` needs a current context.
 */
#include "engine/render/Texture.h"

#include <algorithm>

#include "engine/render/Gl.h"

namespace engine {

// Converting to bytes cuts off the fraction, so adding 0.5 rounds: 0.5 becomes 128. Clamping first
// keeps values within a byte.
Color32 ToColor32(const glm::vec4& color) { return Color32(glm::clamp(color, 0.0f, 1.0f) * 255.0f + 0.5f); }

PixelRect PixelRect::And(const PixelRect& other) const
{
    const int left = std::max(x, other.x), bottom = std::max(y, other.y);
    // Without overlap the size comes out zero or negative, which `Empty` recognizes: 0 to 4 and 6
    // to 8 give a width of -2.
    return {left, bottom, std::min(x + width, other.x + other.width) - left,
            std::min(y + height, other.y + other.height) - bottom};
}

PixelRect PixelRect::With(const PixelRect& other) const
{
    // Even an empty rectangle has a corner, which would otherwise stretch the result, as far as
    // (0, 0) for a fresh `changed`.
    if (Empty()) return other;
    if (other.Empty()) return *this;
    const int left = std::min(x, other.x), bottom = std::min(y, other.y);
    return {left, bottom, std::max(x + width, other.x + other.width) - left,
            std::max(y + height, other.y + other.height) - bottom};
}

Texture::Texture(int width, int height, Format format, Filter filter)
    : width(std::max(width, 1)), height(std::max(height, 1)), format(format), filter(filter)
{
    SetAssetType(TypeOf<Texture>());
    // `this->` matters: the bare names are the parameters, which may be below 1.
    pixels.resize(std::size_t(this->width) * this->height * PixelSize());
    totalBytes += pixels.size();
}

std::vector<std::uint8_t> Texture::Read(const PixelRect& block) const
{
    if (block.Empty()) return {};
    std::vector<std::uint8_t> bytes(std::size_t(block.width) * block.height * PixelSize());
    const PixelRect inside = block.And(Bounds());
    // Bytes outside the picture keep the 0 they began with. The width is tested because a block
    // beside the picture can still share rows with it.
    for (int y = inside.y; y < inside.y + inside.height && inside.width > 0; ++y) {
        const auto* from = &pixels[(std::size_t(y) * width + inside.x) * PixelSize()];
        std::copy_n(from, inside.width * PixelSize(),
                    &bytes[(std::size_t(y - block.y) * block.width + inside.x - block.x) * PixelSize()]);
    }
    return bytes;
}

void Texture::Write(const PixelRect& block, std::span<const std::uint8_t> bytes)
{
    const PixelRect inside = block.And(Bounds());
    // Pictures that live only in the drawing context have no pixels here to write to.
    if (inside.Empty() || pixels.empty()) return;
    if (bytes.size() < std::size_t(block.width) * block.height * PixelSize())
        throw std::invalid_argument("a block of pixels needs all its bytes");
    for (int y = inside.y; y < inside.y + inside.height; ++y) {
        const auto* from = &bytes[(std::size_t(y - block.y) * block.width + inside.x - block.x) * PixelSize()];
        std::copy_n(from, inside.width * PixelSize(), &pixels[(std::size_t(y) * width + inside.x) * PixelSize()]);
    }
    changed = changed.With(inside);
}

std::uint8_t Texture::AlphaAt(int x, int y) const
{
    if (x < 0 || y < 0 || x >= width || y >= height || pixels.empty()) return 0;
    // The last byte of a pixel is its alpha in every format: for the first pixel that is byte 3 of
    // four, or byte 0 of one.
    return pixels[(std::size_t(y) * width + x + 1) * PixelSize() - 1];
}

unsigned Texture::GpuId() const
{
    if (!texture) {
        Create();
        // New storage has no defined content, so everything must be uploaded once.
        changed = Bounds();
    }
    if (!changed.Empty()) Upload(changed);
    changed = {};
    return texture.Id();
}

void Texture::Create() const
{
    glBindTexture(GL_TEXTURE_2D, texture.Make());
    const bool color = format == Format::Color, smooth = filter == Filter::Smooth;
    // One level for each halving down to a single pixel: 256 gives 9, 100 gives 7.
    const int levels = color && smooth ? std::bit_width(unsigned(std::max(width, height))) : 1;
    glTexStorage2D(GL_TEXTURE_2D, levels, color ? GL_RGBA8 : GL_R8, width, height);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, smooth ? GL_LINEAR : GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                    levels > 1 ? GL_LINEAR_MIPMAP_NEAREST
                    : smooth   ? GL_LINEAR
                               : GL_NEAREST);
    if (color) return;
    // Red holds the alpha. `Alpha` repeats it in the colour, which makes white already multiplied;
    // `StraightAlpha` reads plain white.
    for (const GLenum channel : {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B})
        glTexParameteri(GL_TEXTURE_2D, channel, format == Format::Alpha ? GL_RED : GL_ONE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_A, GL_RED);
}

// In the drawing context colours are multiplied by their alpha: only so does a smooth enlargement leave no dark or
// bright fringe round a shape.
void Texture::Upload(const PixelRect& block) const
{
    std::vector<std::uint8_t> bytes = Read(block);
    if (format == Format::Color) {
        for (std::size_t i = 0; i < bytes.size(); i += 4) {
            const unsigned alpha = bytes[i + 3];
            if (alpha == 255) continue;
            // Adding 127 rounds to the nearest: 200 at an alpha of 128 becomes 25727 / 255, that
            // is 100.
            for (std::size_t channel = i; channel < i + 3; ++channel)
                bytes[channel] = std::uint8_t((bytes[channel] * alpha + 127) / 255);
        }
    }
    glBindTexture(GL_TEXTURE_2D, texture.Id());
    // Rows are packed without gaps; by default GL expects each to start at a multiple of four
    // bytes, which would skew one-byte pictures.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, block.x, block.y, block.width, block.height,
                    format == Format::Color ? GL_RGBA : GL_RED, GL_UNSIGNED_BYTE, bytes.data());
    // Only level 0 was uploaded, so the smaller ones are made from it again.
    if (format == Format::Color && filter == Filter::Smooth) glGenerateMipmap(GL_TEXTURE_2D);
}

}  // namespace engine
