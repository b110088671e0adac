#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/tasks/Wait.h"
#include "game/shop/map/ShopTypes.h"

namespace game {

/// What a customer gets.
struct Order {
    int OrderID = -1;
    int OrderProcessID = -1;
    game::OrderType OrderType = game::OrderType::None;
    int KitchenwareID = 0;

    /// Sets what is ordered, and shows it over whoever has ordered.
    void SetOrderContent(int kitchenwareId, game::OrderType type);
    std::string ToText() const;
};

/// Whoever can order answers these questions of the staff.
class IOrderOwner {
public:
    virtual ~IOrderOwner() = default;
    virtual void ReveiveOrder() {}                                           ///< its order is being taken
    virtual void ReveiveOrderCompleted() {}                                  ///< that is done
    virtual glm::vec3 GetOrderRequestServicePos(const glm::vec3& from) = 0;  ///< where a waiter takes the order
    virtual glm::vec3 GetOrderReceiveServicePos(const glm::vec3& from) = 0;  ///< where it hands it over
    virtual glm::vec3 GetLookAtPos() = 0;
    virtual glm::vec3 GetOrderEarnsPos(const glm::vec3& from) = 0;
    virtual glm::vec3 GetOrderEarnsGoldTipPos() = 0;
};

/// Joins an order to whoever has placed it, so that the staff needn't know who that is.
class OrderProcess : public engine::Tracked {
public:
    explicit OrderProcess(int id) : OrderProcessID(id) {}

    /// The first object is where the order's tip stands. An automatic process has its orders registered as active.
    void Bind(std::vector<engine::Ref<engine::SceneObject>> objects, IOrderOwner& owner, bool autoActive);
    engine::SceneObject* GetBindTrans(std::size_t index) const;
    void AddOrderInfo(const game::Order& order) { this->order = order; }
    /// None until a waiter has taken it.
    const game::Order* Order() const { return order ? &*order : nullptr; }
    bool AutoActive() const { return autoActive; }

    // For the owner. Without one nothing happens, and every place is the origin.
    void HandleReveiveOrder() const;
    void ReveiveOrderCompleted() const;
    glm::vec3 GetRequestServicePos(const glm::vec3& from) const;
    glm::vec3 GetReceiveServicePos(const glm::vec3& from) const;
    glm::vec3 GetLookAtPos() const;
    glm::vec3 GetEarnsPos(const glm::vec3& from) const;
    glm::vec3 GetEarnsGoldTipPos() const;
    /// Lasts as long as taking an order does.
    engine::Task<> ViewMenu();

    const int OrderProcessID;
    int FixedFoodOrderNum = 1;
    game::OrderType orderType = game::OrderType::None;  ///< nothing else can be ordered; `None`: anything

private:
    std::optional<game::Order> order;
    bool autoActive = false;
    engine::Ref<IOrderOwner> owner;
    std::vector<engine::Ref<engine::SceneObject>> objects;
};

}  // namespace game
