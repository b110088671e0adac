#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/windows/BaseUI.h"

namespace game {

// What covers the change from one shop to the next. Each stays until the new shop is there and it has been seen.

/// To the next shop of the same chapter.
class TransitionUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<TransitionUI>& type)
    {
        type.Name("Game.UI.MainMenu.TransitionUI").Base<ui::BaseUI>();
    }
    TransitionUI() { UINode = ui::EUINode::UIMessage; }
    void MarkSceneLoaded() { sceneReady = true; }

protected:
    void InitializeComponent() override;
    void Awake() override;
    void CloseBefore() override;

private:
    engine::Task<> PlayIntro();
    engine::Ref<engine::Image> ImgCurrent, ImgArrow, ImgNext;
    engine::Ref<engine::Label> FloatText;
    bool sceneReady = false;
};

/// To another chapter.
class TransitionChapterUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<TransitionChapterUI>& type)
    {
        type.Name("Game.UI.MainMenu.TransitionChapterUI").Base<ui::BaseUI>();
    }
    TransitionChapterUI() { UINode = ui::EUINode::UIMessage; }
    void EnterCloseState() { closeRequested = true; }

protected:
    void Awake() override;

private:
    engine::Task<> Play();
    bool closeRequested = false;
};

}  // namespace game
