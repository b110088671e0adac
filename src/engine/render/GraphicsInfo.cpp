/*
 * Asks OpenGL for its names, limits and extensions, and judges by the name whether the processor
 * does the drawing. `Read` asks anew at each call and keeps nothing, so callers get the state of
 * the context at that moment.
 */
#include "engine/render/GraphicsInfo.h"

#include <algorithm>
#include <array>

#include "engine/base/Text.h"
#include "engine/render/Gl.h"

namespace engine {
namespace {

std::string Text(GLenum what)
{
    const auto* text = reinterpret_cast<const char*>(glGetString(what));
    // `glGetString` gives null when it fails, from which no string may be made.
    return text ? text : "";
}

int Number(GLenum what)
{
    // A failed query leaves the value untouched, hence the zero.
    GLint value = 0;
    glGetIntegerv(what, &value);
    return value;
}

}  // namespace

/// Nothing but the name tells. Such a renderer also stands behind others, which then name it in brackets.
bool GraphicsInfo::DrawsWithProcessor() const
{
    constexpr std::array renderers{"llvmpipe", "softpipe", "swiftshader", "software", "basic render driver"};
    // The list is in lower case, so the name must be too.
    const std::string lower = ToLower(name);
    return std::any_of(renderers.begin(), renderers.end(),
                       [&](std::string_view renderer) { return lower.find(renderer) != std::string::npos; });
}

GraphicsInfo GraphicsInfo::Read()
{
    GraphicsInfo info{.vendor = Text(GL_VENDOR), .name = Text(GL_RENDERER), .version = Text(GL_VERSION)};
    // An empty version means that there is no context to ask further.
    if (!info) return info;
    info.textureSize = Number(GL_MAX_TEXTURE_SIZE);
    info.cubemapSize = Number(GL_MAX_CUBE_MAP_TEXTURE_SIZE);
    info.targets = Number(GL_MAX_DRAW_BUFFERS);
    info.samples = Number(GL_MAX_SAMPLES);
    info.uniformAlignment = Number(GL_UNIFORM_BUFFER_OFFSET_ALIGNMENT);
    for (int i = 0, count = Number(GL_NUM_EXTENSIONS); i < count; ++i)
        info.extensions.emplace(reinterpret_cast<const char*>(glGetStringi(GL_EXTENSIONS, GLuint(i))));
    return info;
}

}  // namespace engine
