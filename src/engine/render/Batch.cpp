/*
 * Gathers quads and meshes into one list of triangles and draws them together for as long as they
 * share a surface. Corners are moved into the world on the CPU, so objects with different places
 * fit into one draw call. A change of surface or mask state first flushes what waits, since a
 * flush draws with the state of that moment. Calls belong between `Begin` and `End`, and masks
 * nest: the last one begun is the first one popped.
 */
#include "engine/render/Batch.h"

#include "engine/render/Gl.h"

namespace engine {
namespace {

const Texture& White()
{
    static const Texture white = [] {
        Texture pixel(1, 1);
        pixel.Write({0, 0, 1, 1}, std::vector<std::uint8_t>(4, 255));
        return pixel;
    }();
    return white;
}

template <class T>
void Stream(GLenum target, const GpuObject& buffer, const std::vector<T>& data)
{
    // The element buffer's binding belongs to the bound vertex array, so `layout` must be bound
    // before this is called for the indices.
    glBindBuffer(target, buffer.Id());
    glBufferData(target, GLsizeiptr(data.size() * sizeof(T)), data.data(), GL_STREAM_DRAW);
}

}  // namespace

void Batch::Begin(const glm::mat4& camera, Depth depth)
{
    toClip = camera;
    drawCalls = 0;
    masks = 0;
    outsideMasks = shapingMask = false;

    glEnable(GL_BLEND);
    glDisable(GL_CULL_FACE);
    glDisable(GL_STENCIL_TEST);
    // Nothing drawn here hides what comes later by depth: among themselves, the order of drawing
    // decides.
    glDepthMask(GL_FALSE);
    (depth == Depth::Test ? glEnable : glDisable)(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
}

void Batch::End()
{
    // Before the stencil test goes off, or the last triangles would escape their masks.
    Flush();
    glDisable(GL_STENCIL_TEST);
}

void Batch::DrawQuads(const Surface& with, std::span<const Vertex> corners, const glm::mat4& place)
{
    const std::uint32_t start = AddVertices(with, corners, place);
    // An incomplete last quad gets no triangles.
    for (std::size_t i = 0; i + 4 <= corners.size(); i += 4) {
        const auto first = std::uint32_t(start + i);
        indices.insert(indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    }
}

void Batch::DrawMesh(const Surface& with, std::span<const Vertex> corners, std::span<const std::uint32_t> triangles,
                     const glm::mat4& place, float alpha)
{
    const std::uint32_t first = AddVertices(with, corners, place);
    // The mesh counts from its own first corner: with 8 vertices waiting, its corner 2 becomes
    // index 10.
    for (const std::uint32_t corner : triangles) indices.push_back(first + corner);
    if (alpha >= 1) return;
    // Only this mesh's corners fade. The half rounds to the nearest: 255 at an alpha of 0.5 gives
    // 128.
    for (std::size_t i = first; i < vertices.size(); ++i)
        vertices[i].color.a = std::uint8_t(float(vertices[i].color.a) * alpha + 0.5f);
}

/// Returns the index of the first one.
std::uint32_t Batch::AddVertices(const Surface& with, std::span<const Vertex> added, const glm::mat4& place)
{
    // `Flush` reads `surface`, so it must run before the new one is set. It also empties
    // `vertices`, so the first index is taken after it.
    if (with != surface) Flush();
    surface = with;
    const auto first = std::uint32_t(vertices.size());
    const glm::vec3 right(place[0]), up(place[1]), forward(place[2]), origin(place[3]);
    for (const Vertex& vertex : added) {
        const glm::vec3& p = vertex.position;
        vertices.push_back({origin + right * p.x + up * p.y + forward * p.z, vertex.uv, vertex.color});
    }
    return first;
}

void Batch::Flush()
{
    // Vertices may wait without any index, as after an incomplete quad; they are dropped.
    if (indices.empty()) return vertices.clear();
    // Made at the first flush that has something to draw; from then on the vertex array remembers
    // buffers and attributes.
    if (!layout) {
        glBindVertexArray(layout.Make());
        glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer.Make());
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer.Make());
        const auto attribute = [](GLuint place, GLint size, GLenum type, std::size_t offset) {
            glEnableVertexAttribArray(place);
            glVertexAttribPointer(place, size, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex),
                                  reinterpret_cast<void*>(offset));
        };
        attribute(0, 3, GL_FLOAT, offsetof(Vertex, position));
        attribute(1, 2, GL_FLOAT, offsetof(Vertex, uv));
        attribute(2, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, color));
    }
    glBindVertexArray(layout.Id());
    Stream(GL_ARRAY_BUFFER, vertexBuffer, vertices);
    Stream(GL_ELEMENT_ARRAY_BUFFER, indexBuffer, indices);
    UseMaterial();
    glDrawElements(GL_TRIANGLES, GLsizei(indices.size()), GL_UNSIGNED_INT, nullptr);
    glBindVertexArray(0);
    ++drawCalls;
    vertices.clear();
    indices.clear();
}

