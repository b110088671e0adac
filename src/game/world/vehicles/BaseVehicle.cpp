/*
 * Keeps what vehicles of every kind share: the count of free seats, and a scene object that is
 * shown, hidden and finally destroyed here.
 */
#include "game/world/vehicles/BaseVehicle.h"

#include <algorithm>

namespace game {

std::span<const engine::EnumEntry> EnumNames(VehicleType)
{
    static constexpr engine::EnumEntry names[] = {
        {"Shark", 0}, {"Whale", 1}, {"AirShipV1", 2}, {"AirShipV2", 3}, {"UFO", 4}};
    return names;
}

BaseVehicle::~BaseVehicle()
{
    StopTasks();
    engine::Destroy(object.Get());
}

void BaseVehicle::SetVehicleState(bool visible)
{
    if (object) object->SetActive(visible);
}

int BaseVehicle::TryUpdateSeatCount(int wanted)
{
    // With 2 seats free and 5 wanted, 2 are granted and SeatCount drops to 0.
    const int granted = std::min(wanted, SeatCount);
    SeatCount -= granted;
    return granted;
}

}  // namespace game
