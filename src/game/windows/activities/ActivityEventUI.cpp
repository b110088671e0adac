/*
 * Shows either the countdown to an activity or the word that one is over; the number passed at
 * opening decides which. A nonzero number takes the end path in Awake and returns before a
 * listener is added, so that text stays put. With zero, ActivityControl drives the window: its
 * events fill in name and icon, rewrite the countdown and close the window once progress ticks
 * arrive.
 */
#include "game/windows/activities/ActivityEventUI.h"

#include "core/data/Lang.h"
#include "engine/base/Format.h"
#include "engine/ui/Label.h"
#include "game/base/ConfigMgr.h"
#include "game/player/PlayerDataControl.h"
#include "game/player/TimeUtil.h"
#include "game/progression/activities/ActivityControl.h"
#include "game/windows/activities/ActivityTaskUI.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Self = ActivityEventUI;

}  // namespace

ActivityEventUI::ActivityEventUI()
{
    UINode = ui::EUINode::UIAlert;
    OpenAnim = ui::EUIAnim::FadeIn;
    CloseAnim = ui::EUIAnim::FadeOut;
}

void ActivityEventUI::Awake()
{
    ui::UIExtension::AddClick(confirmButton, ui::UIExtension::Action::To<&Self::CloseSelf>(this));
    ui::UIModule::I().Close<ActivityTaskUI>();
    if (const int over = GetArg<int>()) return ActivityEnd(over);
    listeners.Add<&Self::ShowActivityHeader>(this, &ActivityControl::activityOpenListeners);
    listeners.Add<&Self::OnPrepareCountdown>(this, &ActivityControl::prepareTickListeners);
    listeners.Add<&Self::OnProgress>(this, &ActivityControl::progressTickListeners);
}

void ActivityEventUI::ActivityEnd(int id)
{
    // CloseBefore reads this flag, and it is set on this path alone, so closing a mere countdown
    // never leaves an activity.
    isEnded = true;
    ShowActivityHeader(id);
    timeText.SetActive(false);
    desText.SetActive(true);
    if (const ActivityMapConfig* activity = ConfigMgr::Instance().dicActivityMap.Find(id))
        desText->SetText(core::Lang{activity->ActivityDes}.Value());
}

void ActivityEventUI::ShowActivityHeader(int id)
{
    const ActivityMapConfig* activity = ConfigMgr::Instance().dicActivityMap.Find(id);
    // An id without a row in the config leaves title and icon as they were.
    if (!activity) return;
    ui::UIExtension::SetTextures(icon, activity->IconResPath);
    title->SetText(core::Lang{activity->ActivityName}.Value());
}

void ActivityEventUI::OnPrepareCountdown(int seconds)
{
    const std::string time = TimeUtil::ParseActivityTimeSceondNoPadding(seconds);
    timeText.SetActive(true);
    timeText->SetText(engine::Format(core::Lang{"ActivityEventUI.CountDown"}.Value(), time));
    // The tick with 0 seconds still writes its text, then closes the window.
    if (seconds == 0) CloseSelf();
}

/// The activity has begun without a last second of its announcement, since the game was paused.
void ActivityEventUI::OnProgress(int) { CloseSelf(); }

/// A change of levels that closes it is on its way already.
void ActivityEventUI::CloseBefore()
{
    // The exchange comes first and clears the flag even while the scene is being cleared, so a
    // second call can't exit again.
    if (std::exchange(isEnded, false) && !LevelControl::I().IsClearScene()) ActivityControl::I().ExitActivity();
}

}  // namespace game
