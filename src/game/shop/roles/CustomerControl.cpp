/*
 * Brings guests in, keeps the list of those present and sends them off. Requests only raise
 * waitingToSpawn; Updata turns them into guests one at a time, while a guest with a vehicle skips
 * that queue. Guests in the list are on loan from the pool, and Recycle or Clear gives them back.
 * A completed order process makes its guest leave, and payments are summed by machine.
 */
#include "game/shop/roles/CustomerControl.h"

#include "core/log/CLog.h"
#include "engine/base/Random.h"
#include "game/base/Contains.h"
#include "game/base/GameNames.h"
#include "game/base/GameSound.h"
#include "game/player/LevelControl.h"
#include "game/shop/coins/GoldTipControl.h"
#include "game/shop/floor/ProcessControl.h"
#include "game/shop/map/ElementManager.h"
#include "game/shop/roles/RoleControl.h"
#include "game/shop/tips/UITipsControl.h"

namespace game {
namespace {

constexpr int kRoom = 40;

}  // namespace

// Each guest that is returned passes through Disable, so no caller has to tear it down first.
CustomerControl::CustomerControl() : customerPool({.giveBack = [](Customer& customer) { customer.Disable(); }}, kRoom)
{
}

void CustomerControl::OnInit()
{
    listeners.Add<&CustomerControl::OnOrderProcessCompleted>(this, GlobalEventType::OrderProcessCompleted);
    listeners.Add<&CustomerControl::OnExitShop>(this, ExitShop);
}

void CustomerControl::OnDispose()
{
    Clear();
    ControlBase::OnDispose();
}

void CustomerControl::Clear()
{
    // The list is emptied before the guests go back, so a Recycle set off meanwhile finds nothing
    // to return twice.
    for (Customer* customer : std::exchange(customers, {})) customerPool.Return(customer);
    CustomerCount = 0;
    waitingToSpawn = 0;
}

// --- coming ----------------------------------------------------------------------------------------------------

void CustomerControl::ProduceDefaultCustomer()
{
    const LevelConfig* level = LevelControl::I().CurLevelConfig();
    // Without a level the loop doesn't run at all.
    for (int i = 0; level && i < level->InitCustomerNum; ++i) ProduceCustomer();
}

void CustomerControl::ProduceCustomer()
{
    // Gets the count from before the increase: 0 for the first guest of a level, 1 for the second.
    ProcessControl::I().AddTable(CustomerCount);
    ++CustomerCount;
    ++waitingToSpawn;
}

void CustomerControl::Updata(float elapsed, float)
{
    // By index, since a behaviour may add or remove guests. If one is removed, the next moves into
    // its place and has its turn a frame later.
    for (std::size_t i = 0; i < customers.size(); ++i) customers[i]->StartBehaviour();
    if (waitingToSpawn == 0) return;
    sinceSpawn += elapsed;
    if (sinceSpawn < spawnInterval) return;
    // Counted off before the model has come, so the next frames don't ask for the same guest
    // again. If no model comes, the request is used up.
    --waitingToSpawn;
    Spawn();
    sinceSpawn = 0;
    spawnInterval = engine::Random::Shared().Range(1.0f, 2.0f);
}

engine::Task<> CustomerControl::Spawn()
{
    RoleControl::Model model = co_await RoleControl::I().GetRandomCustomer();
    if (!model) co_return;
    Customer* customer = customerPool.Take();
    // Keep takes the model out of its loan; from here on it is Disable that brings it back to the
    // stock.
    customer->Init(*model.Keep(), ElementManager::Get().StartPos);
    customers.push_back(customer);
}

bool CustomerControl::ProduceCustomer(engine::SceneObject* model, const glm::vec3& vehicle,
                                      Customer::VehicleCallback arrived, std::span<const int> tableIds)
{
    TableChair* seat = ProcessControl::I().GetTableChair(tableIds);
    // Checked before the pool is asked, so a refusal leaves no half-made guest behind.
    if (!seat || !model) return false;
    Customer* customer = customerPool.Take();
    customer->Init(*model, vehicle);
    // Has to follow Init, which resets isUsingVehicle.
    customer->SetVehiclePoint(vehicle, std::move(arrived));
    customer->TakeSeat(*seat);
    customers.push_back(customer);
    return true;
}

// --- staying ---------------------------------------------------------------------------------------------------

Customer* CustomerControl::GetPreEatingCustomer() const
{
    // The list is in order of arrival, so the guest who came first is found first.
    for (Customer* customer : customers)
        if (customer->roleState == RoleState::WaitingEat) return customer;
    return nullptr;
}

Customer* CustomerControl::GetWaitReceiverOrderCustomerByTableId(std::span<const int> tableOrders) const
{
    for (Customer* customer : customers) {
        if (customer->roleState != RoleState::WaitReceiverOrder || customer->IsBeService) continue;
        // An empty list means all tables, and then even a guest without a seat will do. With
        // tables 1 and 3 given, a guest at table 2 is passed over.
        if (tableOrders.empty()) return customer;
        if (!customer->counterChair) continue;
        const int order = customer->counterChair->table.Order;
        if (Contains(tableOrders, order)) return customer;
    }
    return nullptr;
}

void CustomerControl::ReceivePayment(int machineId, const engine::BigInteger& price, const glm::vec3& place,
                                     const glm::vec3& coinPlace)
{
    PlaySound(GameSound::Payment);
    UITipsControl::I().ShowTxtTipAtPos(place, price);  // with its bubble the player has the gold: nobody else books it
    GoldTipControl::I().GetGoldTip(price, coinPlace);
    ++served;
    // The first sale of a machine creates its entry, and later ones add to it.
    earned[machineId] += price;
}

engine::BigInteger CustomerControl::Earned() const
{
    engine::BigInteger sum;
    for (const auto& [machine, gold] : earned) sum += gold;
    return sum;
}

// --- leaving ---------------------------------------------------------------------------------------------------

void CustomerControl::Recycle(Customer& customer)
{
    // Only a guest that was still in the list goes back, so a second call for the same one, say
    // from ExitShop after MoveToEnd, does nothing.
    if (std::erase(customers, &customer) > 0) customerPool.Return(&customer);
}

void CustomerControl::OnExitShop(Customer* customer)
{
    if (customer) Recycle(*customer);
}

void CustomerControl::OnOrderProcessCompleted(int process, int)
{
    for (Customer* customer : customers) {
        if (!customer->orderProcess || customer->orderProcess->OrderProcessID != process) continue;
        // The search ends with the first match. It must not go on, since sending the guest off can
        // end in Recycle, which changes the list under the loop.
        if (customer->IsUsingVehicle()) return customer->MoveToVehiclePoint();
        core::CLog::Log("订单完成");
        customer->MoveToEnd(ElementManager::Get().EndPos);
        return;
    }
}

}  // namespace game
