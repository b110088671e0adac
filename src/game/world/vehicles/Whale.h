#pragma once

#include "game/world/vehicles/VehicleGoStraight.h"

namespace game {

/// Its riders go ashore one by one, visit the shop like everybody else, and come back. With the last of them it leaves.
class Whale final : public VehicleGoStraight {
public:
    explicit Whale(engine::SceneObject& object);

    void OnStartEnterStation() override;
    void OnEnterStation() override { UnloadRiders(); }
    void OnExitStation() override { seats.Clear(); }

private:
    engine::Task<> UnloadRiders();
    void ReboardRider(engine::SceneObject& copy);

    engine::Ref<engine::SceneObject> vehiclePoint;  ///< where they get off and on
    int ridersToSend = 0;
    int ridersOut = 0;
};

}  // namespace game
