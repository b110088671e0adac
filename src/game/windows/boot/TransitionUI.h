#pragma once

#include "engine/ui/Image.h"
#include "game/windows/widgets/FloatText.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// Covers the way to the next shop of the same chapter. Stays until that shop is there and this has been seen.
class TransitionUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<TransitionUI>& type)
    {
        type.Name("Game.UI.MainMenu.TransitionUI").Base<ui::BaseUI>();
    }
    TransitionUI() { UINode = ui::EUINode::UIMessage; }
    void MarkSceneLoaded() { m_sceneReady = true; }

protected:
    void Awake() override;
    void CloseBefore() override;

private:
    engine::Task<> PlayIntro();
    engine::Task<> WaitForClose();

    ui::Outlet<engine::Image> ImgCurrent{this, "ImgCurrent"}, ImgArrow{this, "ImgArrow"}, ImgNext{this, "ImgNext"};
    ui::Outlet<game::FloatText> FloatText{this, "FloatText"};
    ui::Outlet<engine::RawImage> ImgBG{this, "ImgBG"};
    ui::UIExtension::LoadHandle background;
    bool m_sceneReady = false;
};

}  // namespace game
