#pragma once

#include <cstdint>
#include <glm/glm.hpp>
#include <optional>
#include <span>
#include <vector>

#include "engine/nav/Grid.h"

namespace engine {

/// Finds shortest ways over grids. Keeps its memory from one search to the next.
class PathSearch {
public:
    /// The way from one point to the other, both included, over the grid on which one can start nearest to `from`.
    /// Where a point lies in an obstacle or can't be reached, the nearest node that will do takes its place. Empty if
    /// no grid has a free node, or a point isn't anywhere.
    std::vector<glm::vec3> Find(std::span<const Grid> grids, glm::vec3 from, glm::vec3 to);

    /// The nodes of a shortest way between two free nodes, both included. Empty if none leads there.
    std::vector<GridNode> Find(const Grid& grid, GridNode from, GridNode to);

private:
    /// The cheapest way to a node so far, and the steps worth taking from there.
    struct Visit {
        std::int32_t cost;
        std::uint8_t cameBy;
        std::uint8_t onward;
    };
    struct Entry {
        GridNode node;
        std::int32_t total;  // cost so far and the least that must follow
        std::int32_t next;   // in the same bucket
    };

    void Push(GridNode node, std::int32_t total);
    std::optional<GridNode> Expand(const Grid& grid, GridNode node, std::int32_t total);
    std::vector<GridNode> Trace(const Grid& grid, GridNode from, GridNode to) const;

    std::vector<Visit> visits;
    std::vector<Entry> entries;
    std::vector<std::int32_t> buckets;  // first entry by total; the totals taken out never fall
    GridNode goal;
    std::int32_t leastTotal = 0;
    std::int32_t goalCost = 0;
};

}  // namespace engine
