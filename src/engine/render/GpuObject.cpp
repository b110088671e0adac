/*
 * Makes and deletes OpenGL objects and knows which context each belongs to. `ContextMade` counts
 * the contexts and `Make` notes the count, so `Id` can tell a live object from one that went with
 * its context.
 */
#include "engine/render/GpuObject.h"

#include <utility>

#include "engine/render/Gl.h"

namespace engine {
namespace {

unsigned contextsMade = 0;
bool contextStands = false;

}  // namespace

void GpuObject::ContextMade()
{
    ++contextsMade;
    contextStands = true;
}

void GpuObject::ContextGone() { contextStands = false; }

// The source is left with 0, so only one of the two deletes the object.
GpuObject::GpuObject(GpuObject&& other) noexcept
    : kind(other.kind), id(std::exchange(other.id, 0)), context(other.context)
{
}

GpuObject& GpuObject::operator=(GpuObject&& other) noexcept
{
    // What this one held passes to `other`, which deletes it in its own time.
    std::swap(kind, other.kind);
    std::swap(id, other.id);
    std::swap(context, other.context);
    return *this;
}

// A new context may hand out the same numbers again. An object made in context 1 reads as 0 once
// context 2 stands.
unsigned GpuObject::Id() const { return contextStands && context == contextsMade ? id : 0; }

unsigned GpuObject::Make()
{
    Reset();
    // Only after `Reset`: noted earlier, a stale number would seem live and `Reset` would delete a
    // stranger's object.
    context = contextsMade;
    switch (kind) {
        case GpuKind::Texture:
            glGenTextures(1, &id);
            break;
        case GpuKind::Buffer:
            glGenBuffers(1, &id);
            break;
        case GpuKind::VertexArray:
            glGenVertexArrays(1, &id);
            break;
        case GpuKind::Framebuffer:
            glGenFramebuffers(1, &id);
            break;
        case GpuKind::Renderbuffer:
            glGenRenderbuffers(1, &id);
            break;
        case GpuKind::Program:
            id = glCreateProgram();
            break;
    }
    return id;
}

void GpuObject::Reset()
{
    // Without its context there is nothing to delete, so objects may outlive the device and are
    // then merely forgotten.
    if (const GLuint old = Id()) {
        switch (kind) {
            case GpuKind::Texture:
                glDeleteTextures(1, &old);
                break;
            case GpuKind::Buffer:
                glDeleteBuffers(1, &old);
                break;
            case GpuKind::VertexArray:
                glDeleteVertexArrays(1, &old);
                break;
            case GpuKind::Framebuffer:
                glDeleteFramebuffers(1, &old);
                break;
            case GpuKind::Renderbuffer:
                glDeleteRenderbuffers(1, &old);
                break;
            case GpuKind::Program:
                glDeleteProgram(old);
                break;
        }
    }
    id = 0;
}

}  // namespace engine
