#pragma once

#include <array>
#include <memory>
#include <span>
#include <vector>

#include "engine/render/ShaderProgram.h"
#include "engine/render/Solid.h"
#include "engine/render/View.h"

namespace engine {

/// The look that all solids share: one light, two tones, outlines, soft shadows.
struct SolidStyle {
    glm::vec3 toLight{-0.45f, 0.85f, -0.5f};
    glm::vec3 shade{0.70f, 0.60f, 0.72f};  ///< times the colour, where no light falls
    float outline = 0.022f;                ///< in world units
};

/// Every solid is drawn up to three times.
enum class SolidPass { Shadow, Surface, Outline };
constexpr int kSolidPasses = 3;

/// Solids that stand still, laid together into one mesh for one direction of view: the half of the triangles that
/// would never show is left out.
class MergedSolids {
public:
    MergedSolids(std::span<const SolidShape> shapes, const View& view, const SolidStyle& style);

    bool Fits(const View& view) const;  ///< whether it was made for this direction

private:
    friend class SolidRenderer;
    struct Vertex {
        glm::vec3 position;
        glm::vec3 normal;
        Color32 color;
    };
    void Add(const SolidShape& shape, const View& view, const glm::vec3& toLight);
    int Draw(SolidPass pass) const;  ///< returns the number of triangles
    void Upload() const;

    glm::vec3 direction;
    bool perspective;
    std::vector<Vertex> vertices;
    std::array<std::vector<std::uint32_t>, kSolidPasses> indices;
    float low = 1e9f, high = -1e9f;  ///< along y
    mutable GpuObject vertexBuffer{GpuKind::Buffer}, indexBuffer{GpuKind::Buffer}, layout{GpuKind::VertexArray};
};

/// Draws solids into what `RenderTexture::BeginDrawing` has chosen.
class SolidRenderer {
public:
    SolidRenderer();
    ~SolidRenderer();

    SolidStyle style;
    /// Side of the map of shadows on a picture with so many samples.
    static int ShadowPixels(int samples);

    /// `still` may be null.
    void Draw(const View& view, std::span<const SolidShape> moving, const MergedSolids* still);

    int DrawCalls() const { return drawCalls; }  ///< of the last `Draw`
    int Triangles() const { return triangles; }

private:
    struct Instance {
        glm::vec4 rows[3];
        glm::vec4 size;  ///< half the size, and the rounding
        Color32 color;
    };
    /// What one call draws.
    struct Bucket {
        std::vector<Instance> shapes;
        std::size_t place = 0;  ///< in the buffer, in bytes
    };
    class Meshes;
    struct MeshPlace {
        std::size_t vertices, indices;  ///< offsets in bytes
        int count;                      ///< of indices
    };

    void Prepare();
    void Sort(const View& view, const glm::mat4& toShadow, std::span<const SolidShape> shapes);
    void UploadInstances();
    void DrawPass(SolidPass pass, const glm::mat4& toClip, const MergedSolids* still);
    void DrawInstances(const Bucket& bucket, const MeshPlace& mesh);

    std::array<std::array<std::array<Bucket, SolidMesh::kLevels>, kSolids>, kSolidPasses> buckets;
    std::vector<Instance> allInstances;
    int drawCalls = 0, triangles = 0;
    std::unique_ptr<Meshes> meshes;
    std::array<std::array<ShaderProgram, 2>, kSolidPasses> programs;  ///< for what stands still and for what moves
    GpuObject instances{GpuKind::Buffer}, layout{GpuKind::VertexArray};
    GpuObject shadowMap{GpuKind::Texture}, shadowFrame{GpuKind::Framebuffer};
};

}  // namespace engine
