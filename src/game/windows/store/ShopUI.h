#pragma once

#include <array>

#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "game/windows/hud/Counters.h"
#include "game/windows/store/BoostersItem.h"
#include "game/windows/store/GemsItem.h"
#include "game/windows/store/PiggyBankItem.h"
#include "game/windows/store/SpecialIffersItem.h"
#include "game/windows/store/SuitCasesItem.h"
#include "game/windows/widgets/ShopCover.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// The store. Each of its parts fills itself.
class ShopUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<ShopUI>& type) { type.Name("Game.UI.Store.ShopUI").Base<ui::BaseUI>(); }
    ShopUI() { UINode = ui::EUINode::UIPopup; }
    void Dispose() override;

    enum Navigation { None, PiggyBank, Diamond };  ///< its argument; none: the top
    engine::Task<> NavigationTo(int place);
    /// Opens it there, or scrolls to it.
    static void ShowAt(Navigation place);

protected:
    void Awake() override;
    void CloseBefore() override { cover.Hide(false); }

private:
    ui::Outlet<engine::Button> closeButton{this, "BtnClose"};
    ui::Outlet<engine::ScrollView> scrollView{this, "ScrollView"};
    ui::PlacedItem<SuitCasesItem> boxes{this, "SuitCasesItem"};
    ui::PlacedItem<SpecialIffersItem> packs{this, "SpecialIffersItem"};
    ui::PlacedItem<PiggyBankItem> piggyBank{this, "PiggyBankItem"};
    ui::PlacedItem<BoostersItem> boosters{this, "BoostersItem"};
    ui::PlacedItem<GemsItem> gems{this, "GemsItem"};
    ui::PlacedItem<GoldItem> gold{this, "GoldItem"};
    ui::PlacedItem<DiamondItem> diamonds{this, "DiamondItem"};
    ShopCover cover;
};

}  // namespace game
