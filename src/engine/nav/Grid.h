#pragma once

#include <array>
#include <cstdint>
#include <glm/glm.hpp>
#include <optional>
#include <span>
#include <vector>

namespace engine {

/// A rectangle on the ground: x and z of the world.
struct GroundArea {
    glm::vec2 min;
    glm::vec2 max;
};

/// What a box covers of the ground, however it is turned.
struct Footprint {
    glm::vec2 centre;
    std::array<glm::vec2, 3> halfEdges;  // from the box's centre to its three sides, seen from above

    /// How far it reaches from its centre along a direction.
    float Reach(glm::vec2 direction) const;
    GroundArea Area() const;
    bool operator==(const Footprint&) const = default;
};

struct GridNode {
    int x = 0;
    int z = 0;
    bool operator==(const GridNode&) const = default;
};

/// The eight steps out of a node, in turning order: even ones are straight, odd ones diagonal.
inline constexpr std::array<GridNode, 8> kGridSteps{
    {{1, 0}, {1, 1}, {0, 1}, {-1, 1}, {-1, 0}, {-1, -1}, {0, -1}, {1, -1}}};

/// Square nodes on the ground, free or blocked. A step leads from a free node to a free neighbour, diagonally only
/// where both nodes beside the step are free too.
class Grid {
public:
    Grid(glm::vec3 centre, int width, int depth, float nodeSize);

    /// Tests every node: one is blocked where an obstacle touches it.
    void Scan(std::span<const Footprint> obstacles);
    /// Tests only the nodes in these areas. True if any of them changed.
    bool Update(std::span<const GroundArea> areas, std::span<const Footprint> obstacles);

    int Width() const { return width; }
    int Depth() const { return depth; }
    int Index(GridNode node) const { return node.z * width + node.x; }
    bool IsFree(GridNode node) const { return !blocked[Index(node)]; }
    /// Bit i is set where `kGridSteps[i]` may be taken.
    std::uint8_t Steps(int index) const { return steps[index]; }
    /// Whether a way leads from one free node to the other.
    bool AreJoined(GridNode a, GridNode b) const { return regions[Index(a)] == regions[Index(b)]; }

    glm::vec3 Position(GridNode node) const;
    /// The node in which a point lies, if it lies on the grid.
    std::optional<GridNode> NodeAt(glm::vec3 point) const;
    /// The free node nearest to a point; of several, the one nearest to `side`.
    std::optional<GridNode> NearestFree(glm::vec3 point, glm::vec3 side) const;
    /// The node nearest to a point to which a way leads from `start`.
    GridNode NearestJoined(glm::vec3 point, GridNode start) const;

private:
    struct Range {
        GridNode first;
        GridNode last;
    };

    glm::vec2 ToNodes(glm::vec2 point) const;
    Range NodesIn(const GroundArea& area) const;
    void Block(const Footprint& obstacle, const Range& within);
    void Connect();
    std::uint8_t FreeSteps(GridNode node) const;
    void SpreadRegion(GridNode from, int region);
    template <class Accept>
    std::optional<GridNode> Nearest(glm::vec3 point, glm::vec3 side, Accept accept) const;

    glm::vec3 centre;
    int width;
    int depth;
    float nodeSize;
    std::vector<std::uint8_t> blocked;
    std::vector<std::uint8_t> steps;
    std::vector<int> regions;
};

}  // namespace engine
