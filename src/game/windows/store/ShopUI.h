#pragma once

#include <array>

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
    std::array<std::pair<const char*, ui::BaseItem*>, 7> Parts();

    SuitCasesItem boxes;
    SpecialIffersItem packs;
    PiggyBankItem piggyBank;
    BoostersItem boosters;
    GemsItem gems;
    GoldItem gold;
    DiamondItem diamonds;
    ShopCover cover;
};

}  // namespace game
