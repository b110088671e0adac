/*
 * Gathers analytics events and passes them on as records. A caller takes a record from
 * GetNewReportJsonData, fills it and hands it to NewReport, which adds the mode and calls
 * OnNewEvent. Several level events go through InLevel to LevelReport instead, which is entered
 * only while the new path is on. The records are shared between callers, so one has to be filled
 * and sent before the same event is asked for again. The switch and the last level are static and
 * hold for the whole program.
 */
#pragma once

#include <map>

#include "core/messages/MessageListeners.h"
#include "core/settings/AppSetting.h"
#include "engine/base/Record.h"
#include "sdk/SdkManager.h"
#include "sdk/reports/LevelReport.h"

namespace core {
// The declaration is enough to take the enum by value, because a scoped enum has int beneath it
// unless told otherwise. The message header needn't be included here.
enum class PauseSource;
}

namespace sdk {

/// All that analysts are told. Events go out on two paths, which can be switched off: the old one has a key and a
/// label, the new one a record with properties.
///
///     const auto record = ReportManager::I().GetNewReportJsonData<report::item_get>();
///     record->item_id = 1000;
///     ReportManager::I().NewReport(*record);
class ReportManager : public SdkManager<ReportManager, core::LogTAG::Report> {
public:
    static void Describe(engine::TypeBuilder<ReportManager>& type)
    {
        type.Name("VorqSDK.ReportManager").Base<engine::Component>();
    }
// The list is included inside the class body, so its REPORT entries expand through SDK_DECLARE
// into members of this class.
#define REPORT SDK_DECLARE
#include "sdk/operations/Operations.inc"

    enum class UseReportType { OldReport, NewReport, ALL };
    // ALL turns both paths on, because each test below excludes only the other path's value. With
    // OldReport, isUseOldReport() is true and isUseNewReport() is false. A change takes effect at
    // the next test.
    static inline UseReportType useReportType = UseReportType::ALL;
    static bool isUseOldReport() { return useReportType != UseReportType::NewReport; }
    static bool isUseNewReport() { return useReportType != UseReportType::OldReport; }
    // NewReportVideo copies this into its record, so video events carry 0 until something sets it.
    static inline int mode_Level = 0;  ///< of the last level that was started

    void InitReportManager();
    void OnCreated() override { InitReportManager(); }
    void Update() override;

    // --- the session, the mode and the level
    void StartMineGame();
    void StartGameModel(const std::string& mode);
    // Sends the enumerator's name as the mode text. Renaming an enumerator therefore changes what
    // is reported.
    static void StartGameModel(core::MineGameModel mode) { I().StartGameModel(engine::EnumName(mode)); }
    // Deliberately empty: a call has no effect, and the seconds are dropped.
    static void ReportGamePlayTime(int seconds) {}  ///< the session's own timer tells it

    void NewReportGameStart(report::game_start& record, int level);
    void NewReportGameFail(report::game_fail& record, int level);
    void NewReportGameComplete(report::game_complete& record, int level);
    // Needs no record from the caller and goes straight to LevelReport, without the test of the
    // switch that InLevel makes.
    void NewReportGameQuit() { level.Quit(); }
    void NewReportGameProgress(report::game_progress& record) { InLevel(&LevelReport::Progress, record); }
    void NewReportGameFoul(report::game_foul& record) { InLevel(&LevelReport::Foul, record); }
    void NewReportGameRevive(report::game_revive& record) { InLevel(&LevelReport::Revive, record); }
    void NewReportGameDraw(report::game_draw& record) { InLevel(&LevelReport::GameDraw, record); }
    void NewReportGameSkip(report::game_skip& record) { InLevel(&LevelReport::Skip, record); }
    void NewReportGamePause(report::game_pause& record);
    void NewReportGameContinue(report::game_continue& record);
    int lvTimes() const { return level.TotalTime(); }

    // --- any event
    /// The one record of this event, with the game's name. A new one is the caller's own.
    template <class Event>
    std::shared_ptr<Event> GetNewReportJsonData(bool clearProperties = true, bool isNew = false);
    /// Where an event has a mode, it is the one that is being played.
    template <class Event>
    void NewReport(Event& record);
    // Takes the base type, so a direct call leaves mode_name as it is. NewReport fills it in
    // first, because it still knows the event's real type.
    void OnNewEvent(report::NewReportJsonPropertiesBase& record);
    void OnNewEventOnlyOnce(report::NewReportJsonPropertiesBase& record);
    /// Events that tell where a player came from. They don't follow the switch.
    template <class Event>
    void ReportAttEvent(Event& record);

