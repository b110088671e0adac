/*
 * Puts tinted copies of a graphic's mesh into that same mesh, ahead of the original, so that the
 * original is drawn over them. Shadow and Outline only choose the offsets and leave the work to
 * AddBehind. An outline's eight copies make the mesh nine times as large.
 */
#include "engine/ui/Effects.h"

#include <array>

namespace engine {

void Shadow::Describe(TypeBuilder<Shadow>& type)
{
    type.Name("Engine.Shadow").Base<MeshEffect>();
    type.Field<&Shadow::color>("color").Field<&Shadow::distance>("distance");
}

void Shadow::Change(VertexList& mesh) { AddBehind(mesh, std::array{distance}); }

void Shadow::AddBehind(VertexList& mesh, std::span<const glm::vec2> offsets) const
{
    const VertexList front = std::move(mesh);
    // A moved-from list has no promised content, hence the Clear.
    mesh.Clear();
    const Color32 tint = ToColor32(color);
    const auto add = [&](glm::vec2 offset, bool tinted) {
        const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
        for (Vertex vertex : front.vertices) {
            vertex.position += glm::vec3(offset, 0);
            // What fades takes its shadow along.
            if (tinted) vertex.color = Color32(glm::u8vec3(tint), vertex.color.a * tint.a / 255);
            mesh.vertices.push_back(vertex);
        }
        // Corners count from the copy's own first vertex: with 4 vertices the copies start at 0,
        // 4, 8.
        for (const std::uint32_t corner : front.triangles) mesh.triangles.push_back(first + corner);
    };
    for (const glm::vec2 offset : offsets) add(offset, true);
    add({0, 0}, false);
}

void Outline::Change(VertexList& mesh)
{
    // 0.7071 is about 1/√2: for a distance of (2, 2) the slanted copies move 1.41 along each axis,
    // 2 in all.
    const glm::vec2 d = glm::abs(Distance()), slant = d * 0.7071f;
    AddBehind(mesh,
              std::array<glm::vec2, 8>{
                  {{d.x, 0}, {-d.x, 0}, {0, d.y}, {0, -d.y}, slant, -slant, {slant.x, -slant.y}, {-slant.x, slant.y}}});
}

}  // namespace engine
