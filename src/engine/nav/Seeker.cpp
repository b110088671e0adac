/*
 * Puts a path search off to the next frame and runs it on the grids active by then.
 */
#include "engine/nav/Seeker.h"

#include "engine/nav/PathGrids.h"
#include "engine/tasks/Wait.h"

namespace engine {

Task<std::vector<glm::vec3>> Seeker::Search(glm::vec3 from, glm::vec3 to)
{
    co_await NextFrame();
    PathGrids* grids = PathGrids::Active();
    co_return grids ? grids->FindPath(from, to) : std::vector<glm::vec3>();
}

}  // namespace engine
