/*
 * Shows the activity's button with its countdown outside, and the way back, tasks and claimable
 * reward inside. ShowFor sets the buttons for the level, while listeners on ActivityControl and
 * TaskControl keep icon, time and reward up to date in between. The reward tip needs both sides,
 * so each stores its half and calls ShowReward.
 */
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

void ActivityEntry::Awake()
{
    ui::UIExtension::AddClick(activityButton, {this, [] { ActivityControl::I().HandleActivityClick(); }});
    ui::UIExtension::AddClick(activityBackButton, {this, [] { ActivityControl::I().ExitActivity(); }});
    ui::UIExtension::AddClick(activityTaskButton, {this, [] { ui::UIModule::I().Show<ActivityTaskUI>(); }});
    ui::UIExtension::AddClick(rewardTip, {this, [] { ui::UIModule::I().Show<ActivityTaskUI>(); }});
    listeners.Add<&Self::OnOpen>(this, &ActivityControl::activityOpenListeners);
    listeners.Add<&Self::OnPrepareTick>(this, &ActivityControl::prepareTickListeners);
    listeners.Add<&Self::OnProgressTick>(this, &ActivityControl::progressTickListeners);
    listeners.Add<&Self::OnReward>(this, &TaskControl::taskListeners);
}

void ActivityEntry::ShowFor(const HudLevel& level)
{
    // Kept because a reward may also arrive later, between two calls of ShowFor.
    isInActivity = level.isInActivity;
    activityButton.SetActive(level.isGuided && !isInActivity && ActivityControl::I().IsOpen());
    activityBackButton.SetActive(isInActivity);
    activityTaskButton.SetActive(isInActivity);
    ShowReward();
}

void ActivityEntry::OnOpen(int)
{
    const ActivityMapConfig* activity = ActivityControl::I().Config();
    // Without a configuration the icon stays as it was.
    if (activity) ui::UIExtension::SetSprite(activityIcon, activity->IconBtnResPath, "GameUI");
}

// Before the activity begins an icon stands in place of the time; OnProgressTick swaps them back.
void ActivityEntry::OnPrepareTick(int)
{
    activityTimeText.SetActive(false);
    timeIcon.SetActive(true);
}

void ActivityEntry::OnProgressTick(int seconds)
{
    activityTimeText.SetActive(true);
    timeIcon.SetActive(false);
    activityTimeText->SetText(TimeUtil::ParseActivityTimeSceondNoPadding(seconds));
}

void ActivityEntry::OnReward(const std::string& reward)
{
    std::string text = reward;
    // Done before the test for emptiness, so a text of nothing but line breaks counts as no
    // reward.
    std::erase(text, '\n');
    taskRewardText->SetText(text);
    hasReward = !text.empty();
    ShowReward();
}

}  // namespace game
