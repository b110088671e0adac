/*
 * Checks which reports leave the program, in which order and with which properties. ReportManager
 * is driven as a game would do it: start the mini game, its mode, then a level, and then events
 * that may or may not follow. What went out is read from the phone's file through TakeReports,
 * which empties it, so each check sees only what came since the last one. Reading also lets a
 * second pass, and that counts as play.
 */
#include "core/frame/GameFrameWorkMono.h"
#include "sdk/ReportManager.h"
#include "sdk/SdkStage.h"
#include "sdk/files/CashDataUtility.h"

namespace sdk {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class ReportsTest : public SdkStage {
protected:
    ReportsTest()
    {
        core::GameFrameWorkMono::Init();
        // Throws away whatever the start itself has reported, so each test begins with an empty
        // file.
        TakeReports();
    }
    // The switch is static and would otherwise stay as the last test left it.
    ~ReportsTest() override { ReportManager::useReportType = ReportManager::UseReportType::ALL; }

    /// The events of the new path, without their properties.
    std::vector<std::string> TakeEvents()
    {
        std::vector<std::string> events;
        // "onNewEvent: " has 12 characters. In "onNewEvent: start {...}" the brace's space is at
        // 17, so 5 characters remain: "start". Events sent as onNewEventOnlyOnce don't match,
        // because their colon comes later.
        for (const std::string& report : TakeReports())
            if (report.starts_with("onNewEvent: ")) events.push_back(report.substr(12, report.find(" {") - 12));
        return events;
    }
    // Gets a record of the given type with the default arguments, ready for a test to fill.
    template <class Event>
    std::shared_ptr<Event> Record()
    {
        return reports.GetNewReportJsonData<Event>();
    }
    void StartLevel(int level)
    {
        const auto start = Record<report::game_start>();
        // The level goes in twice, as a property of the record and as the argument that the
        // manager follows.
        start->mode_level = level;
        reports.NewReportGameStart(*start, level);
    }
    ReportManager& reports = ReportManager::I();
};

TEST_F(ReportsTest, ARecordWritesWhatIsFilled)
{
    const auto record = reports.GetNewReportJsonData<report::mode_start>();
    EXPECT_EQ(record->ToJson(), R"({"game_name":"cats"})");
    record->mode_name = "a\"b\n";
    // Zero is a value like any other and is written. Only fields that were never set are left out.
    record->mode_level = 0;
    record->mode_maxscore = -12;
    // The order is that of the type's description, not that in which the fields were set.
    EXPECT_EQ(record->ToJson(), R"({"mode_level":0,"mode_name":"a\"b\n","mode_maxscore":-12,"game_name":"cats"})");
    EXPECT_EQ(reports.GetNewReportJsonData<report::mode_start>(false), record);
    EXPECT_NE(reports.GetNewReportJsonData<report::mode_start>(true, true), record);
    record->ClearProperties();
    // ClearProperties doesn't empty the game's name, so that is done by hand. A record with
    // nothing in it gives an empty text, not a pair of braces.
    record->game_name.clear();
    EXPECT_EQ(record->ToJson(), "");
}

TEST_F(ReportsTest, ASessionIsToldOnceAndEachStartAgain)
{
    core::AppSetting::mineGameModelName = "None";
    // Asks for the manager anew each time, since the second call comes after Restart.
    const auto start = [&] {
        ReportManager::I().StartMineGame();
        ReportManager::I().StartGameModel("LevelModel");
    };
    start();
    EXPECT_THAT(TakeReports(), ElementsAre("onEventOnlyOnce: playpeople cats 1",
                                           R"(onNewEventOnlyOnce: start_first {"game_total":1,"game_name":"cats"})",
                                           R"(onNewEvent: start {"game_name":"cats"})",
                                           "onEventOnlyOnce: playpeople_cats LevelModel 1",
                                           R"(onNewEvent: mode_start {"mode_name":"LevelModel","game_name":"cats"})"));
    Restart();
    core::AppSetting::mineGameModelName = "None";
    start();
    // What goes out only once is remembered across the restart, so three of the five reports are
    // missing. The start now also names the game played last.
    EXPECT_THAT(TakeReports(), ElementsAre(R"(onNewEvent: start {"game_name_last":"cats","game_name":"cats"})",
                                           HasSubstr("mode_start")));
}

