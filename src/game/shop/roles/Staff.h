#pragma once

#include "game/shop/roles/ShopRole.h"

namespace game {

/// Takes orders, serves and cleans, as its level says.
class Waiter : public ShopRole {
public:
    void Init(engine::SceneObject& model, const glm::vec3& position, std::optional<glm::vec3> lookAt = {}) override;
    void Dispose() override;
};

/// The shop manager, who is the cook.
class BusyChef : public ShopRole {
public:
    void Init(engine::SceneObject& model, const glm::vec3& position, std::optional<glm::vec3> lookAt = {}) override;
    void Dispose() override;
};

}  // namespace game
