#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include <glm/glm.hpp>

#include "engine/base/Type.h"
#include "engine/render/Texture.h"

namespace engine {

/// The soft shapes of which everything in the shop is put together.
enum class Solid { Ball, Box, Cylinder, Cone, Tube };
constexpr int kSolids = 5;
std::span<const EnumEntry> EnumNames(Solid);

/// One part as it is drawn. It stands in the middle of its place, upright along y.
struct SolidShape {
    glm::mat4 place{1};  ///< to the world; scales evenly
    glm::vec3 size{1};
    float rounding = 0.05f;  ///< radius of the edges of a box or cylinder; half the wall of a tube
    Color32 color{255};
    Solid solid = Solid::Ball;
    bool twoTones = true;  ///< false: the plain colour, as of something that shines
    bool outline = true;
    bool shadow = true;  ///< throws one
};

/// The surface of a solid of any size. A vertex lies at `core * (half size - rounding) + normal * rounding`, so that
/// one mesh serves all sizes and edges stay round. Balls and cones have no rounding.
struct SolidMesh {
    struct Vertex {
        glm::vec3 core, normal;
    };
    std::vector<Vertex> vertices;
    std::vector<std::uint16_t> indices;  ///< triangles, counter-clockwise from outside

    static constexpr int kLevels = 5;  ///< the finest last
    static const SolidMesh& Of(Solid solid, int level);
    /// The coarsest that still looks round, given its radius in pixels.
    static int LevelFor(float radius);
};

}  // namespace engine
