#include "engine/nav/PathGrids.h"

#include <algorithm>

#include "engine/nav/Obstacle.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

Ref<PathGrids> active;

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

void PathGrids::Rescan(glm::vec3 min, glm::vec3 max)
{
    const auto before = std::exchange(obstacles, FindObstacles());
    std::vector<GroundArea> areas{{{min.x, min.z}, {max.x, max.z}}};
    for (const Footprint& old : before)
        if (std::find(obstacles.begin(), obstacles.end(), old) == obstacles.end()) areas.push_back(old.Area());

    bool changed = false;
    for (Grid& grid : grids) changed |= grid.Update(areas, obstacles);
    if (changed) ++version;
}

std::vector<Footprint> PathGrids::FindObstacles() const
{
    const int layer = Layers::Index(obstacleLayer);
    std::vector<Footprint> found;
    for (const Obstacle* obstacle : World::Get().FindComponents<Obstacle>()) {
        const auto& component = dynamic_cast<const Component&>(*obstacle);
        if (component.Enabled() && component.GetObject().Layer() == layer) found.push_back(obstacle->Covers());
    }
    return found;
}

}  // namespace engine
