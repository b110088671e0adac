#pragma once

#include "core/frame/IControl.h"
#include "core/messages/MsgDispatcher.h"
#include "engine/tasks/Wait.h"
#include "game/flow/saves/PlayerSaveData.h"
#include "game/flow/tables/LevelTables.h"
#include "resources/ResLoadHelper.h"

namespace game {

/// Which level is played, and the way from one to the next.
///
/// Normal levels are 1, 2, 3 … without gaps; activities lie above 1000. One change runs at a time. It takes place
/// behind a window, and nothing is changed before the new map is there: without it the player stays where he is.
class LevelControl : public core::ControlBase<LevelControl> {
public:
    void OnInit() override;
    void OnDispose() override;

    /// Opens the game's standing windows, the scene and the saved level.
    engine::Task<> InitLevelInfo();
    /// On to the next normal level. During a change it is ignored: a level is passed once.
    void Relax_LevelPass();
    /// To any level. During a change it waits for its end; the last one that was asked for counts.
    void JumpLevel(int levelId);
    void GMJumpLevel(int levelId);

    int CurLevelId() const { return data->levelId; }
    int CurChapterID() const { return data->chapterID; }
    /// The normal level that an activity leads back to. On the way into one it still is the current one.
    int BackUpLevelID() const { return IsActivity(CurLevelId()) ? data->levelBackUpId : CurLevelId(); }
    const LevelConfig* CurLevelConfig() const;  ///< none if the table has no such level
    bool IsInActivity() const { return isInActivity; }
    bool IsChanging() const { return changingTo != 0; }
    bool IsClearScene() const { return isClearScene; }  ///< the old shop is being cleared away
    bool IsLastLevel() const { return CurLevelId() == normalLevels; }
    int GetExpandLevel() const;

    static constexpr int ActivityLevelDivideLine = 1000;
    static bool IsActivity(int levelId) { return levelId > ActivityLevelDivideLine; }

private:
    using Map = std::shared_ptr<resources::ResourcesInfo>;

    engine::Task<> Change(int levelId);
    engine::Task<> MoveTo(int levelId);
    void EndChange();
    engine::Task<> Leave(int levelId);
    engine::Task<Map> LoadMap(int levelId);
    engine::Task<> ShowTransition(int levelId) const;
    void CloseTransition() const;
    void SetLevelId(int levelId);
    engine::Task<> ClearScene(bool betweenNormalLevels);
    void CloseWindows() const;
    engine::Task<> OpenMap(Map map);
    void CountPlayTime();
    int PlayTime() const;
    void OnEnterOrExitActivity(core::MessageArgs arguments);

    LevelData* data = nullptr;  // the record pool's, which outlives every control
    bool isInActivity = false;
    bool isClearScene = false;
    int normalLevels = 0;
    int timer = 0;
    int changingTo = 0;  ///< the first shop is a change too
    int waiting = 0;     ///< a level that was asked for meanwhile
    Map openMap;
    engine::Ref<engine::SceneObject> mapObject;
};

}  // namespace game
