#pragma once

#include "game/shop/roles/ShopRole.h"

namespace game {

/// Whoever works in the shop.
class Staff : public ShopRole {
public:
    void Init(engine::SceneObject& model, const glm::vec3& position, std::optional<glm::vec3> lookAt = {}) override;
    void Dispose() override;

protected:
    explicit Staff(game::RoleType type) { RoleType = type; }
};

/// Takes orders, serves and cleans, as its level says.
class Waiter : public Staff {
public:
    Waiter() : Staff(game::RoleType::Waiter) {}
};

/// The shop manager, who is the cook, in the clothes that the player has chosen.
class BusyChef : public Staff {
public:
    BusyChef() : Staff(game::RoleType::ShopManager) {}
    void Init(engine::SceneObject& model, const glm::vec3& position, std::optional<glm::vec3> lookAt = {}) override;
};

}  // namespace game
