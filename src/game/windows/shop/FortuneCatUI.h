#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/shop/helpers/FortuneCat.h"
#include "game/windows/widgets/MaskedUI.h"
#include "sdk/ads/UIVideoBtn.h"

namespace game {

/// What the lucky cat brings, for a video. The `FortuneCatReward` is its argument, and just that is paid.
class FortuneCatUI : public MaskedUI {
public:
    static void Describe(engine::TypeBuilder<FortuneCatUI>& type)
    {
        type.Name("Game.UI.Shop.FortuneCatUI").Base<MaskedUI>();
    }
    FortuneCatUI() : MaskedUI(ui::EUINode::UIPopup) { CloseAnim = ui::EUIAnim::FadeOut; }

protected:
    void Awake() override;

private:
    void OfferClaim();
    void Claim();
    void OnNoAds() { OfferClaim(); }

    ui::Outlet<engine::Label> desText{this, "TxtDes"}, goldText{this, "TxtGold"},
        doubleRewardText{this, "TxtDoubleReward"};
    ui::Outlet<engine::Image> noAds{this, "imgRemoveAD"};
    ui::Outlet<engine::RectTransform> receiveArea{this, "objReceiveArea"};
    ui::Outlet<sdk::UIVideoBtn> claimButton{this, "BtnCliam"};
};

}  // namespace game
