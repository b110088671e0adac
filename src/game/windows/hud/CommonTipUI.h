#pragma once

#include <deque>

#include "core/messages/MsgDispatcher.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Label.h"
#include "ui/view/BaseItem.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// Short notices. The tip window rises, stays a moment and goes; a new notice takes the place of the one that shows.
class CommonTipUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<CommonTipUI>& type)
    {
        type.Name("Game.UI.Hud.CommonTipUI").Base<ui::BaseUI>();
    }
    CommonTipUI() { UINode = ui::EUINode::UITip; }
    ~CommonTipUI() override;

    void ShowWindowTip(const std::string& text, engine::Callback<void()> closed = {});
    void RefreshTip(const std::string& text);
    void Close();

protected:
    void InitializeComponent() override;
    void Awake() override;

private:
    void OnAddTip(core::MessageArgs arguments);
    void OnHideCommonTip(core::MessageArgs) { Close(); }

    engine::Ref<engine::SceneObject> window;
    engine::Ref<engine::Label> TxtContent;
    engine::Callback<void()> closeAction;
    engine::Tween rising;
};

}  // namespace game
