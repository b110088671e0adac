#pragma once

#include "core/messages/MsgDispatcher.h"
#include "game/shop/helpers/FortuneCat.h"
#include "game/windows/widgets/MaskedUI.h"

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
    void OnNoAds(core::MessageArgs) { OfferClaim(); }
};

}  // namespace game
