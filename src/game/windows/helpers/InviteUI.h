#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/player/saves/PlayerSaveData.h"
#include "resources/UILoads.h"
#include "ui/view/BaseItem.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// Who would like to help; who does, and for how long; or when others come. An offer has to be answered.
class InviteUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<InviteUI>& type)
    {
        type.Name("Game.UI.Helpers.InviteUI").Base<ui::BaseUI>();
    }
    InviteUI() { UINode = ui::EUINode::UIPopup; }
    void Dispose() override;

protected:
    void Awake() override;

private:
    void OnInvited() { CloseSelf(); }
    void OnStateChange(InviteState state);
    void ShowTitle(InviteState state) const;
    engine::Task<> ShowView(std::string path);

    ui::Outlet<engine::Button> closeButton{this, "BtnClose"};
    ui::Outlet<engine::Label> title{this, "TxtTitle"};
    ui::Outlet<engine::RectTransform> panel{this, "Panel"};
    ui::Outlet<> root{this, "AnimationRoot"};
    resources::UILoads::Handle load;
    std::unique_ptr<ui::BaseItem> view;
};

}  // namespace game
