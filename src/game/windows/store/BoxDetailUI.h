/*
 * Declares the window with a box's details and the small item for one quality's chance. The window
 * keeps its own copy of the box data, whose type decides the listed chances, the button and
 * whether waiting matters. Its event handlers just switch between countdown and buttons.
 */
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/base/GameDefine.h"
#include "game/windows/store/SuitCasesItem.h"
#include "game/windows/widgets/TwoLabels.h"
#include "sdk/ads/UIVideoBtn.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// How likely a box has a piece of this quality.
class TierRateItem : public ui::BaseItem {
public:
    // The chance is a fraction of 1, so 0.25 shows as 25%.
    void SetData(DecorationQuality quality, float chance) const;

private:
    ui::Outlet<engine::Image> frame{this, "ImgBg"};
    ui::Outlet<engine::Label> rateText{this, "TxtRate"};
};

/// What may be in a box. It opens here too.
class BoxDetailUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<BoxDetailUI>& type)
    {
        type.Name("Game.UI.Store.BoxDetailUI").Base<ui::BaseUI>();
    }
    BoxDetailUI() { UINode = ui::EUINode::UIPopup; }
    void Dispose() override;

protected:
    void Awake() override;

private:
    void CreateTierRateItems();
    void OpenBox();
    void OnVideoResult(bool success);
    void OnColdingTick(int seconds);
    void OnColdingEnd();
    // Without ads a video may no longer be needed, so the choice of button is made again.
    void OnNoAds();

    ui::Outlet<engine::Image> icon{this, "ImgBoxIcon"};
    ui::Outlet<engine::Label> title{this, "TxtTitle"}, freeText{this, "TxtFree"}, coldingText{this, "TxtColding"};
    ui::Outlet<engine::Button> closeButton{this, "BtnClose"}, openButton{this, "BtnOpen"};
    TwoLabels consumeText{this, "TxtConsume", "TxtConsumeDisable"};
    ui::Outlet<sdk::UIVideoBtn> videoButton{this, "BtnVideoOpen"};
    ui::Outlet<> colding{this, "ImgColding"};
    ui::Outlet<TierRateItem> tierOriginal{this, "TierRateItem"};
    // Copied from the window's argument at the start of Awake; everything else there reads it.
    BoxDetailData box;
    // One item for each quality the box can give; Dispose releases them before the window itself.
    std::vector<std::unique_ptr<TierRateItem>> tiers;
};

}  // namespace game
