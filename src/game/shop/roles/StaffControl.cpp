/*
 * Creates the staff, has them look for work at intervals and returns them to their pools. Produce
 * waits for a model, sets up a pooled role and lists it; Step starts the listed roles' duties;
 * Release and Clear end their stay. The invited cat is a BusyChef made the same way and then
 * dressed as a helper.
 */
#include "game/shop/roles/StaffControl.h"

#include "engine/base/Clock.h"
#include "game/player/LevelControl.h"
#include "game/progression/guides/GuideControl.h"
#include "game/shop/map/ElementManager.h"
#include "game/shop/roles/RoleControl.h"
#include "game/shop/tips/UITipsControl.h"

namespace game {
namespace {

constexpr double kBetweenLooks = 0.5;

}  // namespace

template <class Role>
engine::Task<engine::Ref<Role>> StaffPool<Role>::Produce(engine::TaskOwner& owner, RoleType type,
                                                         std::optional<glm::vec3> place)
{
    RoleControl::Model model = co_await RoleControl::I().Spawn(type);
    // Checked before a role is taken, so a failed load leaves the pool as it was.
    if (!model) co_return nullptr;
    Role* role = pool.Take();
    if (place) {
        role->Init(*model.Keep(), *place);
    } else {
        const auto [inRow, lookAt] = ElementManager::Get().GetSpawnData(type);
        role->Init(*model.Keep(), inRow, lookAt);
    }
    members.push_back(role);
    co_return role;
}

template <class Role>
void StaffPool<Role>::Release(Role& role)
{
    // Returns the role only if it was listed, so a second release does nothing.
    if (std::erase(members, &role)) pool.Return(&role);
}

template <class Role>
void StaffPool<Role>::Step()
{
    // Numbers the half seconds: 1.3 s gives 2, 1.5 s gives 3. The small addend lifts a time just
    // short of a boundary over it.
    const auto look = static_cast<std::int64_t>(engine::Clock::Scaled() / kBetweenLooks + 1e-6);
    // The number is stored before the guide is asked, so a look that falls into a forced pause is
    // skipped, not made up for.
    if (std::exchange(lastLook, look) == look) return;
    if (GuideControl::I().IsForcePauseGame) return;
    for (Role* role : members) role->StartBehaviour();
}

template <class Role>
void StaffPool<Role>::Clear()
{
    for (Role* role : std::exchange(members, {})) pool.Return(role);
}

// The members are defined in this source file, so each role that uses the pool needs its line
// here.
template class StaffPool<Waiter>;
template class StaffPool<BusyChef>;

void WaiterControl::ProduceDefaultWaiter()
{
    const LevelConfig* level = LevelControl::I().CurLevelConfig();
    for (int i = 0; level && i < level->InitWaiterNum; ++i) ProduceWaiter();
}

engine::Task<engine::Ref<BusyChef>> BusyChefControl::LoadCatHelper(std::vector<int> clothes)
{
    const engine::Ref<BusyChef> cat =
        co_await chefs.Produce(*this, RoleType::ShopManager, ElementManager::Get().StartPos);
    if (cat) cat->BecomeCatHelper(clothes);
    co_return cat;
}

bool BusyChefControl::OnSignClick(glm::vec2 place)
{
    // False leaves the tap to others.
    if (!UITipsControl::I().OffersHelperAt(place)) return false;
    GlobalEventType::InviteCatHelperLengThen.Send();
    return true;
}

}  // namespace game
