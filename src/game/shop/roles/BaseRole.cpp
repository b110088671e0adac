/*
 * Runs the part of a role's life that all kinds share: taking a model onto its host, walking,
 * posing, idling, and going back to the pool. `roleState` steers it: work given to the role
 * changes the state, and `HangOut` checks it after its waits to see whether it should go on.
 * Strolling staff also read each other's state and goal to keep apart. `Init` has to come before
 * the rest of a use, and `Dispose` ends it.
 */
#include "game/shop/roles/BaseRole.h"

#include <algorithm>
#include <limits>

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "game/base/GameEffect.h"
#include "game/base/GameNames.h"
#include "game/shop/floor/RoleSpeeds.h"
#include "game/shop/map/ElementManager.h"
#include "game/shop/roles/RoleControl.h"
#include "game/shop/roles/StaffControl.h"

namespace game {
namespace {

constexpr float kAboveFloor = 0.05f;
constexpr float kSeatHeight = 1;

bool IsSeated(AnimationType type)
{
    return type == AnimationType::Set || type == AnimationType::Eating || type == AnimationType::SeatWithAction;
}

}  // namespace

// The host is declared before the mover, so it exists when its component is looked up.
BaseRole::BaseRole() : host(RoleControl::I().MakeHost()), mover(host->GetComponent<AICustom>()) {}

BaseRole::~BaseRole()
{
    // Tasks may still use the host and its mover, so they end before it is destroyed.
    StopTasks();
    engine::Destroy(host.Get());
}

void BaseRole::Init(engine::SceneObject& look, const glm::vec3& position, std::optional<glm::vec3> lookAt)
{
    host->SetActive(true);
    model = look;
    // The host still has the rotation of its last use; without a `lookAt` that would show.
    Place().SetRotation(glm::quat(1, 0, 0, 0));
    look.SetParent(host.Get(), engine::Keep::LocalPlace);
    look.transform.SetLocalPosition(glm::vec3(0));
    look.transform.SetLocalRotation(glm::quat(1, 0, 0, 0));
    // The position comes first, because `LookAt` takes its direction from there.
    Place().SetPosition(position);
    if (lookAt) Place().LookAt(*lookAt);
    animation = look.GetComponent<AnimationPlayable>();
    // Customers get no sleep effect. The second test keeps a repeated `Init` from adding another
    // one.
    if (RoleType != game::RoleType::Customer && !sleepEffectParent) {
        sleepEffectParent = engine::SceneObject::Create("SleepEffectParent", &look);
        ShowEffect(GameEffect::Sleep, {.parent = sleepEffectParent});
    }
    listeners.Add<&BaseRole::OnUpdateRoleSpeed>(this, GlobalEventType::UpdateRoleSpeed);
}

void BaseRole::Dispose()
{
    StopTasks();
    Renew();  // who remembers this guest shall not find the next one
    listeners.Clear();
    if (!host) return;  // the game is ending
    mover->Stop();
    host->SetActive(false);
    // It hangs below the model, so it has to go before the model returns to the pool, or the next
    // user would get it too.
    engine::Destroy(sleepEffectParent.Get());
    if (RoleType == game::RoleType::Customer) return;  // it gives its model back itself
    RoleControl::I().UnSpawn(model.Get());
    model = nullptr;
}

void BaseRole::OnUpdateRoleSpeed()
{
    const auto& speeds = RoleSpeeds::I().RoleSpeedDic;
    // A kind without an entry keeps its present speed. A table speed of 2 with a pace of 1.5 gives
    // 3.
    if (const auto speed = speeds.find(RoleType); speed != speeds.end()) mover->SetSpeed(speed->second * pace);
}

void BaseRole::ChangeRoleState(RoleState state)
{
    roleState = state;
    SetIdleState(state == RoleState::Idle);
}

void BaseRole::SetIdleState(bool show)
{
    if (sleepEffectParent) sleepEffectParent->SetActive(show);
}

engine::Task<bool> BaseRole::MoveTo(glm::vec3 position) { co_return co_await mover->MoveToAsync(position); }

void BaseRole::LookAt(const glm::vec3& point)
{
    const glm::vec3 way = point - Place().Position();
    // Height is dropped so that the role stays upright. A point straight above or below leaves no
    // direction, and the role keeps its own.
    if (way.x != 0 || way.z != 0) Face(engine::LookRotation({way.x, 0, way.z}));
}

void BaseRole::PlayAnimation(AnimationType type)
{
    // The model moves within the host, which stays where it is: 1.05 up when seated, 0.05
    // otherwise.
    if (model) model->transform.SetLocalPosition({0, kAboveFloor + (IsSeated(type) ? kSeatHeight : 0), 0});
    if (animation) animation->Play(type);
}

engine::Task<> BaseRole::HangOut()
{
    core::CLog::Log(engine::Format("角色状态:{0}--进入闲逛状态", roleState));
    roleState = RoleState::Idle;  // past `ChangeRoleState`: it dozes off only after its stroll
    PlayAnimation(AnimationType::Idle);
    co_await engine::Seconds(0.8);
    // Work may have arrived during the wait. Its state must not be overwritten by the stroll.
    if (roleState != RoleState::Idle) {
        core::CLog::Log(engine::Format("角色状态:{0}--闲逛被打断", roleState));
        co_return;
    }

    ChangeRoleState(RoleState::HangOut);
    PlayAnimation(AnimationType::Run);
    // Whoever broke off the walk decides what comes next, so state and animation are left alone.
    if (!co_await MoveTo(PlaceToStroll())) co_return;
    if (!IsCanOperation()) co_return core::CLog::Log(engine::Format("角色状态:{0}--闲逛被打断", roleState));
    // Shows the sleep effect without leaving `HangOut`, which still counts as free for work.
    SetIdleState(true);
    PlayAnimation(AnimationType::Idle);
}

/// Two at the same spot would look like one patched cat. Where the area is full, the best of a few places has to do.
glm::vec3 BaseRole::PlaceToStroll() const
{
    constexpr float kEnough = 1.2f;
    constexpr int kDraws = 10;
    glm::vec3 best(0);
    // Below any distance, so the first draw is always taken.
    float most = -1;
    // Stops at the first place with enough room. Rooms of 0.4, 0.9, 0.7 and 1.3 make the first,
    // second and fourth place the best in turn, and the fourth ends the search.
    for (int draw = 0; draw < kDraws && most < kEnough; ++draw) {
        const glm::vec3 place = ElementManager::Get().RamdomPosInRect(moveArea);
        const float room = RoomAt(place);
        if (room > most) best = place;
        most = std::max(most, room);
    }
    return best;
}

float BaseRole::RoomAt(const glm::vec3& place) const
{
    // With no other free staff this stays at the maximum, and the first place drawn will do.
    float room = std::numeric_limits<float>::max();
    const auto measure = [&](const auto& staff) {
        for (const BaseRole* other : staff) {
            if (other == this || !other->IsCanOperation()) continue;
            const bool strolls = other->roleState == RoleState::HangOut;
            // A strolling role counts at its goal, since that is where it will stand; an idle one
            // counts where it is.
            const glm::vec3 spot = strolls ? other->mover->Destination() : other->Place().Position();
            room = std::min(room, glm::distance(place, spot));
        }
    };
    measure(WaiterControl::I().Waiters());
    measure(BusyChefControl::I().Chefs());
    return room;
}

}  // namespace game