    // --- events that the framework sends
    void NewReportOpenUI(const std::string& window, const std::string& last);
    void NewReportCloseUI(const std::string& window);
    template <class Event>  // video_unable, video_noAds, video_show, video_click, video_play, video_success, video_fail
    void NewReportVideo(const std::string& name, const std::string& param1 = "", const std::string& param2 = "");
    void NewReportPayShow(const std::vector<std::shared_ptr<report::pay_show>>& products);
    void NewReoirtPayClick_WebGL(const std::string& sku);
    // This and the next two differ only in the text they hand to ReportActivityStart. That text
    // identifies the activity, not the method's name.
    void ReportGMToolOpen() { ReportActivityStart("gmtool_open"); }
    void ReportGMLogOpen() { ReportActivityStart("gmtool_showlog"); }
    void ReportGetDType() { ReportActivityStart("GetDomain_illegal"); }
    void ReportLoginUserIDChange(const std::string& from, const std::string& to);
    void Reportclient_error(int id, const std::string& text);
    void ReportSaveUserData(const std::string& player);
    /// At most one in ten seconds.
    void ReportGameNetInfo(int netType, const std::string& url, const std::string& result, int errorCode,
                           const std::string& errorMsg, int time);

    // --- the old path
    static void ReportEvent(const std::string& key, const std::string& label, int count);
    static void OnEvenToOnlyOnce(const std::string& event, const std::string& label, int count = 1);
    static void TrackVideo(int type) { TrackVideoStatic(type); }
    static void ReportVideo(const std::string& videFlag);
    static void StartLevel(int level);
    static void OverLevel(int level, bool success);
    static void ReportGameStartTimes();

private:
    // Record is deduced from both arguments, so the record must have exactly the type that the
    // LevelReport operation takes. A mismatch fails to compile.
    template <class Record>
    void InLevel(void (LevelReport::*operation)(Record&), Record& record)
    {
        // With OldReport chosen the call ends here: LevelReport doesn't hear of the event, and the
        // record stays untouched.
        if (isUseNewReport()) (level.*operation)(record);
    }
    void ReportActivityStart(const char* activity);
    void ReportSession(int stepSeconds, int totalSeconds);
    void ReportMode(int stepSeconds, int totalSeconds);
    void OnExitLogic();
    void OnGameFocus(bool focused) { level.OnFocus(focused); }
    void OnNewGamePause(bool paused, core::PauseSource);

    // The keys are views that own no text, so an event's kEvent must outlive the map. It must also
    // be unique to its type: GetNewReportJsonData casts the stored pointer back to Event without a
    // check, and two types under one key would be mixed up.
    std::map<std::string_view, std::shared_ptr<report::NewReportJsonPropertiesBase>> records;
    LevelReport level;
    // Both timers are bound to this object when it is constructed, so it must stay where it is in
    // memory.
    Timer gameTimer{Timer::Step::To<&ReportManager::ReportSession>(this)};
    Timer modeTimer{Timer::Step::To<&ReportManager::ReportMode>(this)};
    double nextNetReport = 0;
    core::MessageListeners listeners;
    bool isListening = false;
};

// Reuses the record that is kept under the event's key and makes one only if there is none or
// isNew asks for it. Pointers from earlier calls may lead to the same record, so their holders see
// it change. With clearProperties false a reused record isn't cleared of its earlier values.
template <class Event>
std::shared_ptr<Event> ReportManager::GetNewReportJsonData(bool clearProperties, bool isNew)
{
    // Looking up an unknown key adds an empty pointer, which the next line takes as the sign that
    // no record exists yet.
    auto& cached = records[Event::kEvent];
    const bool makes = !cached || isNew;
    const auto record = makes ? std::make_shared<Event>() : std::static_pointer_cast<Event>(cached);
    if (!cached) cached = record;
    record->game_name = core::AppSetting::MineGameName();
    if (clearProperties) record->ClearProperties();
    return record;
}

template <class Event>
void ReportManager::NewReport(Event& record)
{
    // Decided at compile time, so events without a mode_name compile too. Where the field exists,
    // a value that the caller has set is overwritten.
    if constexpr (requires { record.mode_name; }) record.mode_name = core::AppSetting::mineGameModelName;
    OnNewEvent(record);
}

template <class Event>
void ReportManager::ReportAttEvent(Event& record)
{
    const std::string event(Event::kEvent);
    // Sets att and returns its former value in one step. A record that came with att false is
    // logged and still goes out, now with att true.
    if (!std::exchange(record.att, true)) core::CLog::Warning("cyan", "归因上报[" + event + "],att属性设置错误");
    const std::string json = engine::WriteRecord(record);
    core::CLog::ReportLog("归因上报：key[" + event + "]--JsonProperties[" + json + "]");
    // Sends the name and the finished text instead of the record, so the mode isn't filled in as
    // NewReport would do.
    OnNewEvent(event, json);
}

// Event appears in no parameter, so the caller has to name it, as in
// NewReportVideo<report::video_show>(name). The type needs the three video fields and mode_level.
template <class Event>
void ReportManager::NewReportVideo(const std::string& name, const std::string& param1, const std::string& param2)
{
    const auto record = GetNewReportJsonData<Event>();
    record->video_name = name;
    record->video_param1 = param1;
    record->video_param2 = param2;
    record->mode_level = mode_Level;
    NewReport(*record);
}

}  // namespace sdk
