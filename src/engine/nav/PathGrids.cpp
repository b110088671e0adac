/*
 * Builds the grids from their layouts and keeps them in step with the colliders of the obstacle
 * layer. `Scan` starts afresh, while `Rescan` compares the obstacles with those of the last test
 * and updates only the areas concerned. Both raise `version` for others to compare, `Rescan` only
 * if a node changed.
 */
#include "engine/nav/PathGrids.h"

#include <algorithm>

#include "engine/scene/Layers.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

Ref<PathGrids> active;

glm::vec2 OnGround(glm::vec3 point) { return {point.x, point.z}; }

}  // namespace

PathGrids* PathGrids::Active() { return active.Get(); }

void PathGrids::OnEnabled() { active = this; }

void PathGrids::Start()
{
    if (grids.empty()) Scan();
}

void PathGrids::Scan()
{
    obstacles = FindObstacles();
    grids.clear();
    for (const Layout& layout : layouts)
        grids.emplace_back(layout.centre, layout.width, layout.depth, layout.nodeSize).Scan(obstacles);
    ++version;
}

void PathGrids::Rescan(const Bounds& box)
{
    const auto before = std::exchange(obstacles, FindObstacles());
    std::vector<GroundArea> areas{{OnGround(box.min), OnGround(box.max)}};
    // A moved obstacle no longer equals its old footprint, so its former place is tested again and
    // can open. Its new place must lie in `box`.
    for (const Footprint& old : before)
        if (std::find(obstacles.begin(), obstacles.end(), old) == obstacles.end()) areas.push_back(old.Area());

    bool changed = false;
    // `|=` doesn't short-circuit, so each grid is updated even after one has changed.
    for (Grid& grid : grids) changed |= grid.Update(areas, obstacles);
    if (changed) ++version;
}

std::vector<Footprint> PathGrids::FindObstacles() const
{
    const int layer = Layers::Index(obstacleLayer);
    std::vector<Footprint> found;
    for (const BoxCollider* box : World::Get().FindComponents<BoxCollider>()) {
        if (!box->Enabled() || box->GetObject().Layer() != layer) continue;
        const auto edges = box->HalfEdges();
        found.push_back({OnGround(box->WorldCentre()), {OnGround(edges[0]), OnGround(edges[1]), OnGround(edges[2])}});
    }
    return found;
}

}  // namespace engine
