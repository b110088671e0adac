/*
 * Declares a window that shows a dressed cat, a tab and a slot for each of three kinds of pieces,
 * and a list of pieces. The table of kinds ties each type to its tab and slot, so that code can
 * walk over it instead of naming the three one by one. Outlets are tied to objects of the view by
 * name. Methods that return tasks can wait over several frames, and the members hold the window's
 * state meanwhile.
 */
#pragma once

#include <array>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/ui/Toggle.h"
#include "game/windows/decorations/ComposeStage2Item.h"
#include "game/windows/decorations/DecorationDisplay.h"
#include "game/windows/decorations/DecorationItem.h"
#include "game/windows/hud/Counters.h"
#include "game/windows/widgets/ShopCover.h"
#include "game/windows/widgets/TouchImage.h"
#include "resources/UILoads.h"
#include "ui/lists/DynamicList.h"
#include "ui/lists/DynamicListProvider.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// A kind of pieces to choose. Its mark says that one of them is new or can be merged.
class DecorationTab : public ui::BaseItem {
public:
    // Looked up anew at each call through gameObject, so the item has to be bound to its view
    // first.
    engine::Toggle* Toggle() const { return gameObject->GetComponent<engine::Toggle>(); }
    void SetMark(bool on) const { mark.SetActive(on); }

private:
    ui::Outlet<> mark{this, "ImgTip"};
};

/// The wardrobe: the cat as it is dressed, and all pieces of one kind. In its merge mode one picks three equal ones.
class DecorationUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<DecorationUI>& type)
    {
        type.Name("Game.UI.Decoration.DecorationUI").Base<ui::BaseUI>();
    }
    DecorationUI();
    void Refresh() override;
    void SelectTab(DecorationType type);
    void Dispose() override;

    // The flag starts as false, so whoever fills the rows has to set it for each piece that can be
    // merged.
    struct Row {
        DecorationData decoration;
        bool composeAble = false;
    };
    using Rows = ui::DynamicListProvider<Row>;

protected:
    void Awake() override;
    void OpenLater() override;
    void CloseBefore() override;

private:
    engine::Task<> ShowCat();
    void OnCatDrag(const engine::PointerEvent& event);
    void OnCloseClick();
    void SetComposeMode(bool on);
    void ShowTabList();
    void RefreshMerge();
    void OnChange();
    engine::Task<> RefreshSoon();

    struct Kind {
        DecorationType type;
        ui::PlacedItem<DecorationTab> tab;
        ui::PlacedItem<DecorationItem> slot;
    };
    // The strings have to match the names in the view, also in case: the enumerator is Handhold,
    // but the objects are TabHandHold and SlotHandHold. A new kind needs an entry here and a
    // larger array.
    std::array<Kind, 3> kinds{{{DecorationType::Cloth, {this, "TabCloth"}, {this, "SlotCloth"}},
                               {DecorationType::Hat, {this, "TabHat"}, {this, "SlotHat"}},
                               {DecorationType::Handhold, {this, "TabHandHold"}, {this, "SlotHandHold"}}}};
    ui::PlacedItem<GoldItem> gold{this, "GoldItem"};
    ui::PlacedItem<DiamondItem> diamonds{this, "DiamondItem"};
    ui::PlacedItem<ComposeStage2Item> composeStage{this, "ComposeStage2Item"};
    ui::Outlet<> dressing{this, "Normal"}, merging{this, "Compose"}, nothingPicked{this, "Stage1"},
        emptyState{this, "EmptyState"}, composeTip{this, "ImgComposeTip"};
    ui::Outlet<engine::Label> abilityText{this, "TxtAbility"};
    ui::Outlet<engine::RawImage> background{this, "RawImage"};
    // DecorationTab uses the name ImgTip too, for its mark; there the owner is the tab, here it is
    // the window.
    ui::Outlet<engine::Button> closeButton{this, "BtnClose"}, composeButton{this, "BtnCompose"},
        earningsButton{this, "ImgTip"};
    ui::Outlet<TouchImage> touch{this, "TouchImage"};
    ui::ListOutlet<DecorationItem> list{this, "Content"};
    Rows rows;
    // The same type as the first entry of kinds.
    DecorationType currentType = DecorationType::Cloth;
    resources::UILoads::Handle stageLoad;
    engine::Ref<DecorationDisplay> stage;
    bool isStale = false;
    ShopCover cover;
};

}  // namespace game
