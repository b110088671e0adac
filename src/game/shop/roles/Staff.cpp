#include "game/shop/roles/Staff.h"

#include "game/progression/decorations/DecorationChange.h"

namespace game {

void Staff::Init(engine::SceneObject& look, const glm::vec3& position, std::optional<glm::vec3> lookAt)
{
    ShopRole::Init(look, position, lookAt);
    ChangeRoleState(RoleState::Idle);
    PlayAnimation(AnimationType::Idle);
}

void BusyChef::Init(engine::SceneObject& look, const glm::vec3& position, std::optional<glm::vec3> lookAt)
{
    Staff::Init(look, position, lookAt);
    look.GetOrAddComponent<DecorationChangeBind>();
}

void Staff::Dispose()
{
    ShopRole::Dispose();
    roleState = RoleState::Idle;
}

}  // namespace game
