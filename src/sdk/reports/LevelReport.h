#pragma once

#include "engine/base/Type.h"
#include "sdk/reports/Records.h"
#include "sdk/reports/Timer.h"

namespace sdk {

/// Follows the life of one level and knows what may come after what. What comes at the wrong time isn't sent; an event
/// about the mistake is.
class LevelReport : public engine::Tracked {
public:
    void Start(report::game_start& record);
    void Progress(report::game_progress& record);
    void Foul(report::game_foul& record);
    void Fail(report::game_fail& record);
    void Revive(report::game_revive& record);
    void Complete(report::game_complete& record);
    void GameDraw(report::game_draw& record);
    void Pause(report::game_pause& record);
    void Continue(report::game_continue& record);
    void Skip(report::game_skip& record);
    void Quit();  ///< the player leaves the level and may come back
    void Stop();

    void OnFocus(bool focused);
    void OnApplicationPause(bool paused);
    void Update();

    int TotalTime() const { return levelTimer.TotalTime(); }
    /// The game has paused the level itself, so pauses of the application leave it alone.
    bool pausedByGame = false;

private:
    enum class LevelReportState { LvNoStart = 0, LvCanRevive = 1, LvQuit = 2, LvRunning = 101, LvPause = 102 };
    friend std::span<const engine::EnumEntry> EnumNames(LevelReportState);

    bool IsRunning() const;  ///< complains if it isn't
    bool IsOpen() const { return state >= LevelReportState::LvRunning; }
    template <class Record>
    void Send(Record& record) const;
    template <class Record>
    void End(Record& record, LevelReportState after);
    template <class Record>
    Record& Own() const;
    void ReportGameLvTimes(int stepSeconds, int totalSeconds);

    LevelReportState state = LevelReportState::LvNoStart;
    int levelId = 0;
    Timer levelTimer{Timer::Step::To<&LevelReport::ReportGameLvTimes>(this)};
};

}  // namespace sdk
