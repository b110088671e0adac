#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// Which activity comes next, and when. Opened with the number of one that is over, it says so, covers its shop, and
/// leads home when it is closed.
class ActivityEventUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<ActivityEventUI>& type)
    {
        type.Name("Game.UI.Activity.ActivityEventUI").Base<ui::BaseUI>();
    }
    ActivityEventUI();

protected:
    void Awake() override;
    void CloseBefore() override;

private:
    void ActivityEnd(int id);
    void ShowActivityHeader(int id);
    void OnPrepareCountdown(int seconds);
    void OnProgress(int seconds);
    ui::Outlet<engine::Label> title{this, "TxtTitle"}, timeText{this, "TxtTaskTime"}, desText{this, "TxtTaskDes"};
    ui::Outlet<engine::RawImage> icon{this, "ImgActivityIcon"};
    ui::Outlet<engine::Button> confirmButton{this, "BtnConfirm"};
    bool isEnded = false;
};

}  // namespace game
