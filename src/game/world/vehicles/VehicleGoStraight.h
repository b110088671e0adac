#pragma once

#include "game/shop/roles/AnimationPlayable.h"
#include "game/world/vehicles/BaseVehicle.h"
#include "game/world/vehicles/RiderSeats.h"

namespace game {

/// A creature that swims straight to its station, with guests on its back.
class VehicleGoStraight : public BaseVehicle {
public:
    explicit VehicleGoStraight(engine::SceneObject& object);
    engine::Task<> MoveTo(glm::vec3 from, glm::vec3 to) override;

    float SharkMoveTime = 3;

protected:
    RiderSeats seats;

private:
    void TurnTo(const glm::vec3& point) const;
    engine::Ref<AnimationPlayable> animation;
};

}  // namespace game
