/*
 * Shows the lucky cat's reward and pays it out once the video offer is fulfilled. Awake fills the
 * texts from the window's argument, and OfferClaim ties the button to Claim, which pays and
 * closes.
 */
#include "game/windows/shop/FortuneCatUI.h"

#include "core/data/Lang.h"
#include "core/log/CLog.h"
#include "game/base/GameNames.h"
#include "game/player/LevelControl.h"
#include "game/windows/store/PackUI.h"
#include "game/windows/widgets/VideoOffer.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/UIModule.h"

namespace game {

void FortuneCatUI::Awake()
{
    MaskedUI::Awake();
    const auto reward = GetArg<FortuneCatReward>();
    const std::string icon =
        reward.isDiamond ? GameDefine::DiamondIcon : GameDefine::GoldIcon(LevelControl::I().IsInActivity());
    const char* words = reward.isDiamond ? "FortuneCatUI.TipDiamond" : "FortuneCatUI.TipCoin";
    desText->SetText(core::Lang{words}.Value());
    goldText->SetText(icon + reward.Amount());
    doubleRewardText->SetText(std::string(GameDefine::VideoIcon) + " " + core::Lang{"Common.Claim"}.Value());
    listeners.Add<&FortuneCatUI::OnNoAds>(this, GlobalEventType::RemoveAdsPackBePurchased);
    ui::UIExtension::AddClick(noAds, [] { ui::UIModule::I().Show<RemoveADPackUI>(); });
    OfferClaim();
}

void FortuneCatUI::OfferClaim()
{
    const bool hasNoAds = OwnsNoAdsPack();
    noAds.SetActive(!hasNoAds);
    // Without the no-ads button beside it, the claim area moves to its anchor point. This also
    // happens when the pack is bought while the window is open, as OnNoAds runs OfferClaim again.
    if (hasNoAds) receiveArea->SetAnchoredPosition({0, 0});
    OfferForVideo(claimButton, ui::UIExtension::Action::To<&FortuneCatUI::Claim>(this));
}

void FortuneCatUI::Claim()
{
    core::CLog::Log("视频播放完成");
    // Reads the same argument as Awake, so the amount paid is the one shown.
    FortuneCat::I().FortuneCatRewardCallBack(GetArg<FortuneCatReward>());
    CloseSelf();
}

}  // namespace game
