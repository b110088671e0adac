#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/shop/machines/OfflineReward.h"
#include "sdk/ads/UIVideoBtn.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// The gold that the shop has earned while nobody played it: taken as it is, or twice for a video.
class OfflineRewardUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<OfflineRewardUI>& type)
    {
        type.Name("Game.UI.Shop.OfflineRewardUI").Base<ui::BaseUI>();
    }
    OfflineRewardUI() { UINode = ui::EUINode::UITip; }
    void Refresh() override;

protected:
    void Awake() override;
    void CloseBefore() override;

private:
    void OfferDouble();
    void Take(int times);
    void OnNoAds() { OfferDouble(); }

    ui::Outlet<engine::Label> rewardText{this, "TxtReward"}, doubleRewardText{this, "TxtDoubleReward"},
        timeText{this, "TxtOfflineTime"}, tipText{this, "TxtTip"};
    ui::Outlet<engine::Slider> slider{this, "Slider"};
    ui::Outlet<engine::Button> closeButton{this, "BtnClose"};
    ui::Outlet<sdk::UIVideoBtn> receiveButton{this, "BtnReceive"};
    OfflineRewardData shown;
};

}  // namespace game
