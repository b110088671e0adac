/*
 * Keeps the stations of the open scene and makes vehicles for them. Each loaded scene replaces the
 * station list; a clock then offers one guest every 15 seconds to the stations in their order, and
 * CarryCustomer seats guests and has the stations bring their vehicles in. Questions about orders
 * come through the PartyOrders port and are answered from the same list, by the state of each
 * vehicle. Loaded templates are held until Clear.
 */
#include "game/world/VehicleControl.h"

#include "core/Ports.h"
#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "game/base/GameNames.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/world/vehicles/AirShipVehicle.h"
#include "game/world/vehicles/Shark.h"
#include "game/world/vehicles/Whale.h"

namespace game {
namespace {

const char* TemplateOf(VehicleType type)
{
    switch (type) {
        case VehicleType::Whale:
            return "Prefabs/Activity01/Whale";
        case VehicleType::AirShipV1:
            return "Prefabs/Activity02/AirShipV1";
        case VehicleType::AirShipV2:
            return "Prefabs/Activity02/AirShipv2";
        case VehicleType::UFO:
            return "Prefabs/Activity02/UFO";
        default:
            return "Prefabs/Activity01/Shark";
    }
}

std::unique_ptr<BaseVehicle> CreateVehicle(VehicleType type, engine::SceneObject& object)
{
    switch (type) {
        case VehicleType::Shark:
            return std::make_unique<Shark>(object);
        case VehicleType::Whale:
            return std::make_unique<Whale>(object);
        case VehicleType::AirShipV1:
            return std::make_unique<AirShipVehicle>(object, kAirShipV1);
        case VehicleType::AirShipV2:
            return std::make_unique<AirShipVehicle>(object, kAirShipV2);
        case VehicleType::UFO:
            return std::make_unique<AirShipVehicle>(object, kUFO);
    }
    // Reached by a type without a case above: no vehicle would own the object, so it is removed
    // again.
    object.Destroy();
    return nullptr;
}

bool IsOpen(int machineId)
{
    const Kitchenware* machine = KitchenwareControl::I().GetKitchenwareByKitchenwareID(machineId);
    return machine && machine->Level() > 0;
}

}  // namespace

void VehicleControl::OnInit()
{
    core::Port<PartyOrders>::Install(this);
    listeners.Add<&VehicleControl::OnSceneLoaded>(this, GlobalEventType::SceneLoaded);
}

void VehicleControl::OnDispose()
{
    // Out of the port first, so that nobody is sent to a party while the stations are being
    // cleared.
    core::Port<PartyOrders>::Install(nullptr);
    Clear();
    ControlBase::OnDispose();
}

void VehicleControl::Clear()
{
    // The member is already empty while the vehicles are disposed of; stations that are gone are
    // skipped.
    for (const auto& station : std::exchange(stations, {}))
        if (station) station->DisposeVehicle();
    // Only after the vehicles, which were made from these templates.
    for (const auto& load : std::exchange(templates, {})) load->Release();
}

// --- vehicles --------------------------------------------------------------------------------------------------

engine::Task<std::unique_ptr<BaseVehicle>> VehicleControl::GetVehicle(VehicleType type)
{
    // Put in the list before the wait, so that a Clear in the meantime releases this load as well.
    const auto load = templates.emplace_back(resources::UILoads::Get().LoadPrefab(TemplateOf(type)));
    co_await engine::Done(load);
    engine::SceneObject* object = load->Instantiate();
    co_return object ? CreateVehicle(type, *object) : nullptr;
}

void VehicleControl::OnSceneLoaded()
{
    const engine::SceneObject* root = engine::World::Get().FindWithTag(GameTags::Vehicle);
    std::vector<IStation*> found;
    // A scene without the tagged root passes on an empty list, which still drops the stations of
    // the scene before.
    for (Station* station : root ? root->GetComponentsBelow<Station>() : std::vector<Station*>())
        found.push_back(station);
    LoadVehicleStations(std::move(found));
}

void VehicleControl::LoadVehicleStations(std::vector<IStation*> found)
{
    stations.assign(found.begin(), found.end());
    sinceCarried = 0;
}

// --- guests ----------------------------------------------------------------------------------------------------

void VehicleControl::Updata(float elapsed, float)
{
    constexpr float kSeconds = 15;
    sinceCarried += elapsed;
    if (sinceCarried < kSeconds) return;
    // Subtracts instead of starting from zero, so the excess counts towards the next guest: at
    // 15.2 the clock goes on from 0.2.
    sinceCarried -= kSeconds;
    CarryCustomer(1);
}

int VehicleControl::CarryCustomer(int count)
{
    for (const auto& station : stations) {
        if (count <= 0) break;
        BaseVehicle* vehicle = station ? station->Vehicle() : nullptr;
        if (!vehicle) continue;
        // With 5 guests and a first vehicle that takes 3, the next one is asked for 2. The station
        // is called even if its vehicle took nobody.
        const int seats = vehicle->TryUpdateSeatCount(count);
        core::CLog::Log(engine::Format("载具载客：{0}", seats));
        station->EnterStation();
        count -= seats;
    }
    return count;
}

// --- orders ----------------------------------------------------------------------------------------------------

std::vector<BaseVehicle*> VehicleControl::GetEnterStationVehicles() const
{
    std::vector<BaseVehicle*> waiting;
    for (const auto& station : stations) {
        BaseVehicle* vehicle = station ? station->Vehicle() : nullptr;
        if (vehicle && vehicle->VehicleState == VehicleState::EnterStation && !vehicle->IsBeService)
            waiting.push_back(vehicle);
    }
    return waiting;
}

Party* VehicleControl::WhoWantsToOrder()
{
    const auto waiting = GetEnterStationVehicles();
    // The order of the stations decides, not how long a vehicle has waited.
    return waiting.empty() ? nullptr : waiting.front();
}

Party* VehicleControl::WhoWaitsForFood()
{
    for (const auto& station : stations) {
        BaseVehicle* vehicle = station ? station->Vehicle() : nullptr;
        if (!vehicle || vehicle->VehicleState != VehicleState::StayStation || vehicle->IsBeService) continue;
        const Order* order = vehicle->OrderProcess ? vehicle->OrderProcess->Order() : nullptr;
        // An order for a machine that is unknown or at level 0 is passed over, so it can't hold up
        // the vehicles after it.
        if (order && IsOpen(order->KitchenwareID)) return vehicle;
    }
    return nullptr;
}

}  // namespace game
