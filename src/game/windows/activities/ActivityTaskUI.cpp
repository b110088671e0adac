#include "game/windows/activities/ActivityTaskUI.h"

#include "core/data/Lang.h"
#include "engine/base/Format.h"
#include "engine/ui/Label.h"
#include "game/base/FlyPropData.h"
#include "game/player/PlayerDataControl.h"
#include "game/player/TimeUtil.h"
#include "game/progression/activities/ActivityControl.h"
#include "game/progression/activities/TaskControl.h"
#include "game/windows/widgets/TwoLabels.h"
#include "ui/extension/UIExtension.h"

namespace game {
namespace {

using Click = ui::UIExtension::Action;

}  // namespace

// --- a task ----------------------------------------------------------------------------------------------------

void ActivityTaskItem::Awake()
{
    ui::UIExtension::AddClick(Get<engine::Button>("BtnClaimed"), Click::To<&ActivityTaskItem::OnClaimClick>(this));
}

void ActivityTaskItem::BindTask(int id)
{
    taskID = id;
    const auto [description, reward] = TaskControl::I().GetTaskDes(id);
    Get<engine::Label>("TxtDes")->SetText(description);
    Get<engine::Label>("TxtReward")->SetText(reward);
    RefreshTaskView();
}

void ActivityTaskItem::RefreshTaskView() const
{
    constexpr glm::vec4 kDone{0x7a / 255.0f, 0x57 / 255.0f, 0x59 / 255.0f, 1};
    constexpr glm::vec4 kOpen{0x82 / 255.0f, 0x82 / 255.0f, 0x82 / 255.0f, 1};
    const TaskState state = TaskControl::I().GetTaskState(taskID);
    const bool isCompleted = state == TaskState::Completed;
    Get("ImgDisable")->SetActive(!isCompleted);
    Get("ImgDisableBG")->SetActive(!isCompleted);
    Get("BtnClaimed")->SetActive(state != TaskState::Claimed);
    SetPressable(*this, "BtnClaimed", "TxtUnlock", isCompleted);
    Get<engine::Label>("TxtDes")->SetColor(isCompleted ? kDone : kOpen);
}

void ActivityTaskItem::OnClaimClick()
{
    TaskControl::I().ClaimTaskReward(taskID, TaskControl::DiamondHandler::To<&ActivityTaskItem::FlyDiamonds>(this));
    RefreshTaskView();
}

void ActivityTaskItem::FlyDiamonds(int count)
{
    FlyProp({.startPos = Get("BtnClaimed")->transform.Position(), .propNum = count});
}

// --- the window ------------------------------------------------------------------------------------------------

void ActivityTaskUI::Awake()
{
    ui::UIExtension::AddClick(Get<engine::Button>("BtnClose"), Click::To<&ActivityTaskUI::CloseSelf>(this));
    listeners.Add<&ActivityTaskUI::OnProgressCountdown>(this, &ActivityControl::progressTickListeners);
    OnProgressCountdown(PlayerDataControl::I().ActivityRemain());
    Get<ui::DynamicList>("Content")->InitRendererList<ActivityTaskItem>(tasks);
    if (const ActivityMapConfig* activity = ActivityControl::I().Config()) {
        Get<engine::Label>("TxtTitle")->SetText(core::Lang{activity->ActivityName}.Value());
        for (const int id : TaskControl::I().GetTaskIDList(activity->ActivityTask)) tasks.datas.push_back({id});
    }
    tasks.UpdateList();
}

void ActivityTaskUI::OnProgressCountdown(int seconds)
{
    const std::string time = TimeUtil::ParseActivityTimeSceondNoPadding(seconds);
    Get<engine::Label>("TxtTaskTime")->SetText(engine::Format(core::Lang{"ActivityTaskUI.CountDown"}.Value(), time));
}

}  // namespace game
