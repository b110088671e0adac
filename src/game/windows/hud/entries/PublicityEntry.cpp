/*
 * Follows a dish's promotion through three states, None, Publicity and Cold, and lets the state
 * decide what a tap does. The events of ShopPublicityControl move the state, and SetState alone
 * changes it together with the pictures that belong to it. Taps only read it: they open the choice
 * of dishes or put up a notice. The entry remembers whether its own notice is open, so that a
 * change of state can take it down.
 */
#include "game/windows/hud/entries/PublicityEntry.h"

#include "core/data/Lang.h"
#include "engine/base/Format.h"
#include "game/player/TimeUtil.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/windows/hud/CommonTipUI.h"
#include "game/windows/shop/PublicityUI.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Self = PublicityEntry;

}  // namespace

void PublicityEntry::Awake()
{
    ui::UIExtension::AddClick(publicityButton, ui::UIExtension::Action::To<&Self::OnTap>(this));
    listeners.Add<&Self::OnStart>(this, &ShopPublicityControl::StartEvent);
    listeners.Add<&Self::OnTick>(this, &ShopPublicityControl::TickEvent);
    listeners.Add<&Self::OnCoolStart>(this, &ShopPublicityControl::CoolStartEvent);
    listeners.Add<&Self::OnCoolTick>(this, &ShopPublicityControl::CoolTickEvent);
    listeners.Add<&Self::OnEnd>(this, &ShopPublicityControl::EndEvent);
}

void PublicityEntry::ShowFor(const HudLevel& level)
{
    publicityButton.SetActive(level.isGuided && ShopPublicityControl::I().IsOpen());
}

// --- taps ------------------------------------------------------------------------------------------------------

void PublicityEntry::OnTap()
{
    // Asked before the state, so without an unlocked dish the choice never opens.
    if (KitchenwareControl::I().UnlockKitchenwareIDList.empty()) {
        Tell(core::Lang{GameDefine::NoEarnsKey}.Value());  // there is no dish to promote
    } else if (state == PublicityEntryState::None) {
        ui::UIModule::I().Show<PublicityUI>();
    } else if (state == PublicityEntryState::Publicity) {
        Tell(core::Lang{"CommonTipUI.Publicity"}.Value());
    } else {
        // The notice gets the time as it was at the tap; later ticks change coldTime but not this
        // text.
        Tell(engine::Format(core::Lang{"CommonTipUI.PublicityCold"}.Value(), coldTime));
    }
}

void PublicityEntry::Tell(const std::string& text)
{
    auto* notices = ui::UIModule::I().GetUI<CommonTipUI>();
    if (!notices) return;
    // The callback clears the flag when the notice reports its end, so CloseNotice will not close
    // a later one that belongs to someone else.
    notices->ShowWindowTip(text, {this, [this] { isNoticeOpen = false; }});
    isNoticeOpen = true;
}

void PublicityEntry::CloseNotice()
{
    auto* notices = ui::UIModule::I().GetUI<CommonTipUI>();
    // The exchange stands first, so the flag is cleared even when the window is not there, and a
    // second call does nothing.
    if (std::exchange(isNoticeOpen, false) && notices) notices->Close();
}

// --- news ------------------------------------------------------------------------------------------------------

void PublicityEntry::SetState(PublicityEntryState now)
{
    state = now;
    // Cold keeps the normal picture and adds its own marks to it; only Publicity replaces it.
    publicityNormal.SetActive(now != PublicityEntryState::Publicity);
    publicity.SetActive(now == PublicityEntryState::Publicity);
    publicityColding.SetActive(now == PublicityEntryState::Cold);
    noticeText.SetActive(now == PublicityEntryState::Cold);
}

void PublicityEntry::OnStart(int foodId, int seconds)
{
    SetState(PublicityEntryState::Publicity);
    ui::UIExtension::SetTexturesSprite(foodIcon, KitchenwareControl::I().GetKitchenwareIconResPath(foodId));
    // Writes the full time now, so that the label does not show an old value until the first tick.
    OnTick(seconds);
}

void PublicityEntry::OnTick(int seconds) { promoteTimeText->SetText(TimeUtil::ParseTimeSceond(seconds)); }

void PublicityEntry::OnCoolStart(int seconds)
{
    // A notice from the promotion would no longer be true during the rest.
    CloseNotice();
    SetState(PublicityEntryState::Cold);
    OnCoolTick(seconds);
}

void PublicityEntry::OnCoolTick(int seconds)
{
    // Kept as text because OnTap puts the same words into its notice.
    coldTime = TimeUtil::ParseTimeSceond(seconds);
    coldTimeText->SetText(coldTime);
}

void PublicityEntry::OnEnd()
{
    SetState(PublicityEntryState::None);
    CloseNotice();
}

}  // namespace game
