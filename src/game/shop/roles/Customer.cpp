/*
 * Takes one guest through its visit. Init ties it to an order process, Cross and MoveContinue
 * bring it to its seat, Pay books the price, and MoveToEnd walks it out and hands it to
 * CustomerControl, whose pool calls Disable. The held seat decides where the guest sits, is served
 * and pays, so each use first checks that there is one.
 */
#include "game/shop/roles/Customer.h"

#include <cmath>

#include "core/log/CLog.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/LogColors.h"
#include "game/shop/floor/TransPortControl.h"
#include "game/shop/machines/Kitchenware.h"
#include "game/shop/orders/OrderProcessControl.h"
#include "game/shop/roles/CustomerControl.h"
#include "game/shop/roles/RoleControl.h"

namespace game {
void Customer::Init(engine::SceneObject& look, const glm::vec3& position, std::optional<glm::vec3> lookAt)
{
    // Has to come before ShopRole::Init, which picks the duties by this value.
    RoleType = game::RoleType::Customer;
    ShopRole::Init(look, position, lookAt);
    isUsingVehicle = isServedByHelper = false;
    OrderProcess& process = OrderProcessControl::I().ProduceOrderProcess();
    process.Bind({look}, *this, true);
    orderProcess = process;
}

void Customer::Disable()
{
    // Dispose clears orderProcess, so this reference is kept to drop the process at the end.
    const engine::Ref<OrderProcess> own = orderProcess;
    Dispose();
    RoleControl::I().PutCustomer(model.Get());
    model = nullptr;
    ChangeRoleState(RoleState::Idle);
    IsBeService = false;
    // MoveToEnd has already freed the seat of a guest that walked out; this covers one that is
    // cleared while it still sits.
    FreeSeat();
    if (own) OrderProcessControl::I().Drop(*own);
}

void Customer::SetVehiclePoint(const glm::vec3& point, VehicleCallback arrived)
{
    vehiclePoint = point;
    vehicleCallback = std::move(arrived);
    isUsingVehicle = true;
}

engine::Task<> Customer::MoveContinue()
{
    PlayAnimation(AnimationType::Idle);
    // A reference of its own: the glide keeps to one seat, even if counterChair changes between
    // frames.
    const engine::Ref<TableChair> seat = counterChair;
    if (!seat) co_return;
    Face(engine::FromEuler({0, seat->Yaw(), 0}));
    // At 30 frames a second the exponent is 2, so a frame covers 1 - 0.9025 = 9.75 % of the rest.
    while (seat) {
        const glm::vec3 rest = seat->position - Place().Position();
        // Squared distance: the glide stops about 0.22 units away, and the line after the loop
        // closes the gap.
        if (glm::dot(rest, rest) < 0.05f) break;
        // 5 % of the rest in each 1/60 s, however long the frame is.
        Place().SetPosition(Place().Position() + rest * (1 - std::pow(0.95f, engine::Clock::Delta() * 60)));
        co_await engine::NextFrame();
    }
    if (!seat) co_return;
    Place().SetPosition(seat->position);
    PlayAnimation(seat->animType);
}

engine::Task<> Customer::Cross(int kitchenwareId, bool toIsland)
{
    const TransPortControl& ports = TransPortControl::I();
    int port = 0;
    if (!ports.IsNeedTransition(kitchenwareId, port)) co_return;
    PlayAnimation(AnimationType::Run);
    co_await MoveTo(ports.GetDoubleSideTransportPos(port, kitchenwareId, toIsland).first);
    PlayAnimation(AnimationType::Idle);
    // Set before the ride is ordered; set afterwards, it could overwrite an early OnRideEnd, and
    // the wait would not end.
    isRiding = true;
    ports.Transition(port, kitchenwareId, *model, toIsland, BaseTransport::Departed::To<&Customer::OnDeparture>(this),
                     BaseTransport::Done::To<&Customer::OnRideEnd>(this));
    co_await engine::Until([this] { return !isRiding; });
    PlayAnimation(AnimationType::Run);
    co_await MoveTo(landing);
}

/// The mount has carried its model only.
void Customer::OnRideEnd()
{
    // Read before the change of parent, which keeps the local place and so alters the world
    // position.
    const glm::vec3 place = model->transform.Position();
    Place().SetPosition({place.x, 0, place.z});
    model->SetParent(&Host(), engine::Keep::LocalPlace);
    ExtensionMethod::Reset(model->transform, RoleControl::I().RoleScale());
    isRiding = false;
}

void Customer::Pay()
{
    if (!counterChair) return;
    const Kitchenware* machine = counterChair->table.GetDependentKitchenware();
    if (!machine) return;
    CustomerControl::I().ReceivePayment(
        machine->KitchenwareID(), machine->GetPriceAddedByTheDecoration(isServedByHelper, Place().Position()),
        counterChair->GetTableCenter() + glm::vec3(0, 2, 0), counterChair->GetGoldTipPos());
}

engine::Task<> Customer::MoveToEnd(glm::vec3 end)
{
    ChangeRoleState(RoleState::Moving);
    PlayAnimation(AnimationType::Run);
    // Freed before the walk, so the next guest needn't wait until this one is outside.
    FreeSeat();
    if (!co_await MoveTo(end)) {
        core::CLog::LogByColor(kRed, "顾客走向终点移动被取消");
        co_return;
    }
    // The copy has to be made before Recycle, which gives the model back to the stock.
    if (isUsingVehicle && model) vehicleCallback(engine::SceneObject::Copy(*model));
    CustomerControl::I().Recycle(*this);
}

void Customer::MoveToVehiclePoint()
{
    core::CLog::LogByColor(kRed, "移动到载具旁");
    MoveToEnd(vehiclePoint);
}

glm::vec3 Customer::GetOrderRequestServicePos(const glm::vec3& from)
{
    return counterChair ? counterChair->FindShorestWaiterPosition(from) : Place().Position();
}

glm::vec3 Customer::GetOrderEarnsPos(const glm::vec3&)
{
    return counterChair ? counterChair->GetTableCenter() : Place().Position();
}

glm::vec3 Customer::GetOrderEarnsGoldTipPos()
{
    return counterChair ? counterChair->GetGoldTipPos() : Place().Position();
}

}  // namespace game
