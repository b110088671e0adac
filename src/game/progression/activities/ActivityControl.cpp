/*
 * Runs an endless round of activities: each id in activityIDList has a Prepare phase, then
 * InProgress, and then comes the next id. OnInit builds the list and lets Resume catch up with the
 * time spent offline; CheckState starts the first activity when the needed level is reached. From
 * then on OnEverySecond counts down the time kept in PlayerDataControl and changes the phase. If
 * an activity ends while the player is on an activity map, hasLeftovers puts off the loss of
 * progress until Clear.
 */
#include "game/progression/activities/ActivityControl.h"

#include <algorithm>
#include <limits>

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/Contains.h"
#include "game/base/GameNames.h"
#include "game/base/LogColors.h"
#include "game/player/EverySecond.h"
#include "game/player/PlayerDataControl.h"
#include "game/player/ReportControl.h"
#include "game/player/TimeUtil.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Self = ActivityControl;
using core::CLog;
using engine::Format;

constexpr int kUnlockReport = 1001;  // among the events that are reported once

std::string ReportName(int id)
{
    const ActivityMapConfig* activity = ConfigMgr::Instance().dicActivityMap.Find(id);
    return activity ? activity->ReportEventName : "";
}

}  // namespace

// --- life ------------------------------------------------------------------------------------------------------

void ActivityControl::OnInit()
{
    listeners.Add<&Self::OnVehicleSpeedAddition>(this, GlobalEventType::VehicleSpeedAddition);
    if (const auto& settings = ConfigMgr::Instance().settingConfig) OpenLevel = settings->ActivityUnlockLevel;
    for (const auto& [id, activity] : ConfigMgr::Instance().dicActivityMap)
        if (activity.ActiveActivityMap != 0) activityIDList.push_back(id);
    // Without an activity the feature stays shut: no ordinary level reaches this one, so
    // CheckState doesn't get to activityIDList.front() on an empty list.
    if (activityIDList.empty()) {
        OpenLevel = std::numeric_limits<int>::max();
        return CLog::Error("未找到任何激活的地图，请检查活动地图配置");
    }
    if (PlayerDataControl::I().ActivityID() != 0) Resume();
    activityOverListeners.Add(engine::Callback<void()>::To<&Self::RunActivityEnd>(this));
    listeners.Add<&Self::OnEverySecond>(this, &EverySecond::EverySecondEvent);
    listeners.Add<&Self::OnPauseSeconds>(this, &EverySecond::PauseResumeEvent);
}

void ActivityControl::CheckState()
{
    SendOpenState(ShopFunctionOpenType::Activity);
    if (!IsOpen()) return;
    // Id 0 means that none has begun yet. The first activity starts at once, without a Prepare
    // phase.
    if (phase.id == 0) {
        const Phase first{activityIDList.front(), ActivityState::InProgress};
        Enter(first, LengthOf(first));
        PlayerDataControl::I().ResetActivityGold(phase.id);
    }
    activityOpenListeners(phase.id);
    if (IsShopOver()) ShowEnd();  // it ended on the way here
}

void ActivityControl::Clear()
{
    speedAddition = 1;  // facilities are replayed with the next map
    // The exchange clears the flag, so what was put off is dropped once.
    if (std::exchange(hasLeftovers, false)) DropProgress();
}

const ActivityMapConfig* ActivityControl::Config() const { return ConfigMgr::Instance().dicActivityMap.Find(phase.id); }

// --- the calendar ----------------------------------------------------------------------------------------------

ActivityControl::Phase ActivityControl::After(const Phase& phase) const
{
    if (phase.state == ActivityState::Prepare) return {phase.id, ActivityState::InProgress};
    const auto current = std::ranges::find(activityIDList, phase.id);
    // After the last id, or one that is no longer in the list, the round starts over with the
    // first.
    const bool isLast = current == activityIDList.end() || current + 1 == activityIDList.end();
    return {isLast ? activityIDList.front() : *(current + 1), ActivityState::Prepare};
}

