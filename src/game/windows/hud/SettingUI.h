#pragma once

#include "engine/ui/Toggle.h"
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
    static void ShowState(const engine::Toggle& toggle);
    static void OnSettingToggleChanged(bool on, engine::Toggle& toggle);
    static void OnRestoreBuyClick();
    static void OnShareClick();
    bool paused = false;
};

}  // namespace game
