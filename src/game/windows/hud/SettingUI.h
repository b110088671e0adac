/*
 * Declares a popup whose fields are bound by name to its layout. The page buttons sit in a table
 * with their functions, so Awake can wire them in one loop, while the switches share one change
 * handler. Between OpenLater and Dispose the window holds the game paused.
 */
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Toggle.h"
#include "sdk/SDKOpenFunction.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// Switches vibration, sounds and music, and leads to the platform's pages. The game stands still meanwhile.
class SettingUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<SettingUI>& type)
    {
        type.Name("Game.UI.Hud.SettingUI").Base<ui::BaseUI>();
    }
    SettingUI() { UINode = ui::EUINode::UIPopup; }
    void Dispose() override;

protected:
    void Awake() override;
    void OpenLater() override;

private:
    void FitPanel() const;
    // Shows the mark when on and the background when off. Awake and the change handler both call
    // it.
    static void ShowState(const engine::Toggle& toggle);
    void OnSettingToggleChanged(bool on, engine::Toggle& toggle);
    static void OnRestoreBuyClick();
    static void OnShareClick();

    // Ties a button in the layout to the platform function that it opens.
    struct PageButton {
        ui::Outlet<engine::Button> button;
        sdk::SDKOpenFunction function;
    };
    // A further page needs the array's size raised too, or it won't compile.
    const PageButton pages[5] = {{{this, "btnPrivacyPolicy"}, sdk::SDKOpenFunction::ShowPolicy},
                                 {{this, "btnUserAgreement"}, sdk::SDKOpenFunction::ShowUserProtocol},
                                 {{this, "btnGDPR"}, sdk::SDKOpenFunction::GDPRUser},
                                 {{this, "btnFeedback"}, sdk::SDKOpenFunction::ShowFeedback},
                                 {{this, "btnShare"}, sdk::SDKOpenFunction::ShowShare}};
    ui::Outlet<engine::Button> closeButton{this, "BtnClose"}, restore{this, "btnRestoreBuy"};
    ui::Outlet<engine::Toggle> vibration{this, "TogVibra"}, sound{this, "TogSound"}, music{this, "TogBGM"};
    ui::Outlet<engine::RectTransform> panel{this, "Panel"};
    ui::Outlet<engine::GridLayout> pageGrid{this, "Pages"};
    // True while a pause of this window's own is still to be ended.
    bool paused = false;
};

}  // namespace game
