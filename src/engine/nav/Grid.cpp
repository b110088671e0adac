/*
 * Turns the outlines of boxes into free and blocked nodes, and derives from those which steps lead
 * out of a node and which nodes are joined. `Scan` and `Update` write `blocked` through `Block`;
 * `Connect` must follow a change, since `steps` and `regions` are computed from it. Lookups by
 * place go through `ToNodes`, and `Position` leads back to the world. The nearest-node queries
 * share one ring search and differ in the nodes they accept.
 */
#include "engine/nav/Grid.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace engine {

namespace {

constexpr int kNoRegion = -1;
/// A box that ends exactly where a node begins doesn't touch it, whatever the rounding.
constexpr float kTolerance = 1e-3f;

glm::vec2 Ground(glm::vec3 point) { return {point.x, point.z}; }

float DistanceSquared(glm::vec2 a, glm::vec2 b) { return glm::dot(a - b, a - b); }

/// Two convex shapes are apart where a line along one of their sides fits between them.
bool Touches(const Footprint& obstacle, glm::vec2 nodeCentre, float halfNode)
{
    // The direction needs no unit length, since both reaches and the distance grow with it alike.
    // A half edge that points straight up is zero on the ground: it compares 0 > 0 and so never
    // parts the shapes.
    const auto apartAlong = [&](glm::vec2 direction) {
        const float nodeReach = halfNode * (std::abs(direction.x) + std::abs(direction.y));
        const float distance = std::abs(glm::dot(nodeCentre - obstacle.centre, direction));
        return distance > obstacle.Reach(direction) + nodeReach;
    };
    if (apartAlong({1, 0}) || apartAlong({0, 1})) return false;
    return std::none_of(obstacle.halfEdges.begin(), obstacle.halfEdges.end(), [&](glm::vec2 edge) {
        return apartAlong({-edge.y, edge.x});
    });
}

}  // namespace

float Footprint::Reach(glm::vec2 direction) const
{
    float reach = 0;
    // The outline's corners are sums of the half edges, each taken forwards or backwards, so the
    // farthest one adds up absolute shares: (2, 0), (0, 0) and (0, 1) reach 2 along x.
    for (const glm::vec2 edge : halfEdges) reach += std::abs(glm::dot(edge, direction));
    return reach;
}

GroundArea Footprint::Area() const
{
    const glm::vec2 reach(Reach({1, 0}), Reach({0, 1}));
    return {centre - reach, centre + reach};
}

Grid::Grid(glm::vec3 centre, int width, int depth, float nodeSize)
    : centre(centre),
      width(std::max(width, 1)),
      depth(std::max(depth, 1)),
      nodeSize(nodeSize),
      blocked(this->width * this->depth),
      steps(blocked.size()),
      regions(blocked.size())
{
    // All nodes start out free; this makes steps and regions valid even before the first `Scan`.
    Connect();
}

void Grid::Scan(std::span<const Footprint> obstacles)
{
    std::fill(blocked.begin(), blocked.end(), false);
    for (const Footprint& obstacle : obstacles) Block(obstacle, {{0, 0}, {width - 1, depth - 1}});
    Connect();
}

bool Grid::Update(std::span<const GroundArea> areas, std::span<const Footprint> obstacles)
{
    const auto before = blocked;
    for (const GroundArea& area : areas) {
        const Range range = NodesIn(area);
        for (int z = range.first.z; z <= range.last.z; ++z)
            for (int x = range.first.x; x <= range.last.x; ++x) blocked[Index({x, z})] = false;
    }
    // A pass of its own, because areas may overlap: freeing one after closing another would open
    // the nodes they share. `obstacles` must hold all that stand there, not just the new ones.
    for (const GroundArea& area : areas)
        for (const Footprint& obstacle : obstacles) Block(obstacle, NodesIn(area));
    // Steps and regions depend on `blocked` alone, so they still hold.
    if (blocked == before) return false;
    Connect();
    return true;
}

/// In nodes from the grid's corner: node (x, z) lies between (x, z) and (x + 1, z + 1).
glm::vec2 Grid::ToNodes(glm::vec2 point) const
{
    return (point - Ground(centre)) / nodeSize + glm::vec2(width, depth) / 2.0f;
}

Grid::Range Grid::NodesIn(const GroundArea& area) const
{
    // In node units, an area from 1 to 3 covers nodes 1 and 2: the floors of 1.001 and 2.999.
    const glm::vec2 min = glm::floor(ToNodes(area.min) + kTolerance);
    const glm::vec2 max = glm::floor(ToNodes(area.max) - kTolerance);
    // Clamped before the cast, as a float beyond the range of int can't be converted. An area
    // wholly before the grid ends at -1, one wholly behind it begins at `limit`; either range is
    // empty and loops over it do nothing.
    const auto clamp = [](float value, int limit) { return static_cast<int>(std::clamp<float>(value, -1, limit)); };
    return {{std::max(clamp(min.x, width), 0), std::max(clamp(min.y, depth), 0)},
            {std::min(clamp(max.x, width), width - 1), std::min(clamp(max.y, depth), depth - 1)}};
}

