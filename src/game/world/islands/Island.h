#pragma once

#include "engine/motion/FlyPath.h"
#include "engine/tasks/Task.h"
#include "game/shop/floor/TransPort.h"

namespace game {

/// Machines in the sea. Its scale is the size of the landing, round the fall area's centre.
class Island : public engine::Component, public BaseTransport {
public:
    static void Describe(engine::TypeBuilder<Island>& type);

    glm::vec3 TransportPointPos() const override;
    const std::vector<int>& TransPortKitchenwareIDs() const override { return kitchenwareIds; }
    void Transition(engine::SceneObject& role, bool toIsland, Departed departed, Done done) override;

private:
    engine::Task<> IslandTransitionTask(engine::Ref<engine::SceneObject> role, bool toIsland, Departed departed,
                                        Done done);
    glm::vec3 Target(bool toIsland) const;

    engine::Ref<engine::SceneObject> enterIsLandPath, exitIsLandPath;  ///< both lead to the island
    engine::Ref<engine::SceneObject> transPortPoint, fallArea;
    std::vector<int> kitchenwareIds;
};

}  // namespace game
