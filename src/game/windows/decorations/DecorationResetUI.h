#pragma once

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

    DiamondItem diamonds;
    DecorationItem now, then, refund;
};

}  // namespace game
