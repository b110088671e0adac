/*
 * Shows how the invitation of a helper stands and decides whether a tap opens its window.
 * InviteControl holds the state, which is read anew for each tap, state change and tick, so
 * nothing is cached here. The button and a tap on the helper share the window, but only the button
 * explains a refusal.
 */
#include "game/windows/hud/entries/InviteEntry.h"

#include "core/data/Lang.h"
#include "game/base/GameNames.h"
#include "game/player/TimeUtil.h"
#include "game/shop/helpers/InviteControl.h"
#include "game/windows/helpers/InviteUI.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Self = InviteEntry;

void Tell(const char* words) { GlobalEventType::AddTip.Send(core::Lang{words}.Value()); }

}  // namespace

void InviteEntry::Awake()
{
    ui::UIExtension::AddClick(inviteButton, ui::UIExtension::Action::To<&Self::OnTap>(this));
    listeners.Add<&Self::OnStateChange>(this, InviteStateChange);
    listeners.Add<&Self::OnHelperTap>(this, GlobalEventType::InviteCatHelperLengThen);
    listeners.Add<&Self::OnTick>(this, &InviteControl::InviteTimeEvent);
    ShowState();
}

void InviteEntry::ShowFor(const HudLevel& level)
{
    inviteButton.SetActive(level.isGuided && InviteControl::I().IsOpen());
}

void InviteEntry::OnTap()
{
    const InviteControl& invites = InviteControl::I();
    // This check comes first, so the waiting tip wins over the retry tip when both would fit.
    if (!invites.IsCanInvite()) return Tell("InviteUI.WaitTip");
    if (invites.CurrentInviteState() == InviteState::InviteLengThen && !invites.IsCanLengThen())
        return Tell("InviteUI.RetryTip");
    ui::UIModule::I().Show<InviteUI>();
}

void InviteEntry::OnHelperTap()
{
    const InviteControl& invites = InviteControl::I();
    // Stricter than OnTap: outside the InviteLengThen state, or when lengthening is not possible,
    // the tap does nothing and gives no tip.
    if (invites.CurrentInviteState() == InviteState::InviteLengThen && invites.IsCanLengThen())
        ui::UIModule::I().Show<InviteUI>();
}

void InviteEntry::ShowState() const
{
    const InviteState state = InviteControl::I().CurrentInviteState();
    const bool isWorking = state == InviteState::Inviteing;
    inviteAble.SetActive(!isWorking);
    inviting.SetActive(isWorking);
    inviteTip.SetActive(state == InviteState::InviteAble || state == InviteState::InviteLengThen);
}

void InviteEntry::OnTick(int left)
{
    // Compares by the order of the enum: states after InviteAble show the time, InviteAble and
    // those before it an empty label. Reordering InviteState changes this.
    const bool isTimed = InviteControl::I().CurrentInviteState() > InviteState::InviteAble;
    inviteTimeText->SetText(isTimed ? TimeUtil::ParseTimeSceond(left) : "");
}

}  // namespace game
