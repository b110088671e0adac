/*
 * Sets up and resets the shop's workers, who start and end in the idle state. A BusyChef is the
 * manager unless BecomeCatHelper follows Init and gives it another area, pace, coat and clothes.
 * Its Dispose undoes area, pace and coat, because the pooled object may serve as either next time.
 */
#include "game/shop/roles/Staff.h"

#include "game/progression/decorations/DecorationChange.h"
#include "game/shop/map/ElementManager.h"
#include "game/shop/roles/HelperLook.h"
#include "game/shop/tips/UITipsControl.h"

namespace game {
namespace {

constexpr float kPaceOfFriends = 0.4f;  // one of them serves about a third more guests

}  // namespace

void Staff::Init(engine::SceneObject& look, const glm::vec3& position, std::optional<glm::vec3> lookAt)
{
    ShopRole::Init(look, position, lookAt);
    ChangeRoleState(RoleState::Idle);
    PlayAnimation(AnimationType::Idle);
}

void Staff::Dispose()
{
    ShopRole::Dispose();
    ChangeRoleState(RoleState::Idle);
}

// --- the manager, and invited cats -----------------------------------------------------------------------------

void BusyChef::Init(engine::SceneObject& look, const glm::vec3& position, std::optional<glm::vec3> lookAt)
{
    Staff::Init(look, position, lookAt);
    look.GetOrAddComponent<DecorationChangeBind>();
}

void BusyChef::Dispose()
{
    if (model) HelperLook::Show(*model, false);
    moveArea = MoveAreaType::WaiterArea;
    pace = 1;
    isLeaving = false;
    Staff::Dispose();
}

void BusyChef::BecomeCatHelper(const std::vector<int>& clothes)
{
    moveArea = MoveAreaType::CatHelperArea;
    pace = kPaceOfFriends;
    HelperLook::Show(*model, true);
    DecorationChange::DecorateCat(*model, clothes);
    HangOut();
}

engine::Task<> BusyChef::SetCatHelperPauseState(bool pause)
{
    using Tip = UITipsControl::InviteCatHelperTipState;
    isPause = pause;
    UITipsControl::InviteCatHelperTip.Send(Tip::Flash);
    // The pause starts no new duty; this waits for the current one to end.
    co_await engine::Until([this] { return IsCanOperation(); });
    // Leave may have been called during the wait, and a cat on its way out gets no bubble.
    if (!isLeaving) UITipsControl::ShowCatHelperTip.Send(Tip::Show, Host());
}

engine::Task<> BusyChef::Leave()
{
    // One flag stops further duties, the other keeps a waiting SetCatHelperPauseState from showing
    // the bubble.
    isPause = isLeaving = true;
    co_await engine::Until([this] { return IsCanOperation(); });
    BreakHangOut();
    // Out of the idle and strolling states, so StartBehaviour lets it walk.
    ChangeRoleState(RoleState::Moving);
    PlayAnimation(AnimationType::Run);
    co_await MoveTo(ElementManager::Get().EndPos);
}

}  // namespace game
