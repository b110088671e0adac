#pragma once

#include "game/base/GameDefine.h"
#include "game/windows/store/SuitCasesItem.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// How likely a box has a piece of this quality.
class TierRateItem : public ui::BaseItem {
public:
    void SetData(DecorationQuality quality, float chance) const;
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
    void OnNoAds(core::MessageArgs);

    BoxDetailData box;
    std::vector<std::unique_ptr<TierRateItem>> tiers;
};

}  // namespace game
