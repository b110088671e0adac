/*
 * Turns what happens in a game into analytics events, along an old path of event names with labels
 * and a new path of records sent as JSON, each behind its own switch. InitReportManager subscribes
 * to the game's messages, StartMineGame opens the session and StartGameModel the mode; timers
 * driven by Update measure both, and the level keeps its own report. Game and mode names are read
 * from AppSetting at the moment of sending, so they have to be right before an event goes out.
 * Leaving the game stops the timers and makes the next InitReportManager subscribe again.
 */
#include "sdk/ReportManager.h"

#include "core/frame/GameFrameWorkMono.h"
#include "core/messages/GlobalEventType.h"
#include "core/settings/GlobalData.h"
#include "engine/base/Clock.h"
#include "sdk/AdsManager.h"
#include "sdk/ads/VideoBtnManager.h"
#include "sdk/files/CashDataUtility.h"

namespace sdk {
namespace {

using core::AppSetting;
using core::CLog;
using core::GlobalEventType;

constexpr double kNetReportInterval = 10;
// The name that stands for being in no mode: it gets no mode events on the old path and no running
// mode timer.
constexpr std::string_view kNoMode = "None";

const std::string& Game() { return AppSetting::MineGameName(); }
const std::string& Mode() { return AppSetting::mineGameModelName; }

std::string OrNobody(const std::string& id) { return id.empty() ? "空" : id; }

/// Once for the game, and once for its mode if there is one.
void OnEventForGame(const std::string& event)
{
    ReportManager::OnEvent(event, Game());
    // Game and mode trade places: for game "A" in mode "B", "starttimes" goes out first with label
    // "A", then as "starttimes_A" with label "B".
    if (Mode() != kNoMode) ReportManager::OnEvent(event + "_" + Game(), Mode());
}

/// What only modes with levels have.
void OnEventForLevel(const std::string& event, const std::string& first, int level)
{
    // Decided by the end of the mode's name, so a mode with levels has to be named accordingly or
    // its level events are silently left out.
    if (!Mode().ends_with("LevelModel")) return;
    const std::string number = std::to_string(level);
    ReportManager::OnEvent(event + "_" + Game(), number);
    // Sent beside the repeated event under its own name, so first plays of a level can be counted
    // apart from all plays.
    ReportManager::OnEvenToOnlyOnce(first + "_" + Game(), number);
}

void OnEventDuration(const std::string& event, const std::string& label, int seconds)
{
    // Callers count in seconds and the event wants milliseconds: 30 becomes 30000. An empty label
    // picks the overload without one.
    if (label.empty())
        ReportManager::OnEventDuration(event, seconds * 1000);
    else
        ReportManager::OnEventDuration(event, label, seconds * 1000);
}

template <class Record>
int LevelOf(const Record& record, int level)
{
    // With the new path on, the record is the authority and a missing level counts as 0; the
    // caller's number matters only when that path is off.
    return ReportManager::isUseNewReport() ? record.mode_level.value_or(0) : level;
}

}  // namespace

/// In front of the game's own listeners, so that the pause is told before the save that follows it.
void ReportManager::InitReportManager()
{
    // Makes repeated calls harmless: a second subscription would handle each message twice.
    // OnExitLogic resets the flag.
    if (std::exchange(isListening, true)) return;
    listeners.Clear();
    listeners.Add<&ReportManager::OnExitLogic>(this, GlobalEventType::MineGameExitLogic);
    listeners.Add<&ReportManager::OnGameFocus>(this, GlobalEventType::GameFocus);
    listeners.Add<&ReportManager::OnNewGamePause>(this, GlobalEventType::NewGamePause);
}

void ReportManager::Update()
{
    gameTimer.Update();
    modeTimer.Update();
    level.Update();
}

void ReportManager::OnExitLogic()
{
    // Stopped while game and mode are still set, because reports made on stopping read those
    // names.
    gameTimer.Stop();
    modeTimer.Stop();
    level.Stop();
    isListening = false;  // the game takes all listeners with it
}

void ReportManager::OnNewGamePause(bool paused, core::PauseSource)
{
    for (Timer* timer : {&gameTimer, &modeTimer}) paused ? timer->Pause() : timer->Continue();
    // A pause the game asked for outranks the general one. Until NewReportGameContinue clears the
    // flag, the level ignores pause and resume alike, so returning to the app can't restart a
    // level the game holds still. The session and mode timers above follow the general pause
    // regardless.
    if (level.pausedByGame) return CLog::ReportLog("游戏主动暂停了关卡，暂时屏蔽通用暂停功能");
    level.OnApplicationPause(paused);
}

// --- the session and the mode ----------------------------------------------------------------------------------

void ReportManager::StartMineGame()
{
    // Has to come first: the last game and the list of played games below are read from this data.
    CashDataUtility::LoadCashData();
    if (isUseOldReport()) OnEvenToOnlyOnce("playpeople", Game());

    GlobalCashData& shared = CashDataUtility::SDKGlobalCashData();
    const auto start = GetNewReportJsonData<report::start>();
    // One step reads the previous game for the record and stores the present one for the next
    // start.
    start->game_name_last = std::exchange(shared.lastGameName, Game());
    auto& played = shared.GameIsplayed;
    // Added only if absent, so the size of the list is the number of different games: with "A" and
    // "B" played, starting "C" gives a game_total of 3, and starting "A" again leaves it at 3.
    if (std::find(played.begin(), played.end(), Game()) == played.end()) played.push_back(Game());
    const auto first = GetNewReportJsonData<report::start_first>();
    first->game_total = static_cast<int>(played.size());
    OnNewEventOnlyOnce(*first);
    OnNewEvent(*start);
    // Saved after both changes, or the next launch would see an outdated last game and count.
    CashDataUtility::SaveGlobalCashData();
    gameTimer.Start();
}

void ReportManager::ReportSession(int stepSeconds, int)
{
    // Qualified with the namespace because the class has a member of the same name that would be
    // found first and takes other units. The duration is that of this step, not the total so far.
    if (isUseOldReport()) sdk::OnEventDuration("playtime", Game(), stepSeconds);
    const auto record = GetNewReportJsonData<report::gaming>();
    record->_duration = stepSeconds;
    OnNewEvent(*record);
}

void ReportManager::StartGameModel(const std::string& mode)
{
    // Refused before anything changes, so the running mode and its timer go on.
    if (mode.empty()) return CLog::Error("切换模式失败，模式名称为空字符串");
    if (Mode() != kNoMode) {
        CLog::ReportLog("离开模式[" + Mode() + "]");
        modeTimer.Stop();  // its last step belongs to the mode that ends
    }
    const auto known = engine::ParseEnum<core::MineGameModel>(mode);
    if (!known) CLog::ReportLog("不属于正常模式：[" + mode + "]");
    // An unfamiliar name is no failure: the enum falls back to Customize while the name itself is
    // kept and is what events carry.
    AppSetting::mineGameModel = known.value_or(core::MineGameModel::Customize);
    AppSetting::mineGameModelName = mode;
    if (isUseOldReport()) OnEvenToOnlyOnce("playpeople_" + Game(), mode);
    // Sent after the settings change, so that the record is made while the new mode is in force.
    NewReport(*GetNewReportJsonData<report::mode_start>());
    AdsManager::I().GameName = Game() + "," + mode;
    CLog::ReportLog("开始模式[" + mode + "]");
    // Switching to "None" therefore ends the old mode and leaves the timer at rest.
    if (mode != kNoMode) modeTimer.Start();
}

void ReportManager::ReportMode(int stepSeconds, int)
{
    const auto record = GetNewReportJsonData<report::mode_gaming>();
    record->_duration = stepSeconds;
    NewReport(*record);
    if (isUseOldReport()) sdk::OnEventDuration("playtime_" + Game(), Mode(), stepSeconds);
}

// --- the level -------------------------------------------------------------------------------------------------

void ReportManager::StartLevel(int level)
{
    // Checked here because the helpers below send without asking for the switch themselves, apart
    // from the once-only event.
    if (!isUseOldReport()) return;
    OnEventForGame("starttimes");
    OnEventForLevel("levelstarttimes", "levelFirststarttimes", level);
}

void ReportManager::OverLevel(int level, bool success)
{
    if (!isUseOldReport()) return;
    OnEventForGame("overtimes");
    // Both outcomes count as an ended game; the level counts as finished only on success.
    if (success) OnEventForLevel("levelovertimes", "levelFirstovertimes", level);
}

void ReportManager::NewReportGameStart(report::game_start& record, int levelId)
{
    StartLevel(LevelOf(record, levelId));
    // Remembered before the level's report starts. With the new path off it keeps its former
    // value.
    if (isUseNewReport()) mode_Level = record.mode_level.value_or(0);
    InLevel(&LevelReport::Start, record);
}

void ReportManager::NewReportGameFail(report::game_fail& record, int levelId)
{
    OverLevel(LevelOf(record, levelId), false);
    InLevel(&LevelReport::Fail, record);
}

void ReportManager::NewReportGameComplete(report::game_complete& record, int levelId)
{
    OverLevel(LevelOf(record, levelId), true);
    InLevel(&LevelReport::Complete, record);
}

void ReportManager::NewReportGamePause(report::game_pause& record)
{
    // Set before the level handles the record, so that a general pause coming from now on already
    // leaves the level alone.
    level.pausedByGame = true;
    InLevel(&LevelReport::Pause, record);
}

void ReportManager::NewReportGameContinue(report::game_continue& record)
{
    // Gives the level back to the general pause handling, the counterpart of NewReportGamePause.
    level.pausedByGame = false;
    InLevel(&LevelReport::Continue, record);
}

// --- the new path ----------------------------------------------------------------------------------------------

void ReportManager::OnNewEvent(report::NewReportJsonPropertiesBase& record)
{
    if (!isUseNewReport()) return;
    const std::string event(record.GetEventKey()), json = record.ToJson();
    // The test spares putting the long text together when the log isn't shown. The event is sent
    // either way.
    if (CLog::IsShowLog()) CLog::ReportLog("上报：OnNewEvent:key[<b>" + event + "</b>]--JsonProperties[" + json + "]");
    OnNewEvent(event, json);
}

void ReportManager::OnNewEventOnlyOnce(report::NewReportJsonPropertiesBase& record)
{
    if (!isUseNewReport()) return;
    // The JSON is made once, so the log shows exactly what is sent.
    const std::string event(record.GetEventKey()), json = record.ToJson();
    CLog::ReportLog("上报：OnNewEventOnlyOnce:key[<b>" + event + "</b>]--JsonProperties[" + json + "]");
    OnNewEventOnlyOnce(event, json);
}

void ReportManager::NewReportOpenUI(const std::string& window, const std::string& last)
{
    const auto record = GetNewReportJsonData<report::ui_open>();
    record->ui_name = window;
    record->ui_name_last = last;
    OnNewEvent(*record);
}

void ReportManager::NewReportCloseUI(const std::string& window)
{
    const auto record = GetNewReportJsonData<report::ui_close>();
    record->ui_name = window;
    OnNewEvent(*record);
}

void ReportManager::NewReportPayShow(const std::vector<std::shared_ptr<report::pay_show>>& products)
{
    // One event for each product, in the order given; an empty list sends nothing.
    for (const auto& product : products) OnNewEvent(*product);
}

void ReportManager::NewReoirtPayClick_WebGL(const std::string& sku)
{
    const auto record = GetNewReportJsonData<report::in_app_purchase>();
    record->action = "start";
    record->sku = sku;
    OnNewEvent(*record);
}

void ReportManager::ReportActivityStart(const char* activity)
{
    const auto record = GetNewReportJsonData<report::activity_start>();
    record->activity_name = activity;
    OnNewEvent(*record);
}

void ReportManager::ReportLoginUserIDChange(const std::string& from, const std::string& to)
{
    // An unchanged id is no news, but two empty ones still pass: "7" to "7" is skipped, while
    // nobody to nobody is reported with the placeholder on both sides.
    if (!from.empty() && from == to) return;
    const auto record = GetNewReportJsonData<report::login_userid_change>();
    record->login_lastuid = OrNobody(from);
    record->login_uid = OrNobody(to);
    OnNewEvent(*record);
}

void ReportManager::Reportclient_error(int id, const std::string& text)
{
    const auto record = GetNewReportJsonData<report::telvo_error>();
    record->telvo_errorid = id;
    record->telvo_errormsg = text;
    OnNewEvent(*record);
}

void ReportManager::ReportSaveUserData(const std::string& player)
{
    const auto record = GetNewReportJsonData<report::telvo_save_userdata>();
    record->telvo_data_info = player;
    OnNewEvent(*record);
}

void ReportManager::ReportGameNetInfo(int netType, const std::string& url, const std::string& result, int errorCode,
                                      const std::string& errorMsg, int time)
{
    const double now = engine::Clock::Unscaled();
    // Lets one report through in each interval and drops the rest instead of queueing them. After
    // a report at 100 the next can go at 110; a failure at 105 is seen only in the log. Unscaled
    // time keeps the spacing independent of the game's speed.
    if (now < nextNetReport) return CLog::GFDefaultLog("网络上报时间间隔不满足要求");
    nextNetReport = now + kNetReportInterval;
    const auto record = GetNewReportJsonData<report::login_ReportGameNetInfo>();
    record->result = result;
    record->login_errormsg = errorMsg;
    record->login_errorcode = errorCode;
    record->login_time = time;
    record->login_nettype = netType;
    record->login_url = url;
    OnNewEvent(*record);
}

// --- the old path ----------------------------------------------------------------------------------------------

void ReportManager::ReportEvent(const std::string& key, const std::string& label, int count)
{
    if (!isUseOldReport()) return;
    // Zero means that no count was given and picks the overload without one, so an explicit count
    // of 0 can't be sent from here.
    if (count != 0)
        OnEvent(key, label, count);
    else
        OnEvent(key, label);
}

void ReportManager::OnEvenToOnlyOnce(const std::string& event, const std::string& label, int count)
{
    if (!isUseOldReport()) return;
    if (CLog::IsShowLog())
        CLog::ReportLog(
            fmt::format("上报：OnEvenToOnlyOnce:key[<b>{}</b>]--label[{}]--count[{}]", event, label, count));
    OnEventOnlyOnce(event, label, count);
}

void ReportManager::ReportVideo(const std::string& videFlag)
{
    const auto byNumber = static_cast<VideFlag>(engine::ParseInt(videFlag).value_or(-1));
    // The flag may come as a name or as a number. The name is tried first, then the number, and
    // text that is neither ends as -1. A flag for which EventOf gives an empty name is ignored.
    const std::string event = EventOf(engine::ParseEnum<VideFlag>(videFlag).value_or(byNumber));
    if (isUseOldReport() && !event.empty()) OnEventForGame(event);
}

void ReportManager::ReportGameStartTimes()
{
    // Whole seconds, cut and not rounded: 12.7 at the first start gives the label
    // "firstOpentimes_12".
    const std::string seconds = std::to_string(static_cast<int>(engine::Clock::Real()));
    const bool isFirst = core::GlobalData::IsFirstStart == 0;
    if (isUseOldReport()) OnEvent("OpenTime", (isFirst ? "firstOpentimes_" : "Opentimes_") + seconds);
    // The mark is set and saved once, whichever path is on, so a first start counts as used up
    // even if the old path sent nothing.
    if (!isFirst) return;
    core::GlobalData::IsFirstStart = 1;
    core::UserDataPrefs::OnSave();
}

}  // namespace sdk
