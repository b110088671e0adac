/*
 * Flies an airship to and from its station, and sends its guests out and takes them back. MoveTo
 * tells the two flights apart by height: a landing follows the path and then sinks to 0, a
 * take-off climbs to the path's height and then follows the path backwards. SetData supplies the
 * path, without which MoveTo does nothing. UnloadCustomers and BoardRider share the counters that
 * OnStartEnterStation sets, so that has to run before them.
 */
#include "game/world/vehicles/AirShipVehicle.h"

#include <algorithm>
#include <cmath>

#include "game/shop/roles/CustomerControl.h"
#include "game/shop/roles/RoleControl.h"

namespace game {
namespace {

// The share of the remaining way to cover in this frame. The cap at 1 keeps a long frame from
// overshooting: a rate of 3 gives 0.3 after 0.1 seconds, and 1 after 0.5.
float ShareOf(float rate) { return std::min(rate * engine::Clock::Delta(), 1.0f); }

}  // namespace

AirShipVehicle::AirShipVehicle(engine::SceneObject& ship, const AirShipKind& kind)
    : BaseVehicle(ship),
      kind(kind),
      animator(ship.GetComponentBelow<engine::Animator>()),
      vehiclePoint(ship.Find("VehiclePoint"))
{
    if (!vehiclePoint && ship.ChildCount() > 0) vehiclePoint = ship.Child(0).Find("VehiclePoint");
    if (animator) animator->SetSpeed(kind.speed);
    SetSeats(kind.seats);
}

void AirShipVehicle::SetData(engine::FlyPath* flight, std::shared_ptr<StationInfo> info)
{
    path = flight;
    stationInfo = std::move(info);
    if (path) path->Measure();
    TurnToStation();
}

void AirShipVehicle::TurnToStation() const
{
    const VehicleDir direction = stationInfo ? stationInfo->VehicleDir : VehicleDir::Up;
    object->transform.SetRotation(ExtensionMethod::VehicleDir2Quaternion(direction));
}

void AirShipVehicle::OnStartEnterStation()
{
    returnedRiders = 0;
    // Fixed once for each stop, so that sending out and taking back are measured against the same
    // number.
    expectedRiders = CustomerCount();
}

// --- the flight ------------------------------------------------------------------------------------------------

engine::Task<> AirShipVehicle::Play(const char* state, float delay, float speed)
{
    if (speed > 0 && animator) animator->SetSpeed(speed);
    co_await engine::Seconds(delay);
    if (animator) animator->Play(state);
}

engine::Task<> AirShipVehicle::MoveTo(glm::vec3 from, glm::vec3 to)
{
    if (!path || path->Vertices().size() < 2) co_return;
    if (from.y > to.y) {
        // Not awaited: the animation waits out its delay while the ship is already on the path.
        Play("land", kind.landDelay, kind.landSpeed);
        co_await FollowPath(false);
        co_await Climb(0);
    } else {
        Play("TakeOff", 0, kind.takeOffSpeed);
        co_await Climb(path->GetTransform().Position().y);
        co_await FollowPath(true);
    }
}

/// From vertex to vertex: the next one counts as soon as it is near.
engine::Task<> AirShipVehicle::FollowPath(bool backwards)
{
    // A vertex therefore counts as reached from about 0.45 away.
    constexpr float kNear = 0.2f;  // squared
    const auto vertex = [&](int step) {
        const auto& vertices = path->Vertices();
        return vertices[backwards ? vertices.size() - 1 - step : step].position;
    };
    glm::vec3 place = vertex(0);
    for (int step = 0, last = static_cast<int>(path->Vertices().size()) - 1; path && object;) {
        object->transform.LookAlong(vertex(step + 1) - vertex(step));
        place += (vertex(step) - place) * ShareOf(kind.pathFollowRate);
        const glm::vec3 rest = vertex(step) - place;
        if (glm::dot(rest, rest) < kNear && ++step == last) place = vertex(last);
        object->transform.SetPosition(place);
        if (step == last) co_return TurnToStation();
        co_await engine::NextFrame();
    }
}

engine::Task<> AirShipVehicle::Climb(float height)
{
    constexpr float kNear = 0.1f;
    while (object) {
        glm::vec3 place = object->transform.Position();
        place.y += (height - place.y) * ShareOf(kind.heightFollowRate);
        // Each step covers only a share of what is left and might never quite arrive, so the last
        // 0.1 is taken at once. The exact comparison below relies on that.
        if (std::abs(height - place.y) < kNear) place.y = height;
        object->transform.SetPosition(place);
        if (place.y == height) co_return;
        co_await engine::NextFrame();
    }
}

// --- guests ----------------------------------------------------------------------------------------------------

/// One every half second, as long as there are chairs for them.
engine::Task<> AirShipVehicle::UnloadCustomers()
{
    const auto tables = stationInfo ? stationInfo->SpecialTable : std::vector<int>();
    const auto board = Customer::VehicleCallback::To<&AirShipVehicle::BoardRider>(this);
    for (int sent = 0; sent < expectedRiders && vehiclePoint;) {
        co_await engine::Seconds(0.5);
        RoleControl::Model model = co_await RoleControl::I().GetRandomCustomer();
        const glm::vec3 place = vehiclePoint->transform.Position();
        // A guest who couldn't be produced isn't counted, and the loop tries another random one
        // after the next half second.
        if (!CustomerControl::I().ProduceCustomer(model.Get(), place, board, tables)) continue;
        model.Keep();
        ++sent;
    }
}

void AirShipVehicle::BoardRider(engine::SceneObject& copy)
{
    copy.SetParent(vehiclePoint.Get());
    // The copies stay under the ship, switched off, until ReturnRiders destroys them.
    copy.SetActive(false);
    // With three guests expected, the first two returns only count and the third calls back.
    if (++returnedRiders == expectedRiders) exitStationCallback();
}

/// The guests' own models are in the pool already.
void AirShipVehicle::ReturnRiders()
{
    while (vehiclePoint && vehiclePoint->ChildCount() > 0) vehiclePoint->Child(0).Destroy();
}

}  // namespace game
