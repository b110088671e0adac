#include "game/windows/hud/entries/ActivityEntry.h"

#include "game/player/TimeUtil.h"
#include "game/progression/activities/ActivityControl.h"
#include "game/progression/activities/TaskControl.h"
#include "game/windows/activities/ActivityTaskUI.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Self = ActivityEntry;

}  // namespace

ActivityEntry::ActivityEntry(const ui::UIObject& hud) : HudEntry(hud)
{
    OnClick("BtnActivity", {this, [] { ActivityControl::I().HandleActivityClick(); }});
    OnClick("BtnActivityBack", {this, [] { ActivityControl::I().ExitActivity(); }});
    OnClick("BtnActivityTask", {this, [] { ui::UIModule::I().Show<ActivityTaskUI>(); }});
    listeners.Add<&Self::OnOpen>(this, &ActivityControl::activityOpenListeners);
    listeners.Add<&Self::OnPrepareTick>(this, &ActivityControl::prepareTickListeners);
    listeners.Add<&Self::OnProgressTick>(this, &ActivityControl::progressTickListeners);
    listeners.Add<&Self::OnReward>(this, &TaskControl::taskListeners);
    OnOpen(ActivityControl::I().CurActivityID());
    OnReward(TaskControl::I().CurrentCompletedTaskText());
}

void ActivityEntry::ShowFor(const HudLevel& level)
{
    isInActivity = level.isInActivity;
    Show("BtnActivity", level.isGuided && !isInActivity && ActivityControl::I().IsOpen());
    Show("BtnActivityBack", isInActivity);
    Show("BtnActivityTask", isInActivity);
    ShowReward();
}

void ActivityEntry::OnOpen(int)
{
    const ActivityMapConfig* activity = ActivityControl::I().Config();
    if (activity)
        ui::UIExtension::SetSprite(hud.Get<engine::Image>("ImgActivityIcon"), activity->IconBtnResPath, "GameUI");
}

void ActivityEntry::OnPrepareTick(int)
{
    Show("TxtActicityTime", false);
    Show("ImgTimeIcon", true);
}

void ActivityEntry::OnProgressTick(int seconds)
{
    Show("TxtActicityTime", true);
    Show("ImgTimeIcon", false);
    SetText("TxtActicityTime", TimeUtil::ParseActivityTimeSceondNoPadding(seconds));
}

void ActivityEntry::OnReward(const std::string& reward)
{
    std::string text = reward;
    std::erase(text, '\n');
    SetText("TxtTaskReward", text);
    hasReward = !text.empty();
    ShowReward();
}

}  // namespace game
