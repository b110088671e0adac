#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/windows/decorations/DecorationAbilityItem.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// What all worn pieces bring together.
class DecorationEarnDetailUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<DecorationEarnDetailUI>& type)
    {
        type.Name("Game.UI.Decoration.DecorationEarnDetailUI").Base<ui::BaseUI>();
    }
    DecorationEarnDetailUI() { UINode = ui::EUINode::UIPopup; }
    void Dispose() override;

protected:
    void Awake() override;

private:
    ui::Outlet<engine::Button> closeButton{this, "BtnClose"};
    ui::Outlet<engine::Label> abilityText{this, "TxtAbility"};
    ui::Outlet<DecorationAbilityItem> original{this, "DecorationAbilityItem"};
    ui::Outlet<> noExtra{this, "NoExtra"};
    std::vector<std::unique_ptr<DecorationAbilityItem>> abilities;
};

}  // namespace game
