/*
 * Presents the offline earnings and pays them once or twice over. Refresh copies the current offer
 * into `shown` and fills the window from it; both buttons end in Take, which pays from that copy,
 * announces the claim and closes.
 */
#include "game/windows/shop/OfflineRewardUI.h"

#include "core/data/Lang.h"
#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/FlyPropData.h"
#include "game/base/GameDefine.h"
#include "game/base/GameNames.h"
#include "game/player/LevelControl.h"
#include "game/player/TimeUtil.h"
#include "game/progression/store/ShopControl.h"
#include "game/windows/widgets/VideoOffer.h"
#include "ui/extension/UIExtension.h"

namespace game {

void OfflineRewardUI::Awake()
{
    // Closing is not a refusal: it takes the single reward.
    ui::UIExtension::AddClick(closeButton, {this, [this] { Take(1); }});
    listeners.Add<&OfflineRewardUI::OnNoAds>(this, GlobalEventType::RemoveAdsPackBePurchased);
    OfferDouble();
}

void OfflineRewardUI::OfferDouble()
{
    const auto takeDouble = [this] {
        core::CLog::Log("视频播放成功，领取双倍奖励");
        Take(2);
    };
    OfferForVideo(receiveButton, {this, takeDouble});
}

void OfflineRewardUI::Refresh()
{
    constexpr float kHour = 3600;
    if (!gameObject) return;  // it shows the latest offer once it stands
    // Take uses this copy, so what is paid matches the text even if the control's offer changes
    // meanwhile.
    shown = OfflineReward::I().Offer();
    // The share of the longest time that counts, given in hours: 3600 seconds of 2 hours is 3600 /
    // 7200 = 0.5. An hour value of 0 would leave no valid divisor.
    slider->SetValue(static_cast<float>(shown.timeInterval) / (static_cast<float>(shown.hour) * kHour));
    timeText->SetText(TimeUtil::ParseTime(shown.timeInterval));
    rewardText->SetText(GameDefine::GoldIcon(LevelControl::I().IsInActivity()) + " " +
                        ExtensionMethod::ToGoldString(shown.reward));
    doubleRewardText->SetText(engine::Format("<size=65>{0}</size> {1}x{2}", GameDefine::VideoIcon,
                                             core::Lang{GameDefine::CommonRewardLangKey}.Value(), 2));
    tipText->SetText(engine::Format(core::Lang{"OfflineRewardUI.Tip"}.Value(), shown.hour));
}

void OfflineRewardUI::Take(int times)
{
    // The coins start at the reward's label. A reward of 500 gives 500 with times 1 and 1000 with
    // times 2.
    FlyProp({.flyPropType = FlyPropType::Gold,
             .startPos = rewardText->GetTransform().Position(),
             .propNumBigInteger = shown.reward * times,
             .isBigProp = true});
    GlobalEventType::CliamOfflineReward.Send();
    CloseSelf();
}

void OfflineRewardUI::CloseBefore() { ShopControl::I().CheckStartPackState(); }

}  // namespace game
