#pragma once

#include "engine/ui/Graphic.h"

namespace engine {

/// Draws the graphic once more behind it, in one colour.
class Shadow : public MeshEffect {
public:
    static void Describe(TypeBuilder<Shadow>& type);

    void Change(VertexList& mesh) override;

protected:
    glm::vec2 Distance() const { return distance; }
    /// Copies behind the mesh, each moved by its offset.
    void AddBehind(VertexList& mesh, std::span<const glm::vec2> offsets) const;

private:
    glm::vec4 color{0, 0, 0, 0.5f};
    glm::vec2 distance{2, -2};
};

/// The same on all sides.
class Outline final : public Shadow {
public:
    static void Describe(TypeBuilder<Outline>& type) { type.Name("Engine.Outline").Base<Shadow>(); }
    void Change(VertexList& mesh) override;
};

}  // namespace engine
