/*
 * Gives each trip of the creature a single order process that covers all its riders. On the way in
 * it makes the process, binds it to the seats and fills them; on arrival it looks up the points
 * used for serving. The message that this process is completed triggers the exit callback.
 */
#include "game/world/vehicles/Shark.h"

#include "game/base/GameNames.h"
#include "game/shop/orders/OrderProcessControl.h"

namespace game {

Shark::Shark(engine::SceneObject& creature) : VehicleGoStraight(creature)
{
    listeners.Add<&Shark::OnOrderProcessCompleted>(this, GlobalEventType::OrderProcessCompleted);
}

void Shark::OnStartEnterStation()
{
    VehicleGoStraight::OnStartEnterStation();
    game::OrderProcess& process = OrderProcessControl::I().ProduceOrderProcess();
    orderProcessId = process.OrderProcessID;
    OrderProcess = process;
    IsBeService = false;

    std::vector<engine::Ref<engine::SceneObject>> places;
    for (int seat = 0; seat < seats.Count(); ++seat) places.emplace_back(seats.Place(seat));
    process.Bind(std::move(places), *this, true);
    process.orderType = OrderType::ServiceOrder;
    process.FixedFoodOrderNum = CustomerCount();
    // Riders of the last trip sit here until now. Without clearing, Fill would find their seats
    // taken and skip them.
    seats.Clear();
    seats.Fill(CustomerCount());
}

void Shark::OnEnterStation()
{
    VehicleGoStraight::OnEnterStation();
    const auto place = [this](const char* name) {
        const engine::SceneObject* point = object ? object->Find(name) : nullptr;
        return point ? point->transform.Position() : glm::vec3(0);
    };
    requestPos = place("RequestPos");
    receivePos = place("ReceivePos");
    earnsPos = place("EarnsPos");
    goldTipEarnsPos = place("GoldTipEarnsPos");
}

void Shark::OnOrderProcessCompleted(int process, int)
{
    // The message also comes for other processes, so only the number remembered on the way in
    // counts.
    if (process == orderProcessId) exitStationCallback();
}

}  // namespace game
