#pragma once

#include <array>

#include "core/messages/MsgDispatcher.h"
#include "engine/ui/PointerHandlers.h"
#include "game/windows/decorations/ComposeStage2Item.h"
#include "game/windows/decorations/DecorationDisplay.h"
#include "game/windows/decorations/DecorationItem.h"
#include "game/windows/hud/Counters.h"
#include "game/windows/widgets/ShopCover.h"
#include "resources/UILoads.h"
#include "ui/lists/DynamicListProvider.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// The wardrobe: the cat as it is dressed, and all pieces of one kind. In its merge mode one picks three equal ones.
class DecorationUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<DecorationUI>& type)
    {
        type.Name("Game.UI.Decoration.DecorationUI").Base<ui::BaseUI>();
    }
    DecorationUI();
    void Refresh() override;
    void Dispose() override;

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
    void SelectTab(DecorationType type);
    void ShowTabList();
    void RefreshMerge();
    void OnChange(core::MessageArgs);
    engine::Task<> RefreshSoon();

    GoldItem gold;
    DiamondItem diamonds;
    ComposeStage2Item composeStage;
    std::array<DecorationItem, 3> equipSlotItems;
    Rows rows;
    DecorationType currentType = DecorationType::Cloth;
    resources::UILoads::Handle stageLoad;
    engine::Ref<DecorationDisplay> stage;
    bool isStale = false;
    ShopCover cover;
};

}  // namespace game
