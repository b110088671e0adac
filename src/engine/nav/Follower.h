#pragma once

#include <limits>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {

/// Walks its object along the paths that the `Seeker` on the same object finds. When the grids change, it searches
/// again on the way.
class Follower : public Component {
public:
    static constexpr glm::vec3 kNowhere{std::numeric_limits<float>::infinity()};
    struct Path {
        glm::vec3 from;
        glm::vec3 to;                   ///< what was asked for; the last point may be another
        std::vector<glm::vec3> points;  ///< empty if there is none
    };
    static void Describe(TypeBuilder<Follower>& type);

    const glm::vec3& Destination() const { return destination; }
    /// `kNowhere`: none. It walks there once a path was searched.
    void SetDestination(const glm::vec3& place) { destination = place; }
    void SetMayMove(bool on) { mayMove = on; }
    bool Stopped() const { return stopped; }
    void SetStopped(bool on) { stopped = on; }
    void SetSpeed(float unitsPerSecond) { speed = unitsPerSecond; }

    void SearchPath();
    /// Forgets the path; it stands until another is found.
    void ResetPath() { path.points.clear(); }
    /// Whether the search for this very destination is over and it stands at the path's end.
    bool Reached() const;

    void Update() override;

protected:
    /// Called once for each search, also when it found nothing. This one starts walking.
    virtual void OnPathComplete(const Path& found);
    /// As much of a turn as this frame brings.
    void TurnTo(const glm::quat& facing);

private:
    Task<> Search(Path wanted);
    bool Walking() const { return mayMove && !stopped && destination != kNowhere; }
    void Walk(float distance);

    glm::vec3 destination = kNowhere;
    bool mayMove = true;
    bool stopped = false;
    float speed = 1;
    float turning = 10;       // how fast it turns into its way: a share per second
    float endDistance = 0;    // from the path's end, at which it has arrived
    float repathSeconds = 0;  // 0: searches again only when the grids change

    Path path{};
    std::size_t next = 0;  // the point it walks to
    float sinceSearch = 0;
    int searchedVersion = 0;
};

}  // namespace engine
