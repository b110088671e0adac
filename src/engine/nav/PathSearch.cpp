#include "engine/nav/PathSearch.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <cstdlib>
#include <limits>
#include <optional>
#include <utility>

namespace engine {

namespace {

// 1393 / 985 differs from the root of 2 by 4e-7: too little to change the order of any two ways on a grid.
constexpr std::int32_t kStraight = 985;
constexpr std::int32_t kDiagonal = 1393;
constexpr std::int32_t kBucketWidth = 256;
constexpr std::int32_t kNothing = -1;
constexpr std::int32_t kUnknown = std::numeric_limits<std::int32_t>::max();

constexpr std::int32_t Cost(int step) { return step % 2 ? kDiagonal : kStraight; }
constexpr std::uint8_t Bit(int step) { return 1 << (step & 7); }

/// Of equally long ways that differ only in the order of their steps, just the one with its diagonal steps first is
/// followed. So only some steps are worth taking after `step`, depending on which ones its starting node had.
constexpr std::uint8_t Onward(int step, std::uint8_t stepsBefore)
{
    if (step % 2) return Bit(step - 1) | Bit(step) | Bit(step + 1);
    std::uint8_t onward = Bit(step);
    if (!(stepsBefore & Bit(step + 2))) onward |= Bit(step + 1) | Bit(step + 2);
    if (!(stepsBefore & Bit(step - 2))) onward |= Bit(step - 1) | Bit(step - 2);
    return onward;
}

constexpr auto kOnward = [] {
    std::array<std::array<std::uint8_t, 256>, 8> table{};
    for (int step = 0; step < 8; ++step)
        for (int before = 0; before < 256; ++before) table[step][before] = Onward(step, before);
    return table;
}();

/// The cost between two nodes if nothing stands in the way.
std::int32_t LeastCost(GridNode a, GridNode b)
{
    const auto [shorter, longer] = std::minmax({std::abs(a.x - b.x), std::abs(a.z - b.z)});
    return kStraight * longer + (kDiagonal - kStraight) * shorter;
}

}  // namespace

std::vector<GridNode> PathSearch::Find(const Grid& grid, GridNode from, GridNode to)
{
    if (!grid.IsFree(from) || !grid.AreJoined(from, to)) return {};
    visits.assign(grid.Width() * grid.Depth(), {kUnknown, 0, 0});
    entries.clear();
    buckets.clear();
    visits[grid.Index(from)] = {0, 0, grid.Steps(grid.Index(from))};
    goal = to;
    goalCost = from == to ? 0 : kUnknown;
    leastTotal = LeastCost(from, to);
    Push(from, leastTotal);

    // Within a bucket the order is open: once the goal is reached, only what could still be shorter is looked at.
    for (std::size_t bucket = 0; bucket < buckets.size(); ++bucket)
        while (buckets[bucket] != kNothing) {
            const Entry entry = entries[buckets[bucket]];
            buckets[bucket] = entry.next;
            if (entry.total >= goalCost) continue;
            for (std::optional node = entry.node; node;) node = Expand(grid, *node, entry.total);
        }
    return Trace(grid, from, to);
}

void PathSearch::Push(GridNode node, std::int32_t total)
{
    const std::size_t bucket = (total - leastTotal) / kBucketWidth;
    if (bucket >= buckets.size()) buckets.resize(bucket + 1, kNothing);
    entries.push_back({node, total, buckets[bucket]});
    buckets[bucket] = static_cast<std::int32_t>(entries.size()) - 1;
}

/// Looks at a node's neighbours. One over which the way gets no longer than `total` is returned, to go on with at once;
/// the others wait for their turn.
std::optional<GridNode> PathSearch::Expand(const Grid& grid, GridNode node, std::int32_t total)
{
    std::optional<GridNode> ahead;
    const int index = grid.Index(node);
    const std::uint8_t steps = grid.Steps(index);
    const std::int32_t cost = visits[index].cost;
    for (unsigned onward = std::exchange(visits[index].onward, 0); onward; onward &= onward - 1) {
        const int step = std::countr_zero(onward);
        const GridNode next{node.x + kGridSteps[step].x, node.z + kGridSteps[step].z};
        const int nextIndex = grid.Index(next);
        const std::int32_t nextCost = cost + Cost(step);
        Visit& visit = visits[nextIndex];
        if (nextCost >= visit.cost) continue;

        const unsigned nextOnward = kOnward[step][steps] & grid.Steps(nextIndex);
        visit = {nextCost, static_cast<std::uint8_t>(step), static_cast<std::uint8_t>(nextOnward)};
        if (next == goal) goalCost = nextCost;
        const std::int32_t nextTotal = nextCost + LeastCost(next, goal);
        if (!nextOnward || nextTotal >= goalCost) continue;
        if (nextTotal == total && !ahead)
            ahead = next;
        else
            Push(next, nextTotal);
    }
    return ahead;
}

std::vector<GridNode> PathSearch::Trace(const Grid& grid, GridNode from, GridNode to) const
{
    const auto before = [&](GridNode node) {
        const GridNode step = kGridSteps[visits[grid.Index(node)].cameBy];
        return GridNode{node.x - step.x, node.z - step.z};
    };
    std::size_t length = 1;
    for (GridNode node = to; node != from; node = before(node)) ++length;
    std::vector<GridNode> way(length, to);
    for (std::size_t i = length - 1; i > 0; --i) way[i - 1] = before(way[i]);
    return way;
}

std::vector<glm::vec3> PathSearch::Find(std::span<const Grid> grids, glm::vec3 from, glm::vec3 to)
{
    if (!std::isfinite(from.x + from.z + to.x + to.z)) return {};
    const Grid* grid = nullptr;
    GridNode start;
    float nearest = std::numeric_limits<float>::max();
    for (const Grid& candidate : grids) {
        const auto node = candidate.NearestFree(from, to);
        if (!node) continue;
        const glm::vec3 offset = candidate.Position(*node) - from;
        if (glm::dot(offset, offset) >= nearest) continue;
        nearest = glm::dot(offset, offset);
        grid = &candidate;
        start = *node;
    }
    if (!grid) return {};

    const auto target = grid->NodeAt(to);
    const bool reachable = target && grid->IsFree(*target) && grid->AreJoined(*target, start);
    const auto nodes = Find(*grid, start, reachable ? *target : grid->NearestJoined(to, start));

    std::vector<glm::vec3> points(nodes.size());
    std::transform(nodes.begin(), nodes.end(), points.begin(), [&](GridNode node) { return grid->Position(node); });
    // A way begins and ends exactly where asked, on the grid's ground, not in the middle of a node.
    if (points.size() > 1 && grid->NodeAt(from) == start) points.front() = {from.x, points.front().y, from.z};
    if (reachable) points.back() = {to.x, points.back().y, to.z};
    return points;
}

}  // namespace engine