int ActivityControl::LengthOf(const Phase& phase)
{
    const ActivityMapConfig* activity = ConfigMgr::Instance().dicActivityMap.Find(phase.id);
    if (!activity) return 1;
    // At least 1, so that each step of the loop in Resume adds time and the loop ends.
    return std::max(phase.state == ActivityState::Prepare ? activity->ActivityPrepareTime : activity->ActivityTime, 1);
}

/// As if the game had stayed open. A clock that was set back makes no activity longer.
void ActivityControl::Resume()
{
    const PlayerDataControl& player = PlayerDataControl::I();
    const std::int64_t now = TimeUtil::GetTimeTicks();
    const std::int64_t offline = std::max<std::int64_t>(now - player.GameExitTicks(), 0);
    std::int64_t remain = player.ActivityRemain(), start = player.ActivityTick();
    CLog::Log(Format("Activity==向前追赶{0}", offline));
    CLog::Log(Format("Activity== nowTick:{0} localTick:{1} remainSecond:{2} breakTick:{3}", now, start, remain,
                     player.GameExitTicks()));
    Phase next{player.ActivityID(), static_cast<ActivityState>(player.ActivityState())};
    // phase stays with the saved activity, for the report below, while next moves on.
    phase = next;
    bool isOver = !Contains(activityIDList, next.id);
    if (isOver || next.state == ActivityState::None) {
        next = {isOver ? activityIDList.front() : next.id, ActivityState::InProgress};
        // offline is added because it is taken off again below: the activity begins now with its
        // full length, and the loop is skipped.
        remain = offline + LengthOf(next);
        start = now;
    }
    // Here remain is counted from the moment the game was left. With 100 seconds left of an
    // activity, 250 offline, 60 of preparation and a length of 200, it grows from 100 to 160 to
    // 360: the next activity is in progress with 110 seconds left.
    while (remain < offline) {
        isOver |= next.state == ActivityState::InProgress;
        start += LengthOf(next);
        next = After(next);
        remain += LengthOf(next);
    }
    if (isOver) ReportControl::Report_activity_complete(phase.id, ReportName(phase.id));
    Enter(next, static_cast<int>(std::min<std::int64_t>(remain - offline, std::numeric_limits<int>::max())), start);
    // After Enter, as both IsShopOver and DropProgress look at the new phase.
    if (isOver || IsShopOver()) DropProgress();
}

void ActivityControl::Enter(const Phase& next, int seconds, std::int64_t start)
{
    phase = next;
    PlayerDataControl& player = PlayerDataControl::I();
    player.SetActivityID(phase.id);
    player.RestActivityState(static_cast<int>(phase.state), seconds, start);
    if (phase.state == ActivityState::InProgress) ReportUnlock();
    const char* name = phase.state == ActivityState::Prepare ? "Prepare" : "InProgress";
    CLog::Log(Format("Activity==当前状态：{0}   remainSecond:{1}", name, seconds));
}

/// Once for each player.
void ActivityControl::ReportUnlock() const
{
    auto& reported = PlayerDataControl::I().UnlockedEventIDList();
    if (Contains(reported, kUnlockReport)) return;
    ReportControl::Report_activity_unlock(phase.id, ReportName(phase.id));
    reported.push_back(kUnlockReport);
}

void ActivityControl::OnEverySecond()
{
    if (phase.id == 0) return;
    PlayerDataControl& player = PlayerDataControl::I();
    if (player.ActivityTimeOver()) {
        // Worked out before the listeners run: RunActivityEnd is one of them and moves phase on
        // itself, so After(phase) behind it would skip the preparation.
        const Phase next = After(phase);
        if (phase.state == ActivityState::InProgress) activityOverListeners();
        Enter(next, LengthOf(next));
    }
    const int left = player.ActivityTiming(1);
    (phase.state == ActivityState::Prepare ? prepareTickListeners : progressTickListeners)(left);
}

void ActivityControl::OnPauseSeconds(int seconds)
{
    CLog::LogByColor(kCyan, Format("活动离线时长：{0}", seconds));
    // The pause is taken off in one go; OnEverySecond then changes the phase if its time is over,
    // and tells the listeners.
    PlayerDataControl::I().ActivityTiming(seconds);
    OnEverySecond();
}

