/*
 * Shows what a box may hold, with the chance of each quality, and opens it. Awake takes a
 * BoxDetailData as the window's argument and draws the resting state through OnColdingEnd. A
 * Normal box then follows the waiting time: ticks replace the buttons with a countdown, and the
 * end of the wait brings one of them back. The box opens from the button or after a finished
 * video, and both ways close the window.
 */
#include "game/windows/store/BoxDetailUI.h"

#include <cmath>

#include "engine/base/Format.h"
#include "game/base/GameNames.h"
#include "game/player/TimeUtil.h"
#include "game/progression/decorations/DecorationDrops.h"
#include "game/progression/store/ShopControl.h"
#include "game/windows/widgets/AddCopy.h"
#include "sdk/ads/UIVideoBtn.h"

namespace game {
namespace {

using Self = BoxDetailUI;

}  // namespace

void TierRateItem::SetData(DecorationQuality quality, float chance) const
{
    // Rounds to two decimals of a percent: 0.03256 becomes 325.6, then 326, and shows as 3.26.
    const float percent = std::round(chance * 10000) / 100;
    ui::UIExtension::SetSprite(frame, engine::Format("box_xq_gl_{0}", static_cast<int>(quality)), "TierBorder");
    rateText->SetText(engine::Format("<color={0}>{1}%</color>", GameDefine::DecorationQualityColor(quality), percent));
}

void BoxDetailUI::Awake()
{
    box = GetArg<BoxDetailData>();
    std::string titleText = box.titleStr;
    // The title may be broken into lines elsewhere; here it has to fit on one.
    std::erase(titleText, '\n');
    title->SetText(titleText);
    ui::UIExtension::SetTexturesSprite(icon, box.iconResPath);
    ui::UIExtension::AddClick(closeButton, ui::UIExtension::Action::To<&Self::CloseSelf>(this));
    ui::UIExtension::AddClick(openButton, ui::UIExtension::Action::To<&Self::OpenBox>(this));
    videoButton->AddVideoPlayCallBack(engine::Callback<void(bool)>::To<&Self::OnVideoResult>(this));
    CreateTierRateItems();
    OnColdingEnd();
    // Other box types neither wait nor ask for a video, so these events can't change what they
    // show.
    if (box.shopBoxType != ShopBoxType::Normal) return;
    listeners.Add<&Self::OnColdingTick>(this, &ShopControl::ShopBoxColdingEvent);
    listeners.Add<&Self::OnColdingEnd>(this, &ShopControl::ShopBoxColdingEndEvent);
    listeners.Add<&Self::OnNoAds>(this, GlobalEventType::RemoveAdsPackBePurchased);
}

void BoxDetailUI::Dispose()
{
    ui::UIExtension::Dispose(tiers);
    BaseUI::Dispose();
}

void BoxDetailUI::CreateTierRateItems()
{
    for (const auto& [quality, chance] : DecorationDrops::GetTierChanceByShopBoxType(box.shopBoxType))
        AddCopy(tiers, *tierOriginal).SetData(quality, chance);
    // Hidden after copying, or the template would stand among the real rates.
    tierOriginal.SetActive(false);
}

void BoxDetailUI::OpenBox()
{
    ShopBoxItem::OpenBox(box.shopBoxType);
    CloseSelf();
}

// A video that failed closes the window without opening the box.
void BoxDetailUI::OnVideoResult(bool success) { success ? OpenBox() : CloseSelf(); }

void BoxDetailUI::OnColdingTick(int seconds)
{
    colding.SetActive(true);
    openButton.SetActive(false);
    videoButton.SetActive(false);
    coldingText->SetText(TimeUtil::ParseTime2(seconds));
}

void BoxDetailUI::OnNoAds()
{
    // If the box is still waiting, the countdown stays, and the end of the wait will pick the
    // right button.
    if (!ShopControl::I().ShopBoxColdingState()) OnColdingEnd();
}

/// Also what a box that never waits shows.
void BoxDetailUI::OnColdingEnd()
{
    // The video is asked only for a Normal box. Exactly one of the two buttons shows, depending on
    // this.
    const bool isFree = box.shopBoxType == ShopBoxType::Normal, wantsVideo = isFree && ShopBoxItem::WantsVideo();
    const std::string free = core::Lang{"Common.Free"}.Value();
    std::string reason;
    colding.SetActive(false);
    openButton.SetActive(!wantsVideo);
    videoButton.SetActive(wantsVideo);
    // The reason is not used here; the answer just decides how the button looks.
    consumeText.SetPressable(openButton, ShopControl::I().CheckShopBoxState(box.shopBoxType, reason));
    consumeText.SetText(isFree ? free : box.consumeStr);
    freeText->SetText(GameDefine::VideoIcon + free);
    if (wantsVideo) videoButton->VideoBtnShow(true);
}

}  // namespace game
