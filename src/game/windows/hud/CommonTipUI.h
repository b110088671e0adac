#pragma once

#include <memory>
#include <vector>

#include "core/messages/MsgDispatcher.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Label.h"
#include "ui/view/BaseItem.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// A text that rises and is gone.
class CommonTipItem : public ui::BaseItem {
public:
    void Display(const std::string& text, engine::Callback<void()> over);

protected:
    void InitializeComponent() override { TxtContent = Get<engine::Label>("TxtContent"); }

private:
    engine::Ref<engine::Label> TxtContent;
};

/// Short notices. The tip window rises, stays a moment and goes; a new notice takes the place of the one that shows.
class CommonTipUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<CommonTipUI>& type)
    {
        type.Name("Game.UI.Hud.CommonTipUI").Base<ui::BaseUI>();
    }
    CommonTipUI() { UINode = ui::EUINode::UITip; }

    void ShowWindowTip(const std::string& text, engine::Callback<void()> closed = {});
    void RefreshTip(const std::string& text);
    void Close();
    void ShowTip(const std::string& text);  ///< a floating one; several can be in the air

protected:
    void InitializeComponent() override;
    void Awake() override;

private:
    void OnAddTip(core::MessageArgs arguments);
    void OnHideCommonTip(core::MessageArgs) { Close(); }

    engine::Ref<engine::SceneObject> window, tipOriginal;
    engine::Ref<engine::Label> TxtContent;
    engine::Callback<void()> closeAction;
    engine::Tween rising;
    std::vector<std::unique_ptr<CommonTipItem>> tips;
};

}  // namespace game
