#pragma once

#include <vector>

#include "engine/nav/Grid.h"
#include "engine/nav/PathSearch.h"
#include "engine/scene/BoxCollider.h"

namespace engine {

/// The ground on which paths are searched: several grids, whose nodes are closed by the enabled colliders of one layer.
class PathGrids : public Component {
public:
    struct Layout {
        glm::vec3 centre{0};
        int width = 1;  ///< in nodes, along x
        int depth = 1;  ///< in nodes, along z
        float nodeSize = 1;
        static void Describe(TypeBuilder<Layout>& type)
        {
            type.Name("Engine.PathGridLayout")
                .Field<&Layout::centre>("centre")
                .Field<&Layout::width>("width")
                .Field<&Layout::depth>("depth")
                .Field<&Layout::nodeSize>("nodeSize");
        }
    };
    static void Describe(TypeBuilder<PathGrids>& type)
    {
        type.Name("Engine.PathGrids")
            .Base<Component>()
            .Field<&PathGrids::layouts>("grids")
            .Field<&PathGrids::obstacleLayer>("obstacleLayer");
    }

    /// The active one; none if no scene has any.
    static PathGrids* Active();

    /// Changes count from the next scan on.
    std::vector<Layout> layouts;
    std::string obstacleLayer = "Obstacle";

    /// Tests every node of all grids.
    void Scan();
    /// Tests the nodes in a box of the world again, and those that obstacles covered which have moved or gone since.
    void Rescan(const Bounds& box);
    /// Grows whenever a node was closed or opened.
    int Version() const { return version; }

    std::vector<glm::vec3> FindPath(glm::vec3 from, glm::vec3 to) { return search.Find(grids, from, to); }

    void Start() override;
    void OnEnabled() override;

private:
    std::vector<Footprint> FindObstacles() const;

    std::vector<Grid> grids;
    std::vector<Footprint> obstacles;  // as they stood at the last test
    PathSearch search;
    int version = 0;
};

}  // namespace engine
