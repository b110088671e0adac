/*
 * Builds the meshes of the five solids at five levels of detail, each when it is first asked for,
 * and keeps them in one static table. A ball is a divided icosahedron, a box is put together from
 * corners, edges and sides, and the other three are outlines turned about the y axis. All hand
 * their points to a MeshBuilder, which settles the way triangles face and drops empty ones, so the
 * shape functions needn't care about the direction in which corners run.
 */
#include <algorithm>
#include <array>
#include <map>
#include <numbers>

#include "engine/render/Solid.h"

namespace engine {
namespace {

using Vertex = SolidMesh::Vertex;

// Indices have 16 bits, so a mesh may hold at most 65536 vertices. The largest here is the finest
// tube: 18 outline points in 40 segments make 720.
class MeshBuilder {
public:
    std::uint16_t Add(const glm::vec3& core, const glm::vec3& normal)
    {
        mesh.vertices.push_back({core, normal});
        return std::uint16_t(mesh.vertices.size() - 1);
    }

    /// Turns it so that it faces outwards.
    void Triangle(std::uint16_t a, std::uint16_t b, std::uint16_t c)
    {
        // The cross product points to the side from which a, b, c run counter-clockwise; if it
        // disagrees with the sum of the normals, two corners change places. Triangles without
        // area, as at the poles of Turn, are dropped.
        const glm::vec3 face = glm::cross(At(b) - At(a), At(c) - At(a));
        if (glm::dot(face, face) < 1e-12f) return;
        const auto normal = [&](std::uint16_t i) { return mesh.vertices[i].normal; };
        if (glm::dot(face, normal(a) + normal(b) + normal(c)) < 0) std::swap(b, c);
        mesh.indices.insert(mesh.indices.end(), {a, b, c});
    }
    void Quad(std::uint16_t a, std::uint16_t b, std::uint16_t c, std::uint16_t d)
    {
        Triangle(a, b, c);
        Triangle(a, c, d);
    }

