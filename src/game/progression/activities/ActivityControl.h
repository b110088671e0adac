#pragma once

#include <vector>

#include "core/frame/IControl.h"
#include "engine/base/Callback.h"
#include "game/base/tables/ProgressTables.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/IShopFunctionOpen.h"

namespace game {

/// The calendar of the activities: shops that are open for a few days only, one after the other, round and round. Each
/// is announced for a while before it runs. The calendar goes on while the game is closed.
///
/// What was earned in an activity ends with it, but not before its shop has been left: until then it stands behind a
/// notice.
class ActivityControl : public core::ControlBase<ActivityControl>, public IShopFunctionOpen {
public:
    enum class ActivityState { None, InProgress, Prepare };

    void OnInit() override;
    void CheckState();  ///< a map was opened
    void Clear();       ///< and left

    /// Which activity comes or runs, whenever it changes.
    engine::CallbackList<void(int id)> activityOpenListeners{[this](auto& tell) { tell(phase.id); }};
    /// Each second what is left of the announcement.
    engine::CallbackList<void(int seconds)> prepareTickListeners{[this](auto& tell) {
        if (phase.state == ActivityState::Prepare) tell(PlayerDataControl::I().ActivityRemain());
    }};
    /// Or of the activity. Who joins isn't told: the first one closes the announcement's window.
    engine::CallbackList<void(int seconds)> progressTickListeners;
    engine::CallbackList<void()> activityOverListeners;

    void HandleActivityClick() const;  ///< enters the activity, or tells when it comes
    void ExitActivity();

    int CurActivityID() const { return phase.id; }
    const ActivityMapConfig* Config() const;  ///< of the current one
    ActivityState State() const { return phase.state; }
    float SpeedAddition() const { return speedAddition; }
    float BaseMountSpeed() const { return 6; }
    float ActivityMountSpeed() const { return speedAddition * BaseMountSpeed(); }

    // What is left from now on, if such a phase is on.
    void GMResetActivityTime(int seconds);
    void GMResetActivityPrepareTime(int seconds);
    void GMBegin(int id);  ///< at once, whatever the calendar says

private:
    struct Phase {
        int id = 0;
        ActivityState state = ActivityState::InProgress;
    };
    Phase After(const Phase& phase) const;  ///< an announcement belongs to the activity that it announces
    static int LengthOf(const Phase& phase);
    void Resume();
    void Enter(const Phase& next, int seconds, std::int64_t start = 0);
    void ReportUnlock() const;
    bool IsShopOver() const;
    void ShowEnd();
    void DropProgress();
    void ResetTime(ActivityState state, int seconds);

    void OnEverySecond();
    void OnPauseSeconds(int seconds);
    void RunActivityEnd();
    void OnVehicleSpeedAddition(float addition);

    std::vector<int> activityIDList;
    Phase phase;
    bool hasLeftovers = false;  ///< of an activity that is over, whose shop still stands
    float speedAddition = 1;
};

}  // namespace game
