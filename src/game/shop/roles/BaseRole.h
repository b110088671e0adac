#pragma once

#include "core/messages/MessageListeners.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Wait.h"
#include "game/shop/map/ShopTypes.h"
#include "game/shop/roles/AICustom.h"
#include "game/shop/roles/AnimationPlayable.h"

namespace game {

/// Everybody who walks about in the shop. A role is pooled: its host object, which walks, stays with it, while its
/// model changes with each use. `Init` and `Dispose` bracket a use; nothing that was begun in one lives on into the
/// next.
class BaseRole : public engine::TaskOwner {
public:
    BaseRole();
    ~BaseRole() override;

    virtual void Init(engine::SceneObject& model, const glm::vec3& position, std::optional<glm::vec3> lookAt = {});
    virtual void Dispose();

    RoleState roleState = RoleState::Idle;
    game::RoleType RoleType = game::RoleType::None;

    engine::SceneObject& Host() const { return *host; }
    engine::Transform& Place() const { return host->transform; }
    engine::SceneObject* ModelObject() const { return model.Get(); }

    engine::Task<bool> MoveTo(glm::vec3 position);  ///< false if it was broken off
    // Both turn on the spot, which takes a moment.
    void Face(const glm::quat& direction) { mover->Face(direction); }
    void LookAt(const glm::vec3& point);
    void PlayAnimation(AnimationType type);
    void ChangeRoleState(RoleState state);
    /// Whether it may take new work.
    bool IsCanOperation() const { return roleState == RoleState::Idle || roleState == RoleState::HangOut; }

    /// Strolls about until somebody has work for it.
    engine::Task<> HangOut();
    void BreakHangOut() { mover->MoveBreak(); }

protected:
    engine::Ref<engine::SceneObject> model;
    MoveAreaType moveArea = MoveAreaType::WaiterArea;  ///< where it strolls
    float pace = 1;                                    ///< of the speed of its kind

private:
    void OnUpdateRoleSpeed();
    void SetIdleState(bool show);
    glm::vec3 PlaceToStroll() const;
    float RoomAt(const glm::vec3& place) const;  ///< to the next one of the staff who has no work

    engine::Ref<engine::SceneObject> host;
    engine::Ref<AICustom> mover;
    engine::Ref<AnimationPlayable> animation;
    engine::Ref<engine::SceneObject> sleepEffectParent;  ///< over staff without work
    core::MessageListeners listeners;
};

}  // namespace game
