/*
 * Declares the window of activity tasks and the row it repeats. The two meet in
 * ActivityTaskItem::Tasks: the window owns this provider and fills it with task ids, while a row
 * takes a reference to it in OnCreate and looks up its id by index in OnRenderer.
 */
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/progression/activities/Tasks.h"
#include "game/windows/widgets/TwoLabels.h"
#include "ui/lists/DynamicList.h"
#include "ui/lists/DynamicListProvider.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// One task: what is to be done, its reward, and the button that claims it.
class ActivityTaskItem : public ui::DynamicBaseItem {
public:
    struct Data {
        int taskID = 0;
    };
    using Tasks = ui::DynamicListProvider<Data>;

    // The cast is unchecked, so the list that creates this row must be given an
    // ActivityTaskItem::Tasks. OnRenderer needs the reference that is stored here.
    void OnCreate(ui::IDynamicListProvider& provider) override { tasks = static_cast<Tasks&>(provider); }
    void OnRenderer(int index) override { BindTask(tasks->GetData(index).taskID); }

protected:
    void Awake() override;

private:
    void BindTask(int id);
    void RefreshTaskView() const;
    void OnClaimClick();
    void FlyDiamonds(int count);

    ui::Outlet<engine::Label> desText{this, "TxtDes"}, rewardText{this, "TxtReward"};
    ui::Outlet<engine::Button> claimButton{this, "BtnClaimed"};
    ui::Outlet<> cover{this, "ImgDisable"}, coverBack{this, "ImgDisableBG"};
    TwoLabels claimText{this, "TxtUnlock", "TxtUnlockDisable"};
    engine::Ref<Tasks> tasks;
    // The task bound last, on which a refresh or a claim acts; 0 until the first BindTask.
    int taskID = 0;
};

/// The tasks of the running activity, and how long there is for them.
class ActivityTaskUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<ActivityTaskUI>& type)
    {
        type.Name("Game.UI.Activity.ActivityTaskUI").Base<ui::BaseUI>();
    }
    ActivityTaskUI() { UINode = ui::EUINode::UIPopup; }

protected:
    void Awake() override;

private:
    void OnProgressCountdown(int seconds);
    ui::Outlet<engine::Label> title{this, "TxtTitle"}, timeText{this, "TxtTaskTime"};
    ui::Outlet<engine::Button> closeButton{this, "BtnClose"};
    ui::ListOutlet<ActivityTaskItem> list{this, "Content"};
    // The rows refer to this provider, so its entries must be in place before UpdateList is
    // called.
    ActivityTaskItem::Tasks tasks;
};

}  // namespace game
