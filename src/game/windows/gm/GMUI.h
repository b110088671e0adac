/*
 * Declares the testers' panel as a table of buttons and handlers, together with the fields and
 * labels that the handlers use. The handlers take no arguments, so that all fit the one pointer
 * type in the table; each reads its own input from the members. A new command needs a method, a
 * row in the table and, where it takes a number, an outlet for its field. Objects of the view are
 * found by the names given here.
 */
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "game/windows/gm/DecorationGMItem.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// The testers' panel: one button for each command, most with a field for its number. It has no rules of its own.
class GMUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<GMUI>& type) { type.Name("Game.UI.GM.GMUI").Base<ui::BaseUI>(); }
    // Set in the constructor, so the node is known before Awake runs.
    GMUI() { UINode = ui::EUINode::UITip; }

    void Dispose() override;

protected:
    void Awake() override;

private:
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

    // Shows or hides the part for decorations, which has buttons and fields of its own.
    void OnDecorationsClick();

    // Has to be called again after each change of the time's source.
    void ShowTimeState();
    void RefreshRoleSpeedInfo();

    // One row of the table. The handler is a pointer to a member, so it has to be called on a
    // window: (this->*run)().
    struct Command {
        ui::Outlet<engine::Button> button;
        void (GMUI::*run)();
    };
    // The click handlers keep references to these rows, so the table has to stay in place while
    // the window lives; being const, its rows cannot be exchanged either. The size is written out
    // and has to grow with the list: a 17th row does not compile, and a row too few would leave
    // one without a handler.
    const Command commands[16] = {{{this, "BtnAddGold"}, &GMUI::OnAddGoldClick},
                                  {{this, "BtnAddMoreGold"}, &GMUI::OnAddMoreGoldClick},
                                  {{this, "BtnAddDiamond"}, &GMUI::OnAddDiamondClick},
                                  {{this, "BtnJumpLevel"}, &GMUI::OnJumpLevelClick},
                                  {{this, "BtnKitchenFullLevel"}, &GMUI::OnKitchenFullLevelClick},
                                  {{this, "BtnAddTipsRate"}, &GMUI::OnAddTipsRateClick},
                                  {{this, "BtnPiggyBankFull"}, &GMUI::OnPiggyBankFullClick},
                                  {{this, "BtnPiggyBankReset"}, &GMUI::OnPiggyBankResetClick},
                                  {{this, "BtnResetActivityTime"}, &GMUI::OnResetActivityTimeClick},
                                  {{this, "BtnResetActivityPrepareTime"}, &GMUI::OnResetActivityPrepareTimeClick},
                                  {{this, "BtnResetPublicityTime"}, &GMUI::OnResetPublicityTimeClick},
                                  {{this, "BtnResetPublicityColdTime"}, &GMUI::OnResetPublicityColdTimeClick},
                                  {{this, "BtnShowFortuneCat"}, &GMUI::OnShowFortuneCatClick},
                                  {{this, "BtnHideFortuneCat"}, &GMUI::OnHideFortuneCatClick},
                                  {{this, "ImgChangeTimeState"}, &GMUI::OnChangeTimeStateClick},
                                  {{this, "BtnDecorations"}, &GMUI::OnDecorationsClick}};
    ui::Outlet<engine::Button> mask{this, "Mask"};
    // Fields for numbers. They are read at the press, so typing alone has no effect.
    ui::Outlet<engine::InputField> inputAddGold{this, "InputAddGold"}, inputAddDiamond{this, "InputAddDiamond"},
        inputJumpLevel{this, "InputJumpLevel"}, inputPiggyBankResetTime{this, "InputPiggyBankResetTime"},
        inputResetActivityTime{this, "InputResetActivityTime"},
        inputResetActivityPrepareTime{this, "InputResetActivityPrepareTime"},
        inputResetPublicityTime{this, "InputResetPublicityTime"},
        inputResetPublicityColdTime{this, "InputResetPublicityColdTime"},
        inputShowFortuneCat{this, "InputShowFortuneCat"};
    ui::Outlet<engine::Label> goldTipRateText{this, "TxtGoldTipRate"}, orderSpeedText{this, "TxtOrderSpeed"},
        roleSpedInfoText{this, "TxtRoleSpedInfo"}, timeStateText{this, "TxtTimeState"};
    // Bound, hidden and disposed of by this window's own Awake and Dispose.
    ui::PlacedItem<DecorationGMItem> decorations{this, "DecorationGMItem"};
};

}  // namespace game
