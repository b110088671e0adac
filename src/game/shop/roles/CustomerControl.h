#pragma once

#include <map>

#include "core/frame/IControl.h"
#include "engine/base/BigInteger.h"
#include "engine/base/ObjectPool.h"
#include "game/shop/roles/Customer.h"

namespace game {

/// Keeps the guests coming: one every one to two seconds, until the shop has its number, and one more for each who
/// moves on from a waiting seat.
class CustomerControl : public core::ControlBase<CustomerControl> {
public:
    CustomerControl();
    void OnInit() override;
    void Updata(float elapsed, float realElapsed) override;
    void OnDispose() override;
    void Clear();

    void ProduceDefaultCustomer();
    void ProduceCustomer();
    void ProduceAvailableCustomer() { ++waitingToSpawn; }
    /// At a vehicle, at once, if a seat of these tables is free. False if the model isn't taken.
    bool ProduceCustomer(engine::SceneObject* model, const glm::vec3& vehicle, Customer::VehicleCallback arrived,
                         std::span<const int> tableIds);
    void Recycle(Customer& customer);

    Customer* GetPreEatingCustomer() const;
    Customer* GetWaitReceiverOrderCustomerByTableId(std::span<const int> tableOrders) const;
    const std::vector<Customer*>& Customers() const { return customers; }
    std::size_t PooledCount() const { return customerPool.LentCount() + customerPool.FreeCount(); }

    int CustomerCount = 0;  ///< guests that this level has; leaving doesn't lower it

    /// The player has it at once. It shows at its place, and a coin may be left beside it.
    void ReceivePayment(int machineId, const engine::BigInteger& price, const glm::vec3& place,
                        const glm::vec3& coinPlace);
    // What was sold since the start, for those who look at a whole run.
    int Served() const { return served; }
    engine::BigInteger Earned() const;
    const std::map<int, engine::BigInteger>& EarnedByMachine() const { return earned; }

private:
    engine::Task<> Spawn();
    void OnExitShop(Customer* customer);
    void OnOrderProcessCompleted(int process, int);

    engine::ObjectPool<Customer> customerPool;
    std::vector<Customer*> customers;  // lent by the pool, in the order in which they came
    int waitingToSpawn = 0;
    float sinceSpawn = 0;
    float spawnInterval = 1;
    int served = 0;
    std::map<int, engine::BigInteger> earned;  // by each machine
};

}  // namespace game
