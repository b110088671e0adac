#pragma once

#include <memory>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/view/BaseItem.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// A text that rises and is gone.
class CommonTipItem : public ui::BaseItem {
public:
    void Display(const std::string& text, engine::Callback<void()> over);

private:
    ui::Outlet<engine::Label> TxtContent{this, "TxtContent"};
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
    void Awake() override;

private:
    void OnAddTip(const std::string& text);
    void OnHideCommonTip() { Close(); }

    ui::Outlet<> window{this, "CommonTipWindow"};
    ui::Outlet<CommonTipItem> tipOriginal{this, "CommonTipItem"};
    ui::Outlet<engine::Button> mask{this, "Mask"};
    ui::Outlet<engine::Label> TxtContent{this, "TxtContent"};
    engine::Callback<void()> closeAction;
    engine::Tween rising;
    std::vector<std::unique_ptr<CommonTipItem>> tips;
};

}  // namespace game
