#pragma once

#include "game/shop/orders/Order.h"
#include "game/shop/roles/ShopRole.h"

namespace game {

class Customer;
inline constexpr core::Message<Customer*> ExitShop{"ExitShop"};  ///< it has left

/// A guest of the shop.
class Customer : public ShopRole, public IOrderOwner {
public:
    using VehicleCallback = engine::Callback<void(engine::SceneObject&)>;

    void Init(engine::SceneObject& model, const glm::vec3& position, std::optional<glm::vec3> lookAt = {}) override;
    /// Back to the pool.
    void Disable();

    /// It has come with a vehicle and leaves with it; the callback gets a copy of its model on arrival there.
    void SetVehiclePoint(const glm::vec3& point, VehicleCallback arrived);
    bool IsUsingVehicle() const { return isUsingVehicle; }

    engine::Task<> MoveContinue();  ///< settles onto the seat
    /// Over the water to a machine that one can't walk to, or back.
    engine::Task<> Cross(int kitchenwareId, bool toIsland);
    void Pay();
    engine::Task<> MoveToEnd(glm::vec3 end);
    void MoveToVehiclePoint();

    void ReveiveOrder() override { ChangeRoleState(RoleState::ReceiveOrder); }
    glm::vec3 GetOrderRequestServicePos(const glm::vec3& from) override;
    glm::vec3 GetOrderReceiveServicePos(const glm::vec3& from) override { return GetOrderRequestServicePos(from); }
    glm::vec3 GetLookAtPos() override { return Place().Position(); }
    glm::vec3 GetOrderEarnsPos(const glm::vec3&) override;
    glm::vec3 GetOrderEarnsGoldTipPos() override;

    bool IsBeService = false;       ///< one of the staff has taken charge of it
    bool isServedByHelper = false;  ///< which may raise what it pays

private:
    void OnDeparture(const glm::vec3& target) { landing = target; }
    void OnRideEnd();

    bool isRiding = false;
    glm::vec3 landing{0};  ///< where it goes ashore
    bool isUsingVehicle = false;
    glm::vec3 vehiclePoint{0};
    VehicleCallback vehicleCallback;
};

}  // namespace game
