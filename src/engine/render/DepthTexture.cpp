/*
 * Keeps a depth-only framebuffer whose texture shaders can read. `BeginDrawing` makes both when
 * needed, then binds and clears them; `EndDrawing` goes back to the window's framebuffer.
 */
#include "engine/render/DepthTexture.h"

#include "engine/render/Gl.h"

namespace engine {

void DepthTexture::BeginDrawing(glm::ivec2 pixels)
{
    // `frame` also reads as absent after a change of context. Storage from `glTexStorage2D` can't
    // be resized, so a new size takes a new texture.
    if (!frame || pixels != glm::ivec2(width, height)) {
        width = pixels.x;
        height = pixels.y;
        glBindTexture(GL_TEXTURE_2D, texture.Make());
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT24, width, height);
        for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
            glTexParameteri(GL_TEXTURE_2D, filter, GL_NEAREST);
        glBindFramebuffer(GL_FRAMEBUFFER, frame.Make());
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture.Id(), 0);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, frame.Id());
    glViewport(0, 0, width, height);
    // `glClear` heeds the depth mask, so it must be on first.
    glDepthMask(GL_TRUE);
    glClear(GL_DEPTH_BUFFER_BIT);
}

void DepthTexture::EndDrawing() { glBindFramebuffer(GL_FRAMEBUFFER, 0); }

}  // namespace engine
