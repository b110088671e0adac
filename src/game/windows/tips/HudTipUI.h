#pragma once

#include "game/shop/UITipsControl.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// The layer on which the bubbles stand, and where new ones are made.
class HudTipUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<HudTipUI>& type) { type.Name("Game.UI.Tip.HudTipUI").Base<ui::BaseUI>(); }
    HudTipUI() { UINode = ui::EUINode::UIMain; }

    /// None for a kind that this layer doesn't know.
    std::unique_ptr<ui::BaseItem> ProduceItem(UITipType type) const;

protected:
    void Awake() override;
};

}  // namespace game
