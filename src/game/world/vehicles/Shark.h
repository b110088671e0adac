#pragma once

#include "core/messages/MessageListeners.h"
#include "game/world/vehicles/VehicleGoStraight.h"

namespace game {

/// Its riders stay on its back and are served there, with one order for all of them. Then it leaves.
class Shark final : public VehicleGoStraight, public IOrderOwner {
public:
    explicit Shark(engine::SceneObject& object);

    void OnStartEnterStation() override;
    void OnEnterStation() override;

    void ReveiveOrderCompleted() override { VehicleState = VehicleState::StayStation; }
    glm::vec3 GetOrderRequestServicePos(const glm::vec3&) override { return requestPos; }
    glm::vec3 GetOrderReceiveServicePos(const glm::vec3&) override { return receivePos; }
    glm::vec3 GetLookAtPos() override { return receivePos; }
    glm::vec3 GetOrderEarnsPos(const glm::vec3&) override { return earnsPos; }
    glm::vec3 GetOrderEarnsGoldTipPos() override { return goldTipEarnsPos; }

private:
    void OnOrderProcessCompleted(int process, int);

    core::MessageListeners listeners;
    int orderProcessId = 0;  ///< the process itself is gone before the message comes
    glm::vec3 requestPos{0}, receivePos{0}, earnsPos{0}, goldTipEarnsPos{0};
};

}  // namespace game
