#include "game/shop/roles/StaffControl.h"

#include "engine/base/Clock.h"
#include "game/player/LevelControl.h"
#include "game/progression/guides/GuideControl.h"
#include "game/shop/map/ElementManager.h"
#include "game/shop/roles/RoleControl.h"

namespace game {
namespace {

constexpr double kBetweenLooks = 0.5;

}  // namespace

template <class Role>
engine::Task<> StaffPool<Role>::Produce(engine::TaskOwner& owner, RoleType type)
{
    const int producedFor = level;
    const engine::Ref<engine::SceneObject> model = co_await RoleControl::I().Spawn(type);
    if (!model) co_return;
    if (producedFor != level) {
        RoleControl::I().UnSpawn(model.Get());
        co_return;
    }
    const auto [place, lookAt] = ElementManager::Get().GetSpawnData(type);
    Role* role = pool.Take();
    role->Init(*model, place, lookAt);
    members.push_back(role);
}

template <class Role>
void StaffPool<Role>::Step()
{
    const auto look = static_cast<std::int64_t>(engine::Clock::Scaled() / kBetweenLooks + 1e-6);
    if (std::exchange(lastLook, look) == look) return;
    if (GuideControl::I().IsForcePauseGame || LevelControl::I().IsClearScene()) return;
    for (Role* role : members) role->StartBehaviour();
}

template <class Role>
void StaffPool<Role>::Clear()
{
    ++level;
    for (Role* role : std::exchange(members, {})) pool.Return(role);
}

template class StaffPool<Waiter>;
template class StaffPool<BusyChef>;

void WaiterControl::ProduceDefaultWaiter()
{
    const LevelConfig* level = LevelControl::I().CurLevelConfig();
    for (int i = 0; level && i < level->InitWaiterNum; ++i) ProduceWaiter();
}

}  // namespace game
