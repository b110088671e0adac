#pragma once

#include "engine/ui/Layout.h"
#include "game/windows/hud/Counters.h"
#include "game/windows/hud/HudEntry.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// Over the shop: what the player has, and what can be done next. Each feature has an entry of its own.
class GameUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<GameUI>& type) { type.Name("Game.UI.Hud.GameUI").Base<ui::BaseUI>(); }
    GameUI();
    void Dispose() override;

    /// Shows the buttons that this level has.
    void BtnSortByCurLevel();
    /// Also before all others are there.
    const engine::SceneObject* ShowFacilityButton() const;
    /// Counters and buttons that are shown, or all of them, in the picture's pixels.
    std::vector<engine::Rect> Places(engine::SceneObject::Search which) const;

protected:
    void Awake() override;

private:
    void OnLevelChange();
    void ArrangeRow(int level) const;
    std::vector<engine::Rect> AllPlaces() const;

    ui::PlacedItem<GoldItem> gold{this, "GoldItem"};
    ui::PlacedItem<DiamondItem> diamonds{this, "DiamondItem"};
    ui::Outlet<engine::LineLayout> row{this, "BtnsParent"};  ///< of these four
    ui::Outlet<> buffs{this, "BtnShopBuff"}, expand{this, "BtnExpand"}, video{this, "BtnBuffVideo"},
        facility{this, "BtnShopFacility"};
    std::vector<std::unique_ptr<HudEntry>> entries;
};

}  // namespace game