void Batch::UseMaterial()
{
    const Material* material = surface.material;
    const Shader& shader = material ? material->GetShader() : *Shader::Plain();
    // Adding leaves the target's alpha as it is. The other mode takes the source colour unscaled,
    // so shaders must put out colours already multiplied by their alpha.
    if (shader.BlendMode() == Blend::Add)
        glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE);
    else
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

    const ShaderProgram& program = shader.Program(shapingMask);
    program.Use();
    for (const ShaderProgram::Value& value : program.Values()) {
        if (value.name == "_ToClip") {
            glUniformMatrix4fv(value.place, 1, GL_FALSE, &toClip[0][0]);
        } else if (value.name == "_Time") {
            glUniform1f(value.place, time);
        } else if (value.unit >= 0) {
            // The material's own texture comes first. Without one, `_MainTex` falls back to the
            // surface's texture and other names to the one set for all; white is the last resort.
            std::shared_ptr<const Texture> own = material ? material->GetTexture(value.name) : nullptr;
            if (!own && value.name != "_MainTex") own = Shader::FindForAll(value.name);
            const Texture* texture = own ? own.get() : value.name == "_MainTex" ? surface.texture : nullptr;
            glActiveTexture(GLenum(GL_TEXTURE0 + value.unit));  // first, since bringing one up to date binds it too
            glBindTexture(GL_TEXTURE_2D, (texture ? *texture : White()).GpuId());
        } else if (value.type == GL_FLOAT) {
            glUniform1f(value.place, material ? material->GetFloat(value.name) : 0);
        } else {
            const glm::vec4 number = material ? material->GetVector(value.name) : glm::vec4(0);
            if (value.type == GL_FLOAT_VEC2) glUniform2fv(value.place, 1, &number[0]);
            if (value.type == GL_FLOAT_VEC3) glUniform3fv(value.place, 1, &number[0]);
            if (value.type == GL_FLOAT_VEC4) glUniform4fv(value.place, 1, &number[0]);
        }
    }
    glActiveTexture(GL_TEXTURE0);
}

// Each pixel's stencil value counts the masks that let it through; a mask adds one where all masks before it do.
void Batch::BeginMask()
{
    // What waits still belongs under the earlier masks.
    Flush();
    shapingMask = true;
    glEnable(GL_STENCIL_TEST);
    glStencilFunc(GL_EQUAL, masks, 0xFF);
    // Overlapping triangles of one mask count once: after the first, the pixel's value no longer
    // equals `masks`.
    glStencilOp(GL_KEEP, GL_KEEP, GL_INCR);
    glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
}

void Batch::EndMask()
{
    // Draws the mask's shape, so it must come before `shapingMask` and the stencil state change.
    Flush();
    shapingMask = false;
    ++masks;
    ApplyMasks();
}

void Batch::PopMask()
{
    Flush();
    glStencilFunc(GL_EQUAL, masks, 0xFF);
    // Takes back the innermost mask's count: with two masks, pixels at 2 fall to 1 and are again
    // like those that only the first lets through.
    glStencilOp(GL_KEEP, GL_KEEP, GL_DECR);
    glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
    const Vertex everywhere[] = {{{-1, -1, 0}}, {{1, -1, 0}}, {{1, 1, 0}}, {{-1, 1, 0}}};
    DrawQuads({}, everywhere, glm::inverse(toClip));
    Flush();
    --masks;
    ApplyMasks();
}

void Batch::SetOutsideMasks(bool outside)
{
    // Returning early keeps the batch whole when nothing changes.
    if (outside == outsideMasks) return;
    Flush();
    outsideMasks = outside;
    ApplyMasks();
}

void Batch::ApplyMasks()
{
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
    // Outside means not within all masks at once: with two, pixels at 0 and 1 pass. With no mask
    // the test is off, and everything is drawn either way.
    glStencilFunc(outsideMasks ? GL_NOTEQUAL : GL_EQUAL, masks, 0xFF);
    (masks > 0 ? glEnable : glDisable)(GL_STENCIL_TEST);
}

}  // namespace engine
