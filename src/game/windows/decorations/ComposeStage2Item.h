/*
 * Declares the panel of a merge: slots for the picked pieces, the product and the ability it
 * gains. SetData is the way in for new picks and can be called again whenever they change.
 */
#pragma once

#include <array>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/windows/decorations/DecorationAbilityItem.h"
#include "game/windows/decorations/DecorationItem.h"
#include "game/windows/widgets/TwoLabels.h"

namespace game {

/// The pieces that are picked for a merge, and what will come of it.
class ComposeStage2Item : public ui::BaseItem {
public:
    void SetData(const std::vector<int>& picked);  ///< without any it hides
    void Dispose() override;

protected:
    void Awake() override;

private:
    void ShowComposeSlots(const std::vector<int>& picked);
    // Takes a copy, because it is turned into the product while the player's piece must stay as it
    // is.
    void ShowComposeResult(DecorationData result);

    // The order is that of the picks, and the array's size is also the number of pieces a merge
    // needs.
    std::array<ui::PlacedItem<DecorationItem>, 3> slots{{{this, "ItemMain"}, {this, "Item1"}, {this, "Item2"}}};
    ui::PlacedItem<DecorationItem> product{this, "ItemParent"};
    ui::PlacedItem<DecorationAbilityItem> ability{this, "DecorationAbilityItem"};
    ui::Outlet<engine::Label> nameText{this, "TxtName"}, additionFromText{this, "TxtAdditionFrom"},
        additionToText{this, "TxtAdditionTo"};
    ui::Outlet<engine::Button> combineButton{this, "BtnCombine"};
    ui::Outlet<> newMark{this, "ImgNew"};
    TwoLabels combineText{this, "TxtBtnDes", "TxtBtnDesDisable"};
    std::size_t shownCount = 0;
};

}  // namespace game
