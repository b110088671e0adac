#pragma once

#include <atomic>
#include <cstdint>
#include <span>
#include <vector>

#include <glm/glm.hpp>
#include <glm/gtc/type_precision.hpp>

#include "engine/assets/Asset.h"
#include "engine/render/GpuObject.h"

namespace engine {

/// Four channels of 0…255, for vertices and pixels. Alpha is not multiplied into the colour.
using Color32 = glm::u8vec4;
Color32 ToColor32(const glm::vec4& color);

/// A rectangle of pixels, from its bottom left corner.
struct PixelRect {
    int x = 0, y = 0, width = 0, height = 0;
    bool Empty() const { return width <= 0 || height <= 0; }
    PixelRect And(const PixelRect& other) const;   ///< what both cover
    PixelRect With(const PixelRect& other) const;  ///< the smallest one that covers both
};

/// A picture. Its rows are counted from the bottom, as on the screen; texture coordinates run from (0, 0) at the
/// bottom left to (1, 1). It needs no drawing context before something is drawn with it.
class Texture : public Asset {
public:
    static void Describe(TypeBuilder<Texture>& type) { type.Name("Engine.Texture").Base<Asset>(); }

    enum class Format {
        Color,          ///< four bytes for each pixel: red, green, blue, alpha
        Alpha,          ///< one byte for each pixel: white of this alpha
        StraightAlpha,  ///< the same for those who multiply it into the colour themselves
    };
    enum class Filter { Smooth, Sharp };

    /// An empty, transparent one.
    Texture(int width, int height, Format format = Format::Color, Filter filter = Filter::Smooth);
    Texture(Texture&&) = default;
    ~Texture() override { totalBytes -= pixels.size(); }

    /// What the pixels of all pictures take.
    static std::size_t TotalBytes() { return totalBytes; }

    int Width() const { return width; }
    int Height() const { return height; }
    Format PixelFormat() const { return format; }
    /// How finely it was drawn: what shows it is as large as its source says, however many pixels that makes.
    float PixelsPerUnit() const { return pixelsPerUnit; }
    void SetPixelsPerUnit(float value) { pixelsPerUnit = value; }

    /// The bytes of a block, row by row from the bottom. What lies outside the picture reads as 0 and isn't written.
    virtual std::vector<std::uint8_t> Read(const PixelRect& block) const;
    /// Shows from the next drawing on.
    void Write(const PixelRect& block, std::span<const std::uint8_t> bytes);
    std::uint8_t AlphaAt(int x, int y) const;

    std::size_t HeldBytes() const override { return pixels.size(); }

    /// For those who draw: its number in the drawing context, with all that was written.
    virtual unsigned GpuId() const;

protected:
    /// For pictures that live in the drawing context only.
    struct OnGpu {};
    Texture(int width, int height, OnGpu) : width(width), height(height) {}

    int width, height;

private:
    PixelRect Bounds() const { return {0, 0, width, height}; }
    int PixelSize() const { return format == Format::Color ? 4 : 1; }
    void Create() const;
    void Upload(const PixelRect& block) const;

    static inline std::atomic<std::size_t> totalBytes = 0;

    Format format = Format::Color;
    Filter filter = Filter::Smooth;
    float pixelsPerUnit = 1;
    std::vector<std::uint8_t> pixels;
    mutable PixelRect changed;  ///< not yet in the drawing context
    mutable GpuObject texture{GpuKind::Texture};
};

}  // namespace engine
