/*
 * Draws into a texture that can then be shown, copied or read back. Create makes the GPU objects
 * at the first use after construction or a change of size; a missing `frame` is the sign that it
 * must run. With several samples, drawing goes into `smoothFrame`, and only EndDrawing brings it
 * into the texture behind `frame`, from which everything else reads.
 */
#include "engine/render/RenderTexture.h"

#include <algorithm>

#include "engine/render/Gl.h"

namespace engine {

RenderTexture::RenderTexture(int width, int height, int samples)
    : Texture(std::max(width, 1), std::max(height, 1), OnGpu{}), samples(samples)
{
    SetName("drawn");
    SetAssetType(TypeOf<RenderTexture>());
}

void RenderTexture::Resize(int newWidth, int newHeight)
{
    newWidth = std::max(newWidth, 1);
    newHeight = std::max(newHeight, 1);
    if (newWidth == width && newHeight == height) return;
    width = newWidth;
    height = newHeight;
    // Storage from glTexStorage2D can't change its size, so the next use makes all of it anew. The
    // early return above keeps the picture when the scene renderer asks for the size it has.
    frame.Reset();
}

void RenderTexture::BeginDrawing()
{
    if (!frame) Create();
    glBindFramebuffer(GL_FRAMEBUFFER, samples > 1 ? smoothFrame.Id() : frame.Id());
    glViewport(0, 0, width, height);
    // While the depth mask is off, glClear leaves the depth as it was.
    glDepthMask(GL_TRUE);  // what it shows already hides nothing
    glClear(GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

void RenderTexture::BeginDrawing(const glm::vec4& color)
{
    BeginDrawing();
    // Half opaque red (1, 0, 0, 0.5) becomes (0.5, 0, 0, 0.5), multiplied by alpha like all that
    // is drawn.
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT);
}

void RenderTexture::EndDrawing(RenderTexture& shown)
{
    if (!shown.frame) shown.Create();
    // Resolves several samples to one for each pixel, which needs equal rectangles on both sides.
    // A plain picture that shows itself has nothing to copy.
    if (samples > 1 || &shown != this) {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, samples > 1 ? smoothFrame.Id() : frame.Id());
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, shown.frame.Id());
        glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

void RenderTexture::CopyToWindow(const PixelRect& place) const
{
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame.Id());
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, width, height, place.x, place.y, place.x + place.width, place.y + place.height,
                      GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

std::vector<std::uint8_t> RenderTexture::Read(const PixelRect& block) const
{
    if (block.Empty()) return {};
    std::vector<std::uint8_t> bytes(std::size_t(block.width) * block.height * 4);
    if (!frame) return bytes;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame.Id());
    // An alignment of 8 set elsewhere would pad rows of odd width beyond the buffer.
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(block.x, block.y, block.width, block.height, GL_RGBA, GL_UNSIGNED_BYTE, bytes.data());
    glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
    for (std::size_t i = 0; i < bytes.size(); i += 4) {  // drawn colours are multiplied by their alpha
        const unsigned alpha = bytes[i + 3];
        // Alpha 128 with channel 64 gives (64 * 255 + 64) / 128 = 128. Added light can exceed
        // alpha, hence the limit of 255.
        if (alpha == 0 || alpha == 255) continue;
        for (std::size_t channel = i; channel < i + 3; ++channel)
            bytes[channel] = std::uint8_t(std::min((bytes[channel] * 255u + alpha / 2) / alpha, 255u));
    }
    return bytes;
}

/// Whoever asks may be drawing into another picture, and goes on with that.
unsigned RenderTexture::GpuId() const
{
    if (frame) return texture.Id();
    GLint target = 0;
    glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &target);
    Create();
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    return texture.Id();
}

std::size_t RenderTexture::HeldBytes() const
{
    if (!frame) return 0;
    const std::size_t pixels = std::size_t(width) * height;
    // For each sample, 4 bytes of depth and stencil, and 4 of colour if there are several: 100 x
    // 100 with 4 samples holds 40,000 + 320,000.
    return pixels * 4 + pixels * samples * (samples > 1 ? 8 : 4);
}

void RenderTexture::Create() const
{
    glBindTexture(GL_TEXTURE_2D, texture.Make());
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, width, height);
    for (const GLenum direction : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, direction, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);

    const auto store = [&](GpuObject& buffer, GLenum format) {
        glBindRenderbuffer(GL_RENDERBUFFER, buffer.Make());
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples > 1 ? samples : 0, format, width, height);
    };
    store(depth, GL_DEPTH24_STENCIL8);
    if (samples > 1) {
        store(smoothColor, GL_RGBA8);
        glBindFramebuffer(GL_FRAMEBUFFER, smoothFrame.Make());
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, smoothColor.Id());
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, depth.Id());
    }
    // Bound last, so that the clear below reaches the texture. It stays bound, so callers must
    // bind what they need afterwards.
    glBindFramebuffer(GL_FRAMEBUFFER, frame.Make());
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture.Id(), 0);
    // All attachments of a frame need the same number of samples, so depth belongs to the frame
    // that is drawn into.
    if (samples <= 1)
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, depth.Id());
    glClearColor(0, 0, 0, 0);  // all of it is transparent until something is drawn
    glClear(GL_COLOR_BUFFER_BIT);
}

}  // namespace engine
