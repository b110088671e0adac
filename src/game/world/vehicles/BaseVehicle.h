#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"
#include "game/shop/orders/PartyOrders.h"

namespace game {

enum class VehicleType { Shark, Whale, AirShipV1, AirShipV2, UFO };
std::span<const engine::EnumEntry> EnumNames(VehicleType);

enum class VehicleState { MoveToStation, EnterStation, StayStation, ExitStation };

/// What brings guests to a station and takes them home again. A seat that was once granted stays granted: on later
/// trips it is taken, too. The object in the scene belongs to it.
class BaseVehicle : public engine::TaskOwner, public Party {
public:
    explicit BaseVehicle(engine::SceneObject& object) : object(object) {}
    ~BaseVehicle() override;

    // A trip, as the station drives it.
    virtual void OnStartEnterStation() { VehicleState = VehicleState::MoveToStation; }
    virtual engine::Task<> MoveTo(glm::vec3 from, glm::vec3 to) = 0;
    virtual void OnEnterStation() { VehicleState = VehicleState::EnterStation; }
    virtual void OnStartExitStation() { VehicleState = VehicleState::ExitStation; }
    virtual void OnExitStation() {}

    /// Called when everybody is on board again.
    void SetOrderCompletedCallback(engine::Callback<void()> completed) { exitStationCallback = std::move(completed); }
    void SetVehicleState(bool visible);

    /// How many of so many guests get a seat.
    int TryUpdateSeatCount(int wanted);
    int CustomerCount() const { return MaxSeatCount - SeatCount; }

    int MaxSeatCount = 0;
    int SeatCount = 0;  ///< still free
    game::VehicleState VehicleState = VehicleState::MoveToStation;

protected:
    void SetSeats(int count) { MaxSeatCount = SeatCount = count; }

    engine::Ref<engine::SceneObject> object;
    engine::Callback<void()> exitStationCallback;
};

}  // namespace game