    SolidMesh mesh;

private:
    glm::vec3 At(std::uint16_t i) const
    {
        // With 0 all vertices of a box corner would fall together, with 1 the four corners of a
        // flat side, and triangles that are needed would be dropped.
        constexpr float rounding = 0.2f;  // any that tells the vertices apart
        return mesh.vertices[i].core * (1 - rounding) + mesh.vertices[i].normal * rounding;
    }
};

/// A twenty-faced body whose sides are divided into `detail` pieces: the roundest ball for its triangles.
SolidMesh Ball(int detail)
{
    constexpr float g = std::numbers::phi_v<float>;
    constexpr std::array<glm::vec3, 12> corners{{{-1, g, 0},
                                                 {1, g, 0},
                                                 {-1, -g, 0},
                                                 {1, -g, 0},
                                                 {0, -1, g},
                                                 {0, 1, g},
                                                 {0, -1, -g},
                                                 {0, 1, -g},
                                                 {g, 0, -1},
                                                 {g, 0, 1},
                                                 {-g, 0, -1},
                                                 {-g, 0, 1}}};
    constexpr int faces[20][3] = {{0, 11, 5},  {0, 5, 1},  {0, 1, 7},  {0, 7, 10}, {0, 10, 11}, {1, 5, 9}, {5, 11, 4},
                                  {11, 10, 2}, {10, 7, 6}, {7, 1, 8},  {3, 9, 4},  {3, 4, 2},   {3, 2, 6}, {3, 6, 8},
                                  {3, 8, 9},   {4, 9, 5},  {2, 4, 11}, {6, 2, 10}, {8, 6, 7},   {9, 8, 1}};
    MeshBuilder builder;
    std::map<std::array<int, 3>, std::uint16_t> known;  // neighbouring faces share their edges
    const auto vertex = [&](const int(&face)[3], int b, int c) {
        // The weights add up to `detail` and needn't be divided by it, as the sum is normalized.
        // With detail 2, b = 1 and c = 0 it points to the middle of an edge.
        const glm::vec3 point =
            corners[face[0]] * float(detail - b - c) + corners[face[1]] * float(b) + corners[face[2]] * float(c);
        const glm::vec3 normal = glm::normalize(point);
        // The same point reached from another face may differ in its last bits, so the key is
        // rounded.
        const glm::ivec3 rounded(glm::round(normal * 10000.0f));
        const auto [entry, fresh] = known.try_emplace({rounded.x, rounded.y, rounded.z}, 0);
        // Core and normal are equal, so the rounding cancels out when the vertex is placed.
        if (fresh) entry->second = builder.Add(normal, normal);
        return entry->second;
    };
    for (const auto& face : faces) {
        for (int b = 0; b < detail; ++b) {
            for (int c = 0; b + c < detail; ++c) {
                builder.Triangle(vertex(face, b, c), vertex(face, b + 1, c), vertex(face, b, c + 1));
                // The upside-down triangle between upright ones; the last of each row has none. A
                // face gets detail * detail triangles, so detail 7 makes 980 in all.
                if (b + c + 1 < detail)
                    builder.Triangle(vertex(face, b + 1, c), vertex(face, b + 1, c + 1), vertex(face, b, c + 1));
            }
        }
    }
    // A plain return would copy the member.
    return std::move(builder.mesh);
}

/// Eight eighths of a ball with the edges and sides between them.
SolidMesh Box(int detail)
{
    MeshBuilder builder;
    const auto sign = [](int octant) {
        return glm::vec3(octant & 1 ? 1 : -1, octant & 2 ? 1 : -1, octant & 4 ? 1 : -1);
    };
    std::map<std::array<int, 4>, std::uint16_t> known;
    const auto vertex = [&](int octant, glm::ivec3 steps) {  // the steps along x, y and z add up to `detail`
        // The octant is part of the key: octants may have a normal in common, but their cores are
        // different corners of the box.
        const auto [entry, fresh] = known.try_emplace({octant, steps.x, steps.y, steps.z}, 0);
        // Sines of even angles: with detail 3 the steps (1, 2, 0) give sin 30° and sin 60°, about
        // (0.5, 0.87, 0), already of length 1. Points with steps along all three axes come out
        // shorter and need normalizing.
        const glm::vec3 direction = glm::sin(glm::vec3(steps) / float(detail) * (std::numbers::pi_v<float> / 2));
        if (fresh) entry->second = builder.Add(sign(octant), sign(octant) * glm::normalize(direction));
        return entry->second;
    };
    for (int octant = 0; octant < 8; ++octant) {
        for (int x = 0; x < detail; ++x) {
            for (int y = 0; x + y < detail; ++y) {
                const int z = detail - x - y;
                builder.Triangle(vertex(octant, {x, y, z}), vertex(octant, {x + 1, y, z - 1}),
                                 vertex(octant, {x, y + 1, z - 1}));
                if (z > 1)
                    builder.Triangle(vertex(octant, {x + 1, y, z - 1}), vertex(octant, {x + 1, y + 1, z - 2}),
                                     vertex(octant, {x, y + 1, z - 1}));
            }
        }
    }
    for (int axis = 0; axis < 3; ++axis) {
        const int next = (axis + 1) % 3, last = (axis + 2) % 3;
        for (int side = 0; side < 4; ++side) {  // edges along this axis
            // The octants at both ends of the edge differ in the bit of this axis: axis 0 with
            // side 3 gives 6 and 7.
            const int from = (side & 1) << next | (side >> 1) << last, to = from | 1 << axis;
            for (int step = 0; step < detail; ++step) {
                glm::ivec3 a(0), b(0);
                a[next] = step, a[last] = detail - step;
                b[next] = step + 1, b[last] = detail - step - 1;
                builder.Quad(vertex(from, a), vertex(from, b), vertex(to, b), vertex(to, a));
            }
        }
        // With all steps along one axis the normal points straight along it, and four octants
        // share it. Axis 1 with side 1 joins octants 2, 6, 7 and 3.
        glm::ivec3 flat(0);
        flat[axis] = detail;
        for (int side = 0; side < 2; ++side) {
            const int base = side << axis, u = 1 << next, v = 1 << last;
            builder.Quad(vertex(base, flat), vertex(base | u, flat), vertex(base | u | v, flat),
                         vertex(base | v, flat));
        }
    }
    return std::move(builder.mesh);
}

/// One point of an outline that is turned about the y axis: distance from the axis and height.
struct Turned {
    glm::vec2 core, normal;
};

SolidMesh Turn(const std::vector<Turned>& outline, int segments, bool closed)
{
    MeshBuilder builder;
    std::vector<std::vector<std::uint16_t>> rings;
    for (const Turned& point : outline) {
        auto& ring = rings.emplace_back();
        for (int i = 0; i < segments; ++i) {
            const float angle = 2 * std::numbers::pi_v<float> * (float(i) + 0.5f) / float(segments);
            const float x = std::cos(angle), z = std::sin(angle);
            // A point on the axis becomes one vertex that fills its whole ring. One half of each
            // quad there is empty, and Triangle drops it.
            const bool onAxis = point.core.x == 0 && point.normal.x == 0;
            ring.push_back(onAxis && i > 0 ? ring.front()
                                           : builder.Add({x * point.core.x, point.core.y, z * point.core.x},
                                                         {x * point.normal.x, point.normal.y, z * point.normal.x}));
        }
    }
    // An open outline has one strip fewer than it has rings; a closed one also joins the last ring
    // to the first.
    for (std::size_t i = 0; i + (closed ? 0 : 1) < rings.size(); ++i) {
        const auto &low = rings[i], &high = rings[(i + 1) % rings.size()];
        for (int a = 0; a < segments; ++a) {
            const int b = (a + 1) % segments;
            builder.Quad(low[a], low[b], high[b], high[a]);
        }
    }
    return std::move(builder.mesh);
}

/// `quarters` of a round edge, from straight out to straight up (1) or on to the inside (2).
void RoundEdge(std::vector<Turned>& outline, float height, int quarters, int detail)
{
    for (int i = 0; i <= quarters * detail; ++i) {
        const float angle = std::numbers::pi_v<float> / 2 * float(i) / float(detail);
        outline.push_back({{1, height}, {std::cos(angle), std::sin(angle) * height}});
    }
}

SolidMesh Cylinder(int segments, int detail)
{
    // From the middle of the foot outwards, up the side and back to the middle of the top.
    // RoundEdge makes the lower edge from the side downwards, so it goes in reversed.
    std::vector<Turned> outline{{{0, -1}, {0, -1}}}, edge;
    RoundEdge(edge, -1, 1, detail);
    outline.insert(outline.end(), edge.rbegin(), edge.rend());
    RoundEdge(outline, 1, 1, detail);
    outline.push_back({{0, 1}, {0, 1}});
    return Turn(outline, segments, false);
}

SolidMesh Tube(int segments, int detail)
{
    // Over the top from outside to inside, then under the foot to the outside again; the strip
    // that closes the outline is the outer wall.
    std::vector<Turned> outline, edge;
    RoundEdge(outline, 1, 2, detail);
    RoundEdge(edge, -1, 2, detail);
    outline.insert(outline.end(), edge.rbegin(), edge.rend());
    return Turn(outline, segments, true);
}

/// Its side bulges a little and its foot is flat: an ear, a hat, a roof.
SolidMesh Cone(int segments, int detail)
{
    std::vector<Turned> outline{{{0, -1}, {0, -1}}, {{0.97f, -1}, glm::normalize(glm::vec2(0.4f, -1))}};
    for (int i = 0; i < detail; ++i) {
        const float t = float(i) / float(detail);
        // The side bulges most halfway up: at t = 0.5 the radius is 0.5875 in place of 0.5.
        // `slope` is the change of the radius by t, while the height changes by about 2, so (2,
        // -slope) stands square to the side.
        const float radius = 1 - t + 0.35f * t * (1 - t), slope = -1 + 0.35f * (1 - 2 * t);
        outline.push_back({{radius, 2 * t - 1 + 0.06f * (1 - t)}, glm::normalize(glm::vec2(2, -slope))});
    }
    outline.push_back({{0, 1}, {0, 1}});
    return Turn(outline, segments, false);
}

SolidMesh Make(Solid solid, int level)
{
    constexpr int segments[] = {8, 12, 18, 26, 40};
    constexpr int edges[] = {1, 1, 2, 3, 4};
    constexpr int balls[] = {1, 2, 3, 4, 7};
    switch (solid) {
        case Solid::Ball:
            return Ball(balls[level]);
        case Solid::Box:
            return Box(edges[level]);
        case Solid::Cylinder:
            return Cylinder(segments[level], edges[level]);
        case Solid::Cone:
            return Cone(segments[level], 2 + level / 2);
        case Solid::Tube:
            return Tube(segments[level], edges[level]);
    }
    return {};
}

}  // namespace

std::span<const EnumEntry> EnumNames(Solid)
{
    // The numbers have to match the order of the enum. Static, because the returned span points
    // into it.
    static constexpr EnumEntry names[] = {{"Ball", 0}, {"Box", 1}, {"Cylinder", 2}, {"Cone", 3}, {"Tube", 4}};
    return names;
}

const SolidMesh& SolidMesh::Of(Solid solid, int level)
{
    static std::array<std::array<SolidMesh, kLevels>, kSolids> meshes;
    // at() throws for a solid or level out of range. The table doesn't grow, so references to its
    // meshes stay valid.
    SolidMesh& mesh = meshes.at(std::size_t(solid)).at(std::size_t(level));
    if (mesh.vertices.empty()) mesh = Make(solid, level);
    return mesh;
}

int SolidMesh::LevelFor(float radius)
{
    constexpr float largest[] = {6, 20, 50, 100};  // in pixels: beyond it corners show
    // Finds the first limit not below the radius: 6 gives level 0, 7 gives 1, 100 gives 3, and
    // more gives 4, the finest.
    return int(std::lower_bound(std::begin(largest), std::end(largest), radius) - std::begin(largest));
}

}  // namespace engine
