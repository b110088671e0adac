/*
 * Gathers a mesh as vertices and triangle indices, and turns it into a flat row of three vertices
 * per triangle and back. Boxes are made of quads and quads of two triangles, each appended behind
 * what is already there.
 */
#include "engine/ui/VertexList.h"

namespace engine {

void VertexList::Clear()
{
    vertices.clear();
    triangles.clear();
}

void VertexList::AddQuad(const std::array<Vertex, 4>& corners)
{
    const auto first = static_cast<std::uint32_t>(vertices.size());
    vertices.insert(vertices.end(), corners.begin(), corners.end());
    AddTriangle(first, first + 1, first + 2);
    AddTriangle(first + 2, first + 3, first);
}

void VertexList::AddBox(const Rect& rect, const glm::vec4& uv, Color32 color)
{
    const glm::vec2 low = rect.min, high = rect.Max();
    AddQuad({{{{low.x, high.y, 0}, {uv.x, uv.w}, color},
              {{high.x, high.y, 0}, {uv.z, uv.w}, color},
              {{high.x, low.y, 0}, {uv.z, uv.y}, color},
              {{low.x, low.y, 0}, {uv.x, uv.y}, color}}});
}

std::vector<Vertex> VertexList::Stream() const
{
    std::vector<Vertex> stream;
    stream.reserve(triangles.size());
    for (const std::uint32_t corner : triangles) stream.push_back(vertices.at(corner));
    return stream;
}

void VertexList::SetStream(std::vector<Vertex> stream)
{
    vertices = std::move(stream);
    // Only whole triangles get indices: 8 vertices give 6, and the last two stay in `vertices`
    // with no index naming them.
    triangles.resize(vertices.size() / 3 * 3);
    for (std::size_t i = 0; i < triangles.size(); ++i) triangles[i] = static_cast<std::uint32_t>(i);
}

}  // namespace engine
