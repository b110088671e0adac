#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/render/Batch.h"
#include "engine/ui/RectTransform.h"

namespace engine {

/// The mesh of a graphic in its own space, open to changes before it is drawn.
struct VertexList {
    std::vector<Vertex> vertices;
    std::vector<std::uint32_t> triangles;  ///< three indices each

    void Clear();
    void AddTriangle(std::uint32_t a, std::uint32_t b, std::uint32_t c)
    {
        triangles.insert(triangles.end(), {a, b, c});
    }
    /// A rectangle. The texture coordinates are left, bottom, right, top.
    void AddBox(const Rect& rect, const glm::vec4& uv, Color32 color);
    /// Four corners, round about. From the top left one on they give the triangles that texts promise.
    void AddQuad(const std::array<Vertex, 4>& corners);

    /// The same as three vertices for each triangle. A text has six for each glyph: top left, top right, bottom right,
    /// bottom right, bottom left, top left.
    std::vector<Vertex> Stream() const;
    void SetStream(std::vector<Vertex> stream);
};

}  // namespace engine
