/*
 * Moves an object over the ground from point to point and turns it the way it goes. `Update`
 * drives this each frame: it asks for a new search when the grids' version or the timer calls for
 * one, then walks on. The search is a coroutine whose result comes later through `OnPathComplete`;
 * until then the old path is still followed.
 */
#include "engine/nav/Follower.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/nav/PathGrids.h"
#include "engine/nav/Seeker.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

constexpr float kTouching = 1e-3f;

float GroundDistance(glm::vec3 a, glm::vec3 b) { return std::hypot(a.x - b.x, a.z - b.z); }

}  // namespace

void Follower::Describe(TypeBuilder<Follower>& type)
{
    type.Name("Engine.Follower")
        .Base<Component>()
        .Field<&Follower::mayMove>("mayMove")
        .Field<&Follower::speed>("speed")
        .Field<&Follower::turning>("turning")
        .Field<&Follower::endDistance>("endDistance")
        .Field<&Follower::repathSeconds>("repathSeconds");
}

void Follower::SearchPath()
{
    if (destination == kNowhere) return;
    // Reset when the search is asked for, not when it ends: otherwise a due timer would start
    // another one in each frame of the wait.
    sinceSearch = 0;
    if (const PathGrids* grids = PathGrids::Active()) searchedVersion = grids->Version();
    Search({GetTransform().Position(), destination, {}});
}

Task<> Follower::Search(Path wanted)
{
    if (Seeker* seeker = GetObject().GetComponent<Seeker>())
        wanted.points = co_await seeker->Search(wanted.from, wanted.to);
    OnPathComplete(wanted);
}

void Follower::OnPathComplete(const Path& found)
{
    if (found.to != destination) return;  // it wants to go elsewhere by now
    path = found;
    // The first point is where the search began, unless that was in an obstacle. It may have walked on since.
    next = path.points.size() > 1 && GroundDistance(path.points[0], path.from) < kTouching ? 1 : 0;
}

bool Follower::Reached() const
{
    // `SetDestination` leaves the old path in place, so the end of that path must not count as
    // arrival.
    if (path.points.empty() || path.to != destination || next + 1 < path.points.size()) return false;
    return GroundDistance(GetTransform().Position(), path.points.back()) <= std::max(endDistance, kTouching);
}

void Follower::Update()
{
    if (!Walking()) return;
    sinceSearch += Clock::Delta();
    const PathGrids* grids = PathGrids::Active();
    const bool changed = grids && grids->Version() != searchedVersion;
    if (changed || (repathSeconds > 0 && sinceSearch >= repathSeconds)) SearchPath();
    if (!path.points.empty() && !Reached()) Walk(speed * Clock::Delta());
}

void Follower::Walk(float distance)
{
    Transform& place = GetTransform();
    glm::vec3 position = place.Position();
    glm::vec3 direction{0};
    // One frame may pass several points: with 3 to go and ways of 1 and 5 ahead, it spends 1,
    // moves `next` on and spends the other 2 on the second way.
    while (distance > 0) {
        const glm::vec3 way = path.points[next] - position;
        const float length = glm::length(way);
        if (length > 0) direction = way;
        const float step = std::min(distance, length);
        if (step > 0) position += way * (step / length);
        distance -= step;
        if (step < length) break;
        // `next` stays on the last point, so it remains a valid index.
        if (next + 1 == path.points.size()) break;
        ++next;
    }
    place.SetPosition(position);
    direction.y = 0;
    if (glm::length(direction) >= kTouching) TurnTo(LookRotation(direction));
}

void Follower::TurnTo(const glm::quat& facing)
{
    // Doesn't depend on the frame rate: at `turning` 10, one frame of 0.1 s leaves 37% of the
    // turn, and so do two of 0.05 s, at 61% each.
    const float share = 1 - std::exp(-turning * Clock::Delta());
    GetTransform().SetRotation(glm::slerp(GetTransform().Rotation(), facing, share));
}

}  // namespace engine
