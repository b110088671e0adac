#include "game/windows/shop/FortuneCatUI.h"

#include "core/data/Lang.h"
#include "core/log/CLog.h"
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
    Get<engine::Label>("TxtDes")->SetText(core::Lang{words}.Value());
    Get<engine::Label>("TxtGold")->SetText(icon + reward.Amount());
    Get<engine::Label>("TxtDoubleReward")
        ->SetText(std::string(GameDefine::VideoIcon) + " " + core::Lang{"Common.Claim"}.Value());
    listeners.Add<&FortuneCatUI::OnNoAds>(this, GlobalEventType::RemoveAdsPackBePurchased);
    ui::UIExtension::AddClick(engine::Ref<engine::Graphic>(Get<engine::Image>("imgRemoveAD")),
                              [] { ui::UIModule::I().Show<RemoveADPackUI>(); });
    OfferClaim();
}

void FortuneCatUI::OfferClaim()
{
    const bool hasNoAds = OwnsNoAdsPack();
    Get("imgRemoveAD")->SetActive(!hasNoAds);
    if (hasNoAds) Get<engine::RectTransform>("objReceiveArea")->SetAnchoredPosition({0, 0});
    OfferForVideo(Get<sdk::UIVideoBtn>("BtnCliam"), ui::UIExtension::Action::To<&FortuneCatUI::Claim>(this));
}

void FortuneCatUI::Claim()
{
    core::CLog::Log("视频播放完成");
    FortuneCat::I().FortuneCatRewardCallBack(GetArg<FortuneCatReward>());
    CloseSelf();
}

}  // namespace game
