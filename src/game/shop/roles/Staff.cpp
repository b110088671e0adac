#include "game/shop/roles/Staff.h"

namespace game {

void Waiter::Init(engine::SceneObject& look, const glm::vec3& position, std::optional<glm::vec3> lookAt)
{
    RoleType = game::RoleType::Waiter;
    ShopRole::Init(look, position, lookAt);
    ChangeRoleState(RoleState::Idle);
    PlayAnimation(AnimationType::Idle);
}

void Waiter::Dispose()
{
    ShopRole::Dispose();
    roleState = RoleState::Idle;
}

void BusyChef::Init(engine::SceneObject& look, const glm::vec3& position, std::optional<glm::vec3> lookAt)
{
    RoleType = game::RoleType::ShopManager;
    ShopRole::Init(look, position, lookAt);
    ChangeRoleState(RoleState::Idle);
    PlayAnimation(AnimationType::Idle);
}

void BusyChef::Dispose()
{
    ShopRole::Dispose();
    roleState = RoleState::Idle;
}

}  // namespace game
