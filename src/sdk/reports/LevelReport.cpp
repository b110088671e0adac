/*
 * Checks each level event against the state of the level, gives it the seconds played and passes
 * it to `ReportManager`. The usual path is `Start`, then progress, pauses and continuations, then
 * one of the endings; `Fail` leaves the way open to `Revive`, and `Quit` to `Continue`. `state`,
 * `levelId` and `levelTimer` are shared by the methods and have to change together. The timer
 * sends `level_gaming` on its own through `ReportGameLvTimes`, while `Own` builds the events that
 * come from the application and not from the game.
 */
#include "sdk/reports/LevelReport.h"

#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "engine/base/Format.h"
#include "sdk/ReportManager.h"

namespace sdk {

using core::CLog;

std::span<const engine::EnumEntry> EnumNames(LevelReport::LevelReportState)
{
    // Names and numbers repeat the enum in the header, so a change there has to be made here as
    // well. The array is static because the returned span only points to it.
    static constexpr engine::EnumEntry names[] = {
        {"LvNoStart", 0}, {"LvCanRevive", 1}, {"LvQuit", 2}, {"LvRunning", 101}, {"LvPause", 102}};
    return names;
}

namespace {

// Sends the mistake as a `login_nethttperror` with the text in `login_uid`. It returns nothing, so
// that callers can refuse an event with `return Complain(...)`.
void Complain(const std::string& mistake)
{
    const auto record = ReportManager::I().GetNewReportJsonData<report::login_nethttperror>();
    record->login_uid = mistake;
    ReportManager::I().NewReport(*record);
}

}  // namespace

// Not a mere question: in any other state, a paused level included, it sends a report. Code that
// just wants to know should compare `state` instead.
bool LevelReport::IsRunning() const
{
    if (state == LevelReportState::LvRunning) return true;
    Complain("上报不合规：关卡未开始" + engine::EnumName(state));
    return false;
}

/// With the mode and the seconds of the level.
template <class Record>
void LevelReport::Send(Record& record) const
{
    // Overwrites a duration that the caller has set. Events that bring their own, as in `Start`,
    // `Complete` and `ReportGameLvTimes`, go to `ReportManager` directly.
    record._duration = TotalTime();
    ReportManager::I().NewReport(record);
}

template <class Record>
void LevelReport::End(Record& record, LevelReportState after)
{
    // The total sent below is read after the timer has been halted.
    levelTimer.Pause();  // its last step leaves first
    Send(record);
    state = after;
}

/// For events that nobody asked for: with what was last said in them.
template <class Record>
Record& LevelReport::Own() const
{
    Record& record = *ReportManager::I().GetNewReportJsonData<Record>(false);
    // The record may still hold an earlier level, so the number remembered by `Start` is put in.
    record.mode_level = levelId;
    return record;
}

void LevelReport::Start(report::game_start& record)
{
    CLog::ReportLog("上报关卡开始");
    pausedByGame = false;
    // A level may be started while another runs. Pausing lets the old one's last step leave while
    // `levelId` still names the old level, which is why the new number is set only afterwards.
    if (state == LevelReportState::LvRunning) levelTimer.Pause();
    levelTimer.Start();
    // Without a level in the record, the application's events will carry 0.
    levelId = record.mode_level.value_or(0);
    // Sent without `Send`, so the duration stays as the game has set it.
    ReportManager::I().NewReport(record);
    state = LevelReportState::LvRunning;
}

void LevelReport::Progress(report::game_progress& record)
{
    CLog::ReportLog("上报关卡进度");
    if (IsRunning()) Send(record);
}

void LevelReport::Foul(report::game_foul& record)
{
    CLog::ReportLog("上报关卡Foul");
    if (IsRunning()) Send(record);
}

void LevelReport::Fail(report::game_fail& record)
{
    CLog::ReportLog("上报关卡失败");
    // The one ending after which `Revive` is accepted.
    if (IsRunning()) End(record, LevelReportState::LvCanRevive);
}

void LevelReport::Revive(report::game_revive& record)
{
    CLog::ReportLog("上报关卡复活");
    if (state != LevelReportState::LvCanRevive) return Complain("上报不合规：复活必须在失败上报后面");
    pausedByGame = false;
    // Continued and not started, since a revival belongs to the same level.
    levelTimer.Continue();
    Send(record);
    state = LevelReportState::LvRunning;
}

/// The game counts the seconds of a level over several starts and has set them.
void LevelReport::Complete(report::game_complete& record)
{
    CLog::ReportLog("上报关卡完成");
    if (!IsRunning()) return;
    levelTimer.Pause();
    // Tests whether a value is there, not whether it is zero: a 95 or a 0 from the game is sent as
    // it is, and only an unset duration is taken from the timer. `End` can't be used here because
    // its `Send` would overwrite the game's number.
    if (!record._duration) record._duration = TotalTime();
    ReportManager::I().NewReport(record);
    state = LevelReportState::LvNoStart;
}

void LevelReport::GameDraw(report::game_draw& record)
{
    CLog::ReportLog("上报关卡平局");
    if (IsRunning()) End(record, LevelReportState::LvNoStart);
}

void LevelReport::Pause(report::game_pause& record)
{
    CLog::ReportLog("上报关卡暂停");
    if (IsRunning())
        End(record, LevelReportState::LvPause);
    else
        pausedByGame = false;
}

void LevelReport::Continue(report::game_continue& record)
{
    CLog::ReportLog("上报关卡继续");
    // Both a pause and a `Quit` can be continued. A failed level can't: it needs `Revive`.
    if (state != LevelReportState::LvQuit && state != LevelReportState::LvPause)
        return Complain(engine::Format("上报不合规：继续上报 状态不对[{0}]", state));
    levelTimer.Continue();
    Send(record);
    state = LevelReportState::LvRunning;
}

void LevelReport::Skip(report::game_skip& record)
{
    // Stands only for a level that isn't running. In a running one, `End` replaces the 0 with the
    // seconds played.
    record._duration = 0;
    if (state == LevelReportState::LvRunning) {
        pausedByGame = false;
        record.mode_name = core::AppSetting::mineGameModelName;
        End(record, LevelReportState::LvNoStart);
    } else {
        // Skipping is allowed in other states too, so there is no complaint, and `state` stays as
        // it is.
        ReportManager::I().OnNewEvent(record);
    }
}

void LevelReport::Quit()
{
    // Does nothing unless the level runs or is paused, so leaving after a failure keeps
    // `LvCanRevive`.
    if (!IsOpen()) return;
    CLog::ReportLog("上报关卡离开");
    // A running level sends a `game_pause` and halts the timer; one already paused sends nothing
    // more. `Pause` sets `LvPause`, so `LvQuit` has to be assigned after it.
    if (state == LevelReportState::LvRunning) Pause(Own<report::game_pause>());
    state = LevelReportState::LvQuit;
}

// Ends the level from whatever state it is in, without sending an event of its own. After it
// neither `Continue` nor `Revive` is accepted.
void LevelReport::Stop()
{
    levelTimer.Stop();
    state = LevelReportState::LvNoStart;
}

// Goes through the same methods as the game's own calls, so their checks apply: a pause of an
// already paused level, or a return to a running one, ends in a complaint.
void LevelReport::OnApplicationPause(bool paused)
{
    if (!IsOpen()) return;
    if (paused)
        Pause(Own<report::game_pause>());
    else
        Continue(Own<report::game_continue>());
}

// Reports the change of focus with the seconds so far, and leaves both state and timer alone;
// those belong to `OnApplicationPause`.
void LevelReport::OnFocus(bool focused)
{
    if (!IsOpen()) return;
    if (focused) CLog::ReportLog("m_LvReportState=" + engine::EnumName(state));
    CLog::ReportLog(focused ? "上报关卡前台" : "上报关卡后台");
    if (focused)
        Send(Own<report::game_foreground>());
    else
        Send(Own<report::game_background>());
}

void LevelReport::Update()
{
    // While a level is paused, failed or left, the timer isn't moved on.
    if (state == LevelReportState::LvRunning) levelTimer.Update();
}

void LevelReport::ReportGameLvTimes(int stepSeconds, int)
{
    auto& record = Own<report::level_gaming>();
    // The length of this step, not the total that `Send` would write. Steps of 30, 30 and 10
    // seconds thus add up to 70.
    record._duration = stepSeconds;
    ReportManager::I().NewReport(record);
}

}  // namespace sdk
