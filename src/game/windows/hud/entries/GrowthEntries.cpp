/*
 * Drives three parts of the HUD: buttons towards growth, the earnings buff offered for a video,
 * and the remaining time of two boosts. Each Awake binds taps and events, and ShowFor then sets
 * what a level lets the player see. The buff and boost figures are not kept here: they are read
 * from ShopBuffControl or arrive with its events. The one thing remembered between levels is the
 * shop in which the video was last offered.
 */
#include "game/windows/hud/entries/GrowthEntries.h"

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "game/base/GameDefine.h"
#include "game/base/GameNames.h"
#include "game/player/TimeUtil.h"
#include "game/shop/facilities/ShopFacilityControl.h"
#include "game/windows/shop/ShopBuffUI.h"
#include "game/windows/shop/ShopExpandUI.h"
#include "game/windows/widgets/VideoOffer.h"
#include "ui/windows/UIModule.h"

namespace game {

// --- buttons ---------------------------------------------------------------------------------------------------

void GrowthButtons::Awake()
{
    ui::UIExtension::AddClick(expandButton, {this, [] { ui::UIModule::I().Show<ShopExpandUI>(); }});
    ui::UIExtension::AddClick(shopFacilityButton, {this, [] { ShopFacilityControl::I().OpenShopFacilityWindow(); }});
    ui::UIExtension::AddClick(shopBuffButton, {this, [] { ui::UIModule::I().Show<ShopBuffUI>(); }});
    listeners.Add<&GrowthButtons::OnShopExpandAble>(this, GlobalEventType::ShopExpandAble);
    listeners.Add<&GrowthButtons::OnShopFacilityAble>(this, GlobalEventType::ShopFacilityAble);
    listeners.Add<&GrowthButtons::OnShopBuffAble>(this, GlobalEventType::ShopBuffAble);
}

void GrowthButtons::ShowFor(const HudLevel& level)
{
    // In a guided level that belongs to an activity, this button hides while the facility button
    // stays.
    expandButton.SetActive(level.isGuided && !level.isInActivity);
    shopFacilityButton.SetActive(level.isGuided);
    // IsOpen is asked only here, so a buff shop that opens later appears with the next ShowFor;
    // the badge event does not reveal the button.
    shopBuffButton.SetActive(level.isGuided && ShopBuffControl::I().IsOpen());
}

/// The badge is the button's first child.
void GrowthButtons::ShowBadge(const engine::Ref<engine::Button>& button, bool able)
{
    // A button without children has no badge, and the event is then ignored instead of asking for
    // a child that does not exist.
    if (button && button->GetObject().ChildCount() > 0) button->GetObject().Child(0).SetActive(able);
}

// --- the video's buff ------------------------------------------------------------------------------------------

void VideoBuffEntry::Awake()
{
    listeners.Add<&VideoBuffEntry::OnRateChange>(this, GlobalEventType::EarnsBuffLevelUp);
    listeners.Add<&VideoBuffEntry::OnRateChange>(this, GlobalEventType::ShopBuffVideoAddition);
    listeners.Add<&VideoBuffEntry::OnTimeChange>(this, GlobalEventType::ShopBuffVideoTimeAddition);
    listeners.Add<&VideoBuffEntry::OnNoAds>(this, GlobalEventType::RemoveAdsPackBePurchased);
    // Both labels are filled at once, as the listeners above run only on a change.
    ShowRate();
    ShowTime();
    listeners.Add<&VideoBuffEntry::OnState>(this, &ShopBuffControl::NormalBuffEvent);
    listeners.Add<&VideoBuffEntry::OnCountdown>(this, ShopBuffControl::I().EarnsBuffEvent());
}

void VideoBuffEntry::ShowFor(const HudLevel& level)
{
    buffVideoButton.SetActive(level.isGuided);
    ShowRate();
    // The exchange stores the new id and hands back the old one, so a shop is offered once however
    // often ShowFor runs. With offeredIn 0 and level 3 it offers; a second call for 3 finds 3 and
    // does not. An unguided level stops before the exchange, so its offer is still due once it is
    // guided.
    if (level.isGuided && std::exchange(offeredIn, level.id) != level.id) OfferVideo();
}

void VideoBuffEntry::OfferVideo() const
{
    const auto begin = [] {
        core::CLog::Log("视频播放完毕：收益buff开启");
        ShopBuffControl::I().AddNewEarnsBuff();
    };
    // OnNoAds comes here directly, past the offeredIn check, so the button is set up again in the
    // same shop.
    OfferForVideo(buffVideoButton, begin);
}

void VideoBuffEntry::ShowRate() const
{
    buffRateText->SetText(engine::Format("x{0}", ShopBuffControl::I().EarnsBuffRate()));
}

void VideoBuffEntry::ShowTime() const
{
    const std::string time = TimeUtil::ParseTimeSceondNoPadding(ShopBuffControl::I().EarnsBuffTime());
    buffTimeText->SetText(std::string(GameDefine::VideoIcon) + "+" + time);
}

void VideoBuffEntry::OnState(bool running, int seconds)
{
    buffColding.SetActive(running);
    // The start brings its own seconds, so the label is right before the first countdown event. On
    // a stop the last text stays in the label.
    if (running) OnCountdown(seconds);
    ShowRate();
}

void VideoBuffEntry::OnCountdown(int seconds) { buffColdTimeText->SetText(TimeUtil::ParseTimeSceond(seconds)); }

// --- boosts ----------------------------------------------------------------------------------------------------

void BoosterTimers::Awake()
{
    // References, so that the listeners attach to the control's own boosts and not to copies.
    TimedBoost &earn2 = ShopBuffControl::I().earn2, &earn5 = ShopBuffControl::I().earn5;
    listeners.Add<&BoosterTimers::OnEarn2State>(this, earn2.stateChanged);
    listeners.Add<&BoosterTimers::OnEarn2Countdown>(this, earn2.countdown);
    listeners.Add<&BoosterTimers::OnEarn5State>(this, earn5.stateChanged);
    listeners.Add<&BoosterTimers::OnEarn5Countdown>(this, earn5.countdown);
}

void BoosterTimers::OnEarn2State(int seconds)
{
    // The seconds serve as the state, too: 90 shows the mark and 0 hides it. The label is written
    // in both cases.
    buff2Colding.SetActive(seconds != 0);
    OnEarn2Countdown(seconds);
}
void BoosterTimers::OnEarn2Countdown(int seconds) { buff2ColdTimeText->SetText(TimeUtil::ParseTimeSceond(seconds)); }

void BoosterTimers::OnEarn5State(int seconds)
{
    buff5Colding.SetActive(seconds != 0);
    OnEarn5Countdown(seconds);
}
void BoosterTimers::OnEarn5Countdown(int seconds) { buff5ColdTimeText->SetText(TimeUtil::ParseTimeSceond(seconds)); }

}  // namespace game
