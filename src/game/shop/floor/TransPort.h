#pragma once

#include <vector>

#include "engine/base/Callback.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// Somewhere that one can't walk to, and how roles get there and back.
class BaseTransport {
public:
    using Departed = engine::Callback<void(const glm::vec3& target)>;  ///< where it walks after the ride
    using Done = engine::Callback<void()>;

    virtual ~BaseTransport() = default;
    virtual glm::vec3 TransportPointPos() const = 0;  ///< where one waits for the way back
    virtual const std::vector<int>& TransPortKitchenwareIDs() const = 0;
    virtual void Transition(engine::SceneObject& role, bool toIsland, Departed departed, Done done) = 0;

    glm::vec3 TransportStartPointPos{0};  ///< on the shop's side
};

/// The place in the shop from which roles leave for one or several of them.
class TransPort : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<TransPort>& type);
    void Start() override;

    bool IsShouldTransPort(int kitchenwareId) const { return Find(kitchenwareId) != nullptr; }
    /// Where the way over the water begins and ends.
    std::pair<glm::vec3, glm::vec3> GetDoubleSideTransportPos(int kitchenwareId, bool toIsland) const;
    void Transition(int kitchenwareId, engine::SceneObject& role, bool toIsland, BaseTransport::Departed departed,
                    BaseTransport::Done done) const;

    int TransPortID = 0;

private:
    BaseTransport* Find(int kitchenwareId) const;
    BaseTransport* FindOrWarn(int kitchenwareId) const;

    engine::Ref<engine::SceneObject> transPortStartPoint;
    std::vector<engine::Ref<engine::SceneObject>> outPutTransport;  ///< the first that has a machine counts
};

}  // namespace game
