#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/windows/decorations/DecorationAbilityItem.h"
#include "game/windows/decorations/DecorationItem.h"
#include "game/windows/hud/Counters.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// Name, quality, level and percentage of a decoration, also of one that isn't the player's.
class DecorationWithoutPropertyDetailUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<DecorationWithoutPropertyDetailUI>& type)
    {
        type.Name("Game.UI.Decoration.DecorationWithoutPropertyDetailUI").Base<ui::BaseUI>();
    }
    DecorationWithoutPropertyDetailUI();
    void Dispose() override;

protected:
    void Awake() override;
    virtual void RefreshLevelInfo();
    /// As it is now: the piece in the player's list, or else what the window was opened with.
    DecorationData Shown() const;

private:
    ui::Outlet<engine::Button> closeButton{this, "BtnClose"};
    ui::Outlet<engine::Label> nameText{this, "TxtName"}, qualityText{this, "TxtQuality"},
        abilityText{this, "TxtAbility"};
    ui::PlacedItem<DecorationItem> cell{this, "DecorationItem"};
};

/// The same with special properties. One's own pieces are worn and levelled up here.
class DecorationDetailUI : public DecorationWithoutPropertyDetailUI {
public:
    static void Describe(engine::TypeBuilder<DecorationDetailUI>& type)
    {
        type.Name("Game.UI.Decoration.DecorationDetailUI").Base<DecorationWithoutPropertyDetailUI>();
    }
    DecorationDetailUI() { OpenAnim = CloseAnim = ui::EUIAnim::None; }
    void Dispose() override;

protected:
    void Awake() override;
    void CloseBefore() override;
    void RefreshLevelInfo() override;

private:
    void OnLevelUpClick();
    void OnEquipClick();
    void OnResetClick();
    void OnDecorationBeReset() { RefreshLevelInfo(); }

    ui::Outlet<engine::Button> equipButton{this, "BtnEquip"}, unEquipButton{this, "BtnUnEquip"},
        levelUpButton{this, "BtnLevelUp"}, resetButton{this, "BtnReset"};
    ui::Outlet<engine::Label> raiseNumText{this, "TxtRaiseNum"}, levelUpText{this, "TxtLevelUp"};
    ui::Outlet<engine::RectTransform> panel{this, "Panel"};
    ui::Outlet<DecorationAbilityItem> abilityOriginal{this, "DecorationAbilityItem"};
    ui::PlacedItem<DiamondItem> diamonds{this, "DiamondItem"};
    std::vector<std::unique_ptr<DecorationAbilityItem>> abilities;
};

}  // namespace game
