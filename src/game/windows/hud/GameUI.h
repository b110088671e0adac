#pragma once

#include "core/messages/MsgDispatcher.h"
#include "engine/ui/Button.h"
#include "game/windows/hud/Counters.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// Over the shop: what the player has, and what can be done next.
class GameUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<GameUI>& type) { type.Name("Game.UI.Hud.GameUI").Base<ui::BaseUI>(); }
    GameUI() { UINode = ui::EUINode::UIPopup; }
    void Dispose() override;

    // Where flying rewards go.
    glm::vec3 GetGoldPos() const { return gold.GetIconPos(); }
    glm::vec3 GetDiamondPos() const { return diamonds.GetIconPos(); }

protected:
    void InitializeComponent() override;
    void Awake() override;

private:
    void BtnSortByCurLevel();  ///< shows the buttons that this level has
    void OnSceneLoaded(core::MessageArgs) { BtnSortByCurLevel(); }
    void OnShopExpandAble(core::MessageArgs arguments);
    void OnExpandClick();

    GoldItem gold;
    DiamondItem diamonds;
    engine::Ref<engine::Button> BtnExpand;
};

}  // namespace game
