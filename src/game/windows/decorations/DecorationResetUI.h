#pragma once

#include "engine/ui/Button.h"
#include "game/windows/decorations/DecorationItem.h"
#include "game/windows/hud/Counters.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// Puts a piece back to level 1 for the diamonds that its levels have cost.
class DecorationResetUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<DecorationResetUI>& type)
    {
        type.Name("Game.UI.Decoration.DecorationResetUI").Base<ui::BaseUI>();
    }
    DecorationResetUI() { UINode = ui::EUINode::UIPopup; }
    void Dispose() override;

protected:
    void Awake() override;

private:
    void OnResetClick();

    ui::Outlet<engine::Button> closeButton{this, "BtnClose"}, resetButton{this, "BtnReset"};
    ui::PlacedItem<DiamondItem> diamonds{this, "DiamondItem"};
    ui::PlacedItem<DecorationItem> now{this, "ItemNow"}, then{this, "ItemThen"}, refund{this, "ItemDiamonds"};
};

}  // namespace game