// --- the end of an activity ------------------------------------------------------------------------------------

void ActivityControl::RunActivityEnd()
{
    // Before phase moves on, since it names the activity that ended.
    ReportControl::Report_activity_complete(phase.id, ReportName(phase.id));
    phase = After(phase);
    PlayerDataControl::I().SetActivityID(phase.id);
    hasLeftovers = LevelControl::I().IsInActivity();
    // Outside an activity the progress can go at once. A player inside one still stands on its
    // map, so it is kept until Clear.
    if (!hasLeftovers)
        DropProgress();
    else if (!LevelControl::I().IsChanging())
        ShowEnd();  // else the next map sees to it
    activityOpenListeners(phase.id);
}

/// Whether the player stands, or stood at the end of the last run, in an activity that doesn't run any more.
bool ActivityControl::IsShopOver() const
{
    const int level = LevelControl::I().CurLevelId();
    // With the player on the map of A, this is true while A is being prepared or B runs, and false
    // while A itself is in progress.
    return GameDefine::IsActivity(level) && (phase.state != ActivityState::InProgress || phase.id != level);
}

void ActivityControl::ShowEnd()
{
    // CheckState comes here without RunActivityEnd, so the flag is set here too. The window gets
    // the level, which is the activity that ended; phase has already moved on.
    hasLeftovers = true;
    ui::UIModule::I().Open("Game.UI.Activity", "ActivityEventUI", {engine::Value(LevelControl::I().CurLevelId())});
}

void ActivityControl::DropProgress()
{
    PlayerDataControl::I().ActivityDataClear();
    // phase is the new one by now, so the gold is reset for the activity that comes, not for the
    // one that ended.
    PlayerDataControl::I().ResetActivityGold(phase.id);
}

// --- the player ------------------------------------------------------------------------------------------------

void ActivityControl::HandleActivityClick() const
{
    if (phase.id == 0) return;
    if (phase.state == ActivityState::InProgress) {
        ReportControl::Report_activity_enter(phase.id, ReportName(phase.id));
        GlobalEventType::EnterOrExitActivity.Send(phase.id);
    } else if (phase.state == ActivityState::Prepare) {
        ReportControl::Report_activity_warmup(phase.id, ReportName(phase.id));
        ui::UIModule::I().Open("Game.UI.Activity", "ActivityEventUI");
    }
}

void ActivityControl::ExitActivity()
{
    speedAddition = 1;
    GlobalEventType::EnterOrExitActivity.Send(LevelControl::I().BackUpLevelID());
}

void ActivityControl::OnVehicleSpeedAddition(float addition)
{
    // Additions sum up from 1: 0.2 and then 0.3 give 1.5, not 1.56.
    speedAddition += addition;
    CLog::LogByColor(kCyan, Format("载具移速提升：{0} 当前移速 {1}", addition, ActivityMountSpeed()));
}

// --- testers ---------------------------------------------------------------------------------------------------

void ActivityControl::GMResetActivityTime(int seconds) { ResetTime(ActivityState::InProgress, seconds); }
void ActivityControl::GMResetActivityPrepareTime(int seconds) { ResetTime(ActivityState::Prepare, seconds); }

void ActivityControl::ResetTime(ActivityState state, int seconds)
{
    if (!IsOpen() || phase.id == 0 || phase.state != state) return;
    PlayerDataControl::I().ActivityRemains(seconds);
    OnEverySecond();
}

void ActivityControl::GMBegin(int id)
{
    if (!ConfigMgr::Instance().dicActivityMap.Find(id)) return CLog::Error(Format("there is no activity {0}", id));
    // An activity already in progress isn't restarted, only entered. The id may be one outside
    // activityIDList, as After then goes on with the first of the list.
    if (id != phase.id || phase.state != ActivityState::InProgress) {
        const Phase next{id, ActivityState::InProgress};
        Enter(next, LengthOf(next));
        hasLeftovers = LevelControl::I().IsInActivity();
        if (!hasLeftovers) DropProgress();
        activityOpenListeners(id);
    }
    GlobalEventType::EnterOrExitActivity.Send(id);
}

}  // namespace game
