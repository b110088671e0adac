/*
 * Fills a window with the running activity's tasks and lets each row claim its reward. The
 * window's Awake gathers the task ids in its provider, and UpdateList then brings the rows up to
 * date. A row keeps its id and asks TaskControl for texts and state. A claim goes to TaskControl
 * together with a callback for the flying diamonds, and the row reads its state anew afterwards.
 */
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
    ui::UIExtension::AddClick(claimButton, Click::To<&ActivityTaskItem::OnClaimClick>(this));
}

void ActivityTaskItem::BindTask(int id)
{
    taskID = id;
    const auto [description, reward] = TaskControl::I().GetTaskDes(id);
    desText->SetText(description);
    rewardText->SetText(reward);
    RefreshTaskView();
}

void ActivityTaskItem::RefreshTaskView() const
{
    // Colour channels run from 0 to 1, hence the division: 0x82 is 130, and 130 / 255 gives about
    // 0.51.
    constexpr glm::vec4 kDone{0x7a / 255.0f, 0x57 / 255.0f, 0x59 / 255.0f, 1};
    constexpr glm::vec4 kOpen{0x82 / 255.0f, 0x82 / 255.0f, 0x82 / 255.0f, 1};
    const TaskState state = TaskControl::I().GetTaskState(taskID);
    const bool isCompleted = state == TaskState::Completed;
    // Completed shows no cover and a button that can be pressed; Claimed shows the cover and no
    // button; any other state shows the cover and a button that can't be pressed.
    cover.SetActive(!isCompleted);
    coverBack.SetActive(!isCompleted);
    claimButton.SetActive(state != TaskState::Claimed);
    claimText.SetPressable(claimButton, isCompleted);
    desText->SetColor(isCompleted ? kDone : kOpen);
}

void ActivityTaskItem::OnClaimClick()
{
    TaskControl::I().ClaimTaskReward(taskID, TaskControl::DiamondHandler::To<&ActivityTaskItem::FlyDiamonds>(this));
    // The state is read back from TaskControl rather than assumed, so the button changes only if
    // the claim changed the state.
    RefreshTaskView();
}

void ActivityTaskItem::FlyDiamonds(int count)
{
    FlyProp({.startPos = claimButton->GetTransform().Position(), .propNum = count});
}

// --- the window ------------------------------------------------------------------------------------------------

void ActivityTaskUI::Awake()
{
    ui::UIExtension::AddClick(closeButton, Click::To<&ActivityTaskUI::CloseSelf>(this));
    listeners.Add<&ActivityTaskUI::OnProgressCountdown>(this, &ActivityControl::progressTickListeners);
    // The listener writes only at the next tick; this call fills in the time at once.
    OnProgressCountdown(PlayerDataControl::I().ActivityRemain());
    list->InitRendererList<ActivityTaskItem>(tasks);
    // Without a running activity the title stays as it was and the list is empty.
    if (const ActivityMapConfig* activity = ActivityControl::I().Config()) {
        title->SetText(core::Lang{activity->ActivityName}.Value());
        for (const int id : TaskControl::I().GetTaskIDList(activity->ActivityTask)) tasks.datas.push_back({id});
    }
    tasks.UpdateList();
}

void ActivityTaskUI::OnProgressCountdown(int seconds)
{
    const std::string time = TimeUtil::ParseActivityTimeSceondNoPadding(seconds);
    timeText->SetText(engine::Format(core::Lang{"ActivityTaskUI.CountDown"}.Value(), time));
}

}  // namespace game
