#pragma once

#include <array>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/progression/decorations/DecorationMerge.h"
#include "game/windows/decorations/DecorationItem.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// Merges what is picked in the wardrobe, and reveals what has come of it.
class DecorationComposeUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<DecorationComposeUI>& type)
    {
        type.Name("Game.UI.Decoration.DecorationComposeUI").Base<ui::BaseUI>();
    }
    DecorationComposeUI();
    void Dispose() override;

protected:
    void Awake() override;
    void CloseBefore() override;

private:
    engine::Task<> PlayRevealSequence();
    static void SetItemData(DecorationItem& cell, const DecorationData& decoration);

    ui::Outlet<engine::Button> claimButton{this, "BtnClaim"};
    ui::Outlet<engine::Label> nameText{this, "TxtName"}, qualityText{this, "TxtQuality"};
    ui::Outlet<> revealed{this, "ContentStage2"}, light{this, "ImgLight"};
    std::optional<DecorationMerge::Result> result;
    std::array<ui::PlacedItem<DecorationItem>, 3> cells{
        {{this, "DecorationItemMain"}, {this, "DecorationItemPart1"}, {this, "DecorationItemPart2"}}};
};

}  // namespace game
