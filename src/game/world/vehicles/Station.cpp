/*
 * Runs the round trips of one vehicle. Open fetches it, hides it and hands it a callback that
 * leads to ExistStation. EnterStation shows it and moves it from StartTrans to EndTrans; when the
 * vehicle calls back, ExistStation moves it the other way and starts the next trip itself. The
 * isBusy flag spans the whole round, so only one trip runs at a time.
 */
#include "game/world/vehicles/Station.h"

#include "engine/base/Format.h"
#include "game/world/VehicleControl.h"
#include "game/world/vehicles/AirShipVehicle.h"

namespace game {

void StationInfo::Describe(engine::TypeBuilder<StationInfo>& type)
{
    type.Name("Game.StationInfo").Base<engine::Asset>().Field<&StationInfo::SpecialTable>("SpecialTable");
    type.Field<&StationInfo::VehicleDir>("VehicleDir").Field<&StationInfo::TakeOffDir>("TakeOffDir");
}

void Station::Describe(engine::TypeBuilder<Station>& type)
{
    type.Name("Game.Station").Base<engine::Component>().Field<&Station::StartTrans>("StartTrans");
    type.Field<&Station::EndTrans>("EndTrans").Field<&Station::vehicleType>("vehicleType");
    type.Field<&Station::stationInfo>("stationInfo");
}

engine::Task<> Station::Open()
{
    vehicle = co_await VehicleControl::I().GetVehicle(vehicleType);
    if (!vehicle) co_return;
    vehicle->SetOrderCompletedCallback(engine::Callback<void()>(this, [this] { ExistStation(); }));
    vehicle->SetVehicleState(false);
    if (auto* ship = dynamic_cast<AirShipVehicle*>(vehicle.get()))
        ship->SetData(GetObject().GetComponentBelow<engine::FlyPath>(), stationInfo);
}

engine::Task<> Station::EnterStation()
{
    // A call during a trip does nothing, and so does one before Open has delivered the vehicle.
    if (isBusy || !vehicle || !StartTrans || !EndTrans) co_return;
    isBusy = true;
    ++trips;
    vehicle->SetVehicleState(true);
    vehicle->OnStartEnterStation();
    co_await vehicle->MoveTo(StartTrans->transform.Position(), EndTrans->transform.Position());
    // DisposeVehicle may have run during the move, so the pointer is tested again after the wait.
    if (vehicle) vehicle->OnEnterStation();
}

engine::Task<> Station::ExistStation()
{
    if (!vehicle) co_return;
    vehicle->OnStartExitStation();
    co_await vehicle->MoveTo(EndTrans->transform.Position(), StartTrans->transform.Position());
    if (!vehicle) co_return;
    vehicle->OnExitStation();
    // Has to be cleared before the next call, which would otherwise return at once and end the
    // round trips.
    isBusy = false;
    EnterStation();
}

std::string Station::ToText() const
{
    if (!vehicle) return engine::Format("{0}: none", vehicleType);
    return engine::Format("{0}: {1} trips, {2} riders on {3} seats", vehicleType, trips, vehicle->CustomerCount(),
                          vehicle->MaxSeatCount);
}

}  // namespace game