void Grid::Block(const Footprint& obstacle, const Range& within)
{
    const Range range = NodesIn(obstacle.Area());
    const float halfNode = nodeSize * (0.5f - kTolerance);
    for (int z = std::max(range.first.z, within.first.z); z <= std::min(range.last.z, within.last.z); ++z)
        for (int x = std::max(range.first.x, within.first.x); x <= std::min(range.last.x, within.last.x); ++x)
            if (Touches(obstacle, Ground(Position({x, z})), halfNode)) blocked[Index({x, z})] = true;
}

std::uint8_t Grid::FreeSteps(GridNode node) const
{
    std::uint8_t free = 0;
    for (int i = 0; i < 8; ++i) {
        const GridNode next{node.x + kGridSteps[i].x, node.z + kGridSteps[i].z};
        const bool inside = next.x >= 0 && next.z >= 0 && next.x < width && next.z < depth;
        if (inside && IsFree(next)) free |= 1 << i;
    }
    // If the step (1, 0) is shut, bits 1 and 7 are cleared; `% 8` leads from bit 7 round to bit 0.
    for (int i = 1; i < 8; i += 2)  // a diagonal step cuts no corner
        if (!(free >> (i - 1) & 1) || !(free >> (i + 1) % 8 & 1)) free &= ~(1 << i);
    return free;
}

void Grid::Connect()
{
    for (int z = 0; z < depth; ++z)
        for (int x = 0; x < width; ++x) steps[Index({x, z})] = IsFree({x, z}) ? FreeSteps({x, z}) : 0;

    // Blocked nodes keep `kNoRegion` and so look joined to each other: `AreJoined` means something
    // only if at least one of its nodes is free.
    std::fill(regions.begin(), regions.end(), kNoRegion);
    int count = 0;
    for (int z = 0; z < depth; ++z)
        for (int x = 0; x < width; ++x)
            if (IsFree({x, z}) && regions[Index({x, z})] == kNoRegion) SpreadRegion({x, z}, count++);
}

void Grid::SpreadRegion(GridNode from, int region)
{
    regions[Index(from)] = region;
    std::vector<GridNode> open{from};
    while (!open.empty()) {
        const GridNode node = open.back();
        open.pop_back();
        for (int i = 0; i < 8; i += 2) {  // where a diagonal step leads, two straight ones lead too
            const GridNode next{node.x + kGridSteps[i].x, node.z + kGridSteps[i].z};
            if (!(steps[Index(node)] >> i & 1) || regions[Index(next)] == region) continue;
            // Marked when pushed, not when popped, so no node is pushed twice.
            regions[Index(next)] = region;
            open.push_back(next);
        }
    }
}

glm::vec3 Grid::Position(GridNode node) const
{
    return centre + nodeSize * glm::vec3(node.x + 0.5f - width / 2.0f, 0, node.z + 0.5f - depth / 2.0f);
}

std::optional<GridNode> Grid::NodeAt(glm::vec3 point) const
{
    const glm::vec2 place = ToNodes(Ground(point));
    // Negated as a whole, so that a NaN, which fails every comparison, counts as off the grid.
    if (!(place.x >= 0 && place.y >= 0 && place.x < width && place.y < depth)) return std::nullopt;
    return GridNode{static_cast<int>(place.x), static_cast<int>(place.y)};
}

/// Looks in growing square rings round the point, until no further ring can hold a nearer node.
template <class Accept>
std::optional<GridNode> Grid::Nearest(glm::vec3 point, glm::vec3 side, Accept accept) const
{
    const glm::vec2 place = ToNodes(Ground(point));
    const glm::vec2 sidePlace = ToNodes(Ground(side));
    const GridNode middle{static_cast<int>(std::clamp<float>(place.x, 0, width - 1)),
                          static_cast<int>(std::clamp<float>(place.y, 0, depth - 1))};
    std::optional<GridNode> nearest;
    std::pair best(std::numeric_limits<float>::max(), 0.0f);

    for (int ring = 0; ring < std::max(width, depth); ++ring) {
        // The point lies in the middle node or beyond the grid's edge, so centres in ring 3 are at
        // least 2.5 away. An equal distance doesn't end the search, because `side` may still
        // decide the tie.
        const float closest = std::max(ring - 0.5f, 0.0f);
        if (closest * closest > best.first) break;
        for (int z = std::max(middle.z - ring, 0); z <= std::min(middle.z + ring, depth - 1); ++z) {
            // The ring's first and last rows are walked whole, those between only at their two
            // ends. Ring 0 counts as a full row, which keeps the stride from being 0.
            const bool fullRow = std::abs(z - middle.z) == ring;
            for (int x = middle.x - ring; x <= middle.x + ring; x += fullRow ? 1 : 2 * ring) {
                if (x < 0 || x >= width || !accept(GridNode{x, z})) continue;
                const glm::vec2 node(x + 0.5f, z + 0.5f);
                const std::pair distance(DistanceSquared(node, place), DistanceSquared(node, sidePlace));
                if (distance >= best) continue;
                best = distance;
                nearest = GridNode{x, z};
            }
        }
    }
    return nearest;
}

std::optional<GridNode> Grid::NearestFree(glm::vec3 point, glm::vec3 side) const
{
    return Nearest(point, side, [this](GridNode node) { return IsFree(node); });
}

GridNode Grid::NearestJoined(glm::vec3 point, GridNode start) const
{
    return Nearest(point, Position(start), [&](GridNode node) { return AreJoined(node, start); }).value_or(start);
}

}  // namespace engine
