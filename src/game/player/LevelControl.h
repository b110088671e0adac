#pragma once

#include "core/frame/IControl.h"
#include "game/base/GameDefine.h"
#include "game/base/tables/LevelTables.h"
#include "game/player/saves/PlayerSaveData.h"

namespace game {

/// Which level is played, how long, and which comes next.
///
/// Normal levels are 1, 2, 3 … without gaps; activities lie above 1000. One change runs at a time, and nothing is
/// changed before the new map is there: without it the player stays where he is. The way itself is a `LevelRoad`.
class LevelControl : public core::ControlBase<LevelControl> {
public:
    void OnInit() override;
    void OnDispose() override;

    /// Opens the game's standing windows, the scene and the saved level.
    engine::Task<> InitLevelInfo();
    /// On to the next normal level. During a change it is ignored, since a level is passed once, and in an activity.
    void Relax_LevelPass();
    /// To any other level. During a change it waits for its end; the last one that was asked for counts.
    void JumpLevel(int levelId);
    void GMJumpLevel(int levelId);

    int CurLevelId() const { return data->levelId; }
    int CurChapterID() const { return data->chapterID; }
    /// The normal level that an activity leads back to. On the way into one it still is the current one.
    int BackUpLevelID() const;
    const LevelConfig* CurLevelConfig() const;  ///< none if the table has no such level
    bool IsInActivity() const { return isInActivity; }
    bool IsChanging() const { return changingTo != 0; }
    bool IsClearScene() const { return isClearScene; }  ///< the old shop is being cleared away
    bool IsLastLevel() const { return CurLevelId() == normalLevels; }
    int GetExpandLevel() const;

    // For the road:
    /// The old shop is done with; what is saved from now on is the new one.
    void Enter(int levelId);
    void SetClearScene(bool clearing) { isClearScene = clearing; }

private:
    void FollowMachines();
    engine::Task<> Change(int levelId);
    void EndChange();
    void SetLevelId(int levelId);
    void CountPlayTime();
    int PlayTime() const;
    void OnEnterOrExitActivity(int level);

    LevelData* data = nullptr;  // the record pool's, which outlives every control
    bool isInActivity = false;
    bool isClearScene = false;
    int normalLevels = 0;
    int timer = 0;
    int changingTo = 0;  ///< the first shop is a change too
    int waiting = 0;     ///< a level that was asked for meanwhile
};

}  // namespace game
