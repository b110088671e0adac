#pragma once

#include "engine/motion/FlyPath.h"
#include "engine/tasks/Task.h"
#include "game/shop/floor/TransPort.h"

namespace game {

/// A sea creature that carries one role over the water, and is gone afterwards.
class Mount : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<Mount>& type);

    void SetMountData(engine::Ref<engine::SceneObject> rider, const glm::vec3& target, BaseTransport::Departed departed,
                      BaseTransport::Done done);
    /// The path leads to the island; away from it, it is ridden backwards.
    void MoveTo(bool toIsland, engine::FlyPath* path) { Ride(toIsland, path); }

private:
    engine::Task<> Ride(bool toIsland, engine::Ref<engine::FlyPath> path);
    engine::Task<> FollowPath(engine::Ref<engine::FlyPath> path, bool backwards);
    void Dive();

    engine::Ref<engine::SceneObject> mountPoint, body;
    engine::Ref<engine::SceneObject> rider;
    glm::vec3 target{0};
    BaseTransport::Departed departed;
    BaseTransport::Done done;
    float height = -1.2f;
};

}  // namespace game
