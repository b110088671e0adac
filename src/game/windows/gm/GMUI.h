#pragma once

#include "game/windows/gm/DecorationGMItem.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// The testers' panel: one button for each command, most with a field for its number. It has no rules of its own.
class GMUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<GMUI>& type) { type.Name("Game.UI.GM.GMUI").Base<ui::BaseUI>(); }
    GMUI() { UINode = ui::EUINode::UITip; }

    void Dispose() override;

protected:
    void Awake() override;

private:
    void OnClick(std::string_view button, void (GMUI::*clicked)());
    void Write(std::string_view label, const std::string& text);

    void OnAddGoldClick();
    void OnAddMoreGoldClick();
    void OnAddDiamondClick();
    void OnJumpLevelClick();
    void OnKitchenFullLevelClick();
    void OnAddTipsRateClick();
    void OnPiggyBankFullClick();
    void OnPiggyBankResetClick();
    void OnResetActivityTimeClick();
    void OnResetActivityPrepareTimeClick();
    void OnResetPublicityTimeClick();
    void OnResetPublicityColdTimeClick();
    void OnShowFortuneCatClick();
    void OnHideFortuneCatClick();
    void OnChangeTimeStateClick();

    void OnDecorationsClick();

    void ShowTimeState();
    void RefreshRoleSpeedInfo();

    DecorationGMItem decorations;
};

}  // namespace game