TEST_F(ReportsTest, OnlyWhatMayFollowIsSent)
{
    StartLevel(3);
    RunFor(2.5);
    reports.NewReportGameFail(*Record<report::game_fail>(), 3);
    reports.NewReportGameRevive(*Record<report::game_revive>());
    RunFor(1.5);
    const auto complete = Record<report::game_complete>();
    // A duration set by the caller is kept and not replaced by the manager's own count.
    complete->_duration = 500;  // over several starts
    reports.NewReportGameComplete(*complete, 3);
    EXPECT_EQ(complete->_duration, 500);
    // The time played in a level is told before it fails or completes, so each stretch gets its
    // own level_gaming.
    EXPECT_THAT(TakeEvents(),
                ElementsAre("game_start", "level_gaming", "game_fail", "game_revive", "level_gaming", "game_complete"));

    // The level is complete, so nothing has failed that could be revived. Instead of the event
    // goes a report that names the broken rule.
    reports.NewReportGameRevive(*Record<report::game_revive>());
    EXPECT_THAT(TakeReports(), ElementsAre(HasSubstr("上报不合规：复活必须在失败上报后面")));
    reports.NewReportGameProgress(*Record<report::game_progress>());
    EXPECT_THAT(TakeReports(), ElementsAre(HasSubstr("上报不合规：关卡未开始LvNoStart")));

    StartLevel(4);
    // Quitting goes out as game_pause, which is why the continue after it is allowed.
    reports.NewReportGameQuit();
    reports.NewReportGameContinue(*Record<report::game_continue>());
    EXPECT_THAT(TakeEvents(), ElementsAre("game_start", "game_pause", "game_continue"));
}

TEST_F(ReportsTest, TimeAwayIsNoTimeOfPlay)
{
    core::AppSetting::mineGameModelName = "None";
    reports.StartMineGame();
    reports.StartGameModel("LevelModel");
    StartLevel(1);
    TakeReports();
    RunFor(5);
    Run(0.1, {}, {engine::Notice::FocusLost});
    // Ten minutes away in frames of a minute each. None of it may count as play.
    for (int i = 0; i < 10; ++i) Run(60);
    Run(0.1, {}, {engine::Notice::FocusGained});
    EXPECT_THAT(TakeEvents(), ElementsAre("game_background", "gaming", "mode_gaming", "level_gaming", "game_pause",
                                          "game_foreground", "game_continue"));
    // About seven seconds have passed in the level: five of play, one for each of the two
    // TakeReports, and the short frames around the absence. With the time away it would be over
    // six hundred.
    EXPECT_LE(reports.lvTimes(), 8);

    // The game pauses by its own wish, so regaining the focus must not continue it.
    reports.NewReportGamePause(*Record<report::game_pause>());
    TakeReports();
    Run(0.1, {}, {engine::Notice::FocusLost});
    Run(0.1, {}, {engine::Notice::FocusGained});
    EXPECT_THAT(TakeEvents(), testing::Not(testing::Contains("game_continue"))) << "the game has paused it itself";
}

TEST_F(ReportsTest, WhoClosesTheProgramHasPlayedToTheEnd)
{
    core::AppSetting::mineGameModelName = "None";
    reports.StartMineGame();
    reports.StartGameModel("LevelModel");
    StartLevel(1);
    RunFor(5);
    TakeReports();
    // Ends the program with no notice of lost focus. The times played are still told, but there is
    // no game_background.
    saves.player.End();
    EXPECT_THAT(TakeEvents(), ElementsAre("gaming", "mode_gaming", "level_gaming", "game_pause"));
}

