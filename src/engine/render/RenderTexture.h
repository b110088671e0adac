#pragma once

#include "engine/render/Texture.h"

namespace engine {

/// A picture that is drawn into: colour, depth and stencil. Read it back, or draw with it like any other.
class RenderTexture : public Texture {
public:
    static void Describe(TypeBuilder<RenderTexture>& type)
    {
        type.Name("Engine.RenderTexture").Base<Texture>();
        type.Field<&RenderTexture::width>("width").Field<&RenderTexture::height>("height");
    }

    RenderTexture() : RenderTexture(512, 512) {}
    /// `samples` above 1 smooths the edges of what is drawn.
    RenderTexture(int width, int height, int samples = 1);

    int Samples() const { return samples; }
    bool IsSmooth() const { return samples > 1; }

    void Resize(int width, int height);  ///< what it showed is gone

    /// What is drawn from now on goes here, over the whole picture.
    void BeginDrawing();
    /// The same on a fresh ground of one colour.
    void BeginDrawing(const glm::vec4& color);
    /// Ends what `BeginDrawing` began: the picture may be drawn with.
    void EndDrawing() { EndDrawing(*this); }
    /// The same, but what was drawn appears in another picture of the same size.
    void EndDrawing(RenderTexture& shown);

    /// Shows the picture in a part of the window.
    void CopyToWindow(const PixelRect& place) const;

    std::vector<std::uint8_t> Read(const PixelRect& block) const override;
    unsigned GpuId() const override;
    /// Its buffers in the drawing context: colour, depth and stencil.
    std::size_t HeldBytes() const override;

private:
    void Create() const;

    int samples;
    mutable GpuObject texture{GpuKind::Texture};
    mutable GpuObject frame{GpuKind::Framebuffer};  ///< shows the texture
    mutable GpuObject depth{GpuKind::Renderbuffer};
    mutable GpuObject smoothFrame{GpuKind::Framebuffer};  ///< with several samples for each pixel
    mutable GpuObject smoothColor{GpuKind::Renderbuffer};
};

}  // namespace engine
