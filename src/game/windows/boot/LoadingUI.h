#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// Covers the screen while the game boots; the bar creeps on by itself, and no sound is heard. Goes once the shop is
/// there.
class LoadingUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<LoadingUI>& type)
    {
        type.Name("Game.UI.MainMenu.LoadingUI").Base<ui::BaseUI>();
    }
    LoadingUI() { UINode = ui::EUINode::UIMessage; }
    ~LoadingUI() override;
    /// The bar follows what is being downloaded, from 0 to 1.
    void ShowDownload(float part);
    /// The game can't go on without this; the player learns of it here.
    static void ShowMissing(const std::string& content);

protected:
    void Awake() override;

private:
    void OnConfigLoadOver();
    void OnSceneLoaded();
    void OnLoadingFinished();
    void CreepOn();
    engine::Tween FillTo(float value);

    ui::Outlet<engine::Slider> slider{this, "Slider"};
    ui::Outlet<engine::Label> title{this, "TxtTitle"};
    engine::Tween filling;
};

}  // namespace game