TEST_F(ReportsTest, EachPathCanBeSwitchedOff)
{
    // The old events put the mode's name in their text, so a mode must be set although none was
    // started.
    core::AppSetting::mineGameModelName = "LevelModel";
    ReportManager::useReportType = ReportManager::UseReportType::OldReport;
    StartLevel(2);
    EXPECT_THAT(TakeReports(),
                ElementsAre("onEvent: starttimes cats", "onEvent: starttimes_cats LevelModel",
                            "onEvent: levelstarttimes_cats 2", "onEventOnlyOnce: levelFirststarttimes_cats 2 1"));
    ReportManager::useReportType = ReportManager::UseReportType::NewReport;
    StartLevel(2);
    EXPECT_THAT(TakeReports(), ElementsAre(HasSubstr("game_start {\"mode_level\":2")));
}

TEST_F(ReportsTest, AVideosPurposeIsANameOrANumber)
{
    // Three purposes go in and two reports come out, so a purpose that isn't known is dropped
    // without a word.
    for (const char* purpose : {"1", "Flag3", "7"}) ReportManager::ReportVideo(purpose);
    EXPECT_THAT(TakeReports(), ElementsAre("onEvent: videoalive cats", "onEvent: videounlock cats"));
}

// An event type as a game may add it: kEvent is the name sent, and Describe lists the fields for
// the JSON. The base's fields are described first, so "att" stands before "source".
struct came_from : report::AttributionReportBaseData {
    static constexpr std::string_view kEvent = "came_from";
    std::string source = "a friend";
    static void Describe(engine::TypeBuilder<came_from>& type)
    {
        type.Base<report::AttributionReportBaseData>().Field<&came_from::source>("source");
    }
};

TEST_F(ReportsTest, WhereAPlayerCameFromIsMarkedAsSuch)
{
    came_from record;
    reports.ReportAttEvent(record);
    EXPECT_THAT(TakeReports(), ElementsAre(R"(onNewEvent: came_from {"att":true,"source":"a friend"})"));
}

TEST_F(ReportsTest, TheNetIsToldOfOnceInTenSeconds)
{
    const auto tell = [&] { reports.ReportGameNetInfo(1, "url", "ok", 0, "", 5); };
    tell();
    RunFor(3);
    tell();
    EXPECT_EQ(TakeReports().size(), 1u);
    // The third call comes about twelve seconds after the first but only nine after the second. It
    // goes out, so the ten seconds run from the last report sent, and a call held back doesn't
    // prolong them.
    RunFor(8);
    tell();
    EXPECT_EQ(TakeReports().size(), 1u);
}

TEST_F(ReportsTest, TheSharedRecordSurvivesDamageFromItsFirstDay)
{
    reports.StartMineGame();
    const std::string device = CashDataUtility::SDKGlobalCashData().dev_id;
    const std::string file = core::GamePath::Instance().UserDataPath + "GlobalCashData.txt";
    // Cuts the file short, so it can't be read whole.
    engine::Files::Write(file, engine::Files::Read(file)->substr(0, 40));
    // Memory is emptied too, so the id can't simply survive there and has to come from the disk.
    CashDataUtility::SDKGlobalCashData() = {};
    reports.StartMineGame();
    EXPECT_EQ(CashDataUtility::SDKGlobalCashData().dev_id, device);
}

TEST_F(ReportsTest, AGameWithoutAFileBeginsAnew)
{
    reports.StartMineGame();
    CashDataUtility::SDKCashData().RemoveAdsState = 1;
    CashDataUtility::SaveCashData();
    core::AppSetting::SetMineGameName("dogs");
    reports.StartMineGame();
    // This record belongs to one game, so "dogs" doesn't inherit the value saved for "cats". The
    // list of games played is shared by both.
    EXPECT_EQ(CashDataUtility::SDKCashData().RemoveAdsState, 0);
    EXPECT_THAT(CashDataUtility::SDKGlobalCashData().GameIsplayed, ElementsAre("cats", "dogs"));

    core::AppSetting::SetMineGameName("cats");
    reports.StartMineGame();
    // Going back reads the first game's own file again.
    EXPECT_EQ(CashDataUtility::SDKCashData().RemoveAdsState, 1);
}

}  // namespace
}  // namespace sdk
