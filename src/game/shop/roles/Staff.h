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

/// The shop manager, who is the cook, in the clothes that the player has chosen. An invited cat has the same duties.
class BusyChef : public Staff {
public:
    BusyChef() : Staff(game::RoleType::ShopManager) {}
    void Init(engine::SceneObject& model, const glm::vec3& position, std::optional<glm::vec3> lookAt = {}) override;
    void Dispose() override;

    // --- as an invited cat
    void BecomeCatHelper(const std::vector<int>& clothes);
    /// It finishes what it does; until then its bubble blinks.
    engine::Task<> SetCatHelperPauseState(bool pause);
    /// Out of the shop, once it has finished.
    engine::Task<> Leave();
    bool IsLeaving() const { return isLeaving; }

private:
    bool isLeaving = false;
};

}  // namespace game
