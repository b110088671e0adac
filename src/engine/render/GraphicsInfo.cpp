#include "engine/render/GraphicsInfo.h"

#include "engine/render/Gl.h"

namespace engine {
namespace {

std::string Text(GLenum what)
{
    const auto* text = reinterpret_cast<const char*>(glGetString(what));
    return text ? text : "";
}

int Number(GLenum what)
{
    GLint value = 0;
    glGetIntegerv(what, &value);
    return value;
}

}  // namespace

GraphicsInfo GraphicsInfo::Read()
{
    GraphicsInfo info{.vendor = Text(GL_VENDOR), .name = Text(GL_RENDERER), .version = Text(GL_VERSION)};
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
