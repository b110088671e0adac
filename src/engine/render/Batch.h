#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/render/Material.h"
#include "engine/render/RenderTexture.h"

namespace engine {

struct Vertex {
    glm::vec3 position{0};
    glm::vec2 uv{0};
    Color32 color{255};
};

/// What triangles are drawn with. Without a texture they are white times their colour.
struct Surface {
    const Texture* texture = nullptr;
    const Material* material = nullptr;
    bool operator==(const Surface&) const = default;
};

/// Draws flat things in the order in which they come, in as few calls as that order allows. Sprites, particles, text
/// and the whole interface go through it. Textures and materials must stand until `End`.
class Batch {
public:
    enum class Depth {
        Ignore,  ///< later things cover earlier ones
        Test,    ///< hidden by solids in front of it
    };

    /// Draws into what `RenderTexture::BeginDrawing` has chosen. `toClip` is the camera's view and projection.
    void Begin(const glm::mat4& toClip, Depth depth = Depth::Ignore);
    void End();

    /// Four vertices for each quad, round about.
    void DrawQuads(const Surface& surface, std::span<const Vertex> vertices, const glm::mat4& place = glm::mat4(1));
    /// Three indices into the vertices for each triangle.
    void DrawMesh(const Surface& surface, std::span<const Vertex> vertices, std::span<const std::uint32_t> triangles,
                  const glm::mat4& place = glm::mat4(1), float alpha = 1);

    /// Masks may have any shape and nest. What is drawn between `BeginMask` and `EndMask` isn't seen; where it has an
    /// alpha of a half or more, it lets through what is drawn from then on, up to `PopMask`.
    void BeginMask();
    void EndMask();
    void PopMask();
    /// Draws where the current masks don't let through, in place of where they do.
    void SetOutsideMasks(bool outside);

    void SetTime(float seconds) { time = seconds; }  ///< `_Time` of the shaders

    int DrawCalls() const { return drawCalls; }  ///< since `Begin`

private:
    std::uint32_t AddVertices(const Surface& surface, std::span<const Vertex> vertices, const glm::mat4& place);
    void Flush();
    void UseMaterial();
    void ApplyMasks();

    std::vector<Vertex> vertices;
    std::vector<std::uint32_t> indices;
    Surface surface;

    glm::mat4 toClip{1};
    float time = 0;
    int drawCalls = 0;
    int masks = 0;
    bool shapingMask = false;
    bool outsideMasks = false;

    GpuObject vertexBuffer{GpuKind::Buffer}, indexBuffer{GpuKind::Buffer}, layout{GpuKind::VertexArray};
};

}  // namespace engine
