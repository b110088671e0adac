/*
 * Sends the seated riders ashore one at a time and takes them back as copies. Two counters, riders
 * still to send and riders out, tell when the last one has returned.
 */
#include "game/world/vehicles/Whale.h"

#include "game/shop/roles/CustomerControl.h"

namespace game {
namespace {

constexpr int kTables[] = {1};

}  // namespace

Whale::Whale(engine::SceneObject& creature) : VehicleGoStraight(creature), vehiclePoint(creature.Find("VehiclePoint"))
{
}

void Whale::OnStartEnterStation()
{
    ridersOut = 0;
    ridersToSend = CustomerCount();
    seats.Fill(ridersToSend);
}

/// One every half second, as long as there are chairs for them.
engine::Task<> Whale::UnloadRiders()
{
    for (int seat = 0; ridersToSend > 0 && vehiclePoint;) {
        co_await engine::Seconds(0.5);
        engine::SceneObject* rider = seats.Rider(seat);
        const auto reboard = Customer::VehicleCallback::To<&Whale::ReboardRider>(this);
        const glm::vec3 shore = vehiclePoint->transform.Position();
        // When the model has not come yet or no customer could be made, the seat stays the same
        // and is tried again half a second later.
        if (!rider || !CustomerControl::I().ProduceCustomer(rider, shore, reboard, kTables)) continue;
        seats.GetOff(seat++);
        --ridersToSend;
        ++ridersOut;
    }
}

void Whale::ReboardRider(engine::SceneObject& copy)
{
    seats.GetOn(copy);
    // Nobody being out is not enough: if the first rider returns while two still wait on board,
    // the whale has to stay.
    if (--ridersOut == 0 && ridersToSend == 0) exitStationCallback();
}

}  // namespace game
