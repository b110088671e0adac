#pragma once

#include "engine/motion/ClipPlayer.h"
#include "engine/motion/FlyPath.h"
#include "engine/tasks/Wait.h"
#include "game/world/vehicles/BaseVehicle.h"
#include "game/world/vehicles/StationInfo.h"

namespace game {

/// How kinds of airships differ. Speeds of the animation that are 0 leave it as it is.
struct AirShipKind {
    int seats;
    float landDelay;
    float speed, takeOffSpeed, landSpeed;
    float pathFollowRate, heightFollowRate;  ///< how quickly it glides and sinks
};
inline constexpr AirShipKind kAirShipV1{2, 1, 0.6f, 0, 0, 6, 3};
inline constexpr AirShipKind kAirShipV2{6, 2, 0.6f, 1, 0.6f, 6, 3};
inline constexpr AirShipKind kUFO{8, 1, 0.4f, 0, 0.4f, 10, 2};

/// Glides along its station's path, lands, lets its guests out one by one, waits for the last of them and takes off.
class AirShipVehicle final : public BaseVehicle {
public:
    AirShipVehicle(engine::SceneObject& object, const AirShipKind& kind);
    ~AirShipVehicle() override { ReturnRiders(); }
    void SetData(engine::FlyPath* path, std::shared_ptr<StationInfo> info);

    /// Downwards it lands, otherwise it takes off; only the heights count.
    engine::Task<> MoveTo(glm::vec3 from, glm::vec3 to) override;
    void OnStartEnterStation() override;
    void OnEnterStation() override { UnloadCustomers(); }
    void OnExitStation() override { ReturnRiders(); }

private:
    engine::Task<> Play(const char* state, float delay, float speed);
    engine::Task<> FollowPath(bool backwards);
    engine::Task<> Climb(float height);
    engine::Task<> UnloadCustomers();
    void BoardRider(engine::SceneObject& copy);
    void ReturnRiders();
    void TurnToStation() const;

    const AirShipKind kind;
    engine::Ref<engine::Animator> animator;
    engine::Ref<engine::SceneObject> vehiclePoint;  ///< where guests get off and on
    engine::Ref<engine::FlyPath> path;
    std::shared_ptr<StationInfo> stationInfo;
    int expectedRiders = 0;  ///< on this trip; seats granted meanwhile count from the next one on
    int returnedRiders = 0;
};

}  // namespace game
