#include "game/player/LevelControl.h"

#include <algorithm>
#include <stdexcept>

#include "core/frame/GameFrameEntry.h"
#include "core/log/CLog.h"
#include "core/saves/DataManagerPool.h"
#include "core/time/TimeModule.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/GameNames.h"
#include "game/player/LevelRoad.h"
#include "game/player/PlayerDataControl.h"
#include "game/player/ReportControl.h"
#include "game/player/saves/SaveManagers.h"

namespace game {
namespace {

using Self = LevelControl;

LevelRoad& Road() { return core::Port<LevelRoad>::Get(); }

}  // namespace

void LevelControl::OnInit()
{
    auto* manager = core::DataManagerPool::Instance().GetModel<LevelManager>();
    if (!manager) throw std::logic_error("the record of the level isn't loaded");
    data = &manager->LevelData;
    normalLevels = 0;
    for (const auto& [id, level] : ConfigMgr::Instance().dicLevel) normalLevels += !GameDefine::IsActivity(id);
    FollowMachines();
    const LevelConfig* home = ConfigMgr::Instance().dicLevel.Find(BackUpLevelID());
    PlayerDataControl& player = PlayerDataControl::I();
    if (home && player.GameExitTicks() == 0) {  // a new purse
        player.InitGold(std::to_string(home->InitGoldNum));
        player.SaveGold();  // an activity that ends now looks for it in the record
    }
    CountPlayTime();
    listeners.Add<&Self::OnEnterOrExitActivity>(this, GlobalEventType::EnterOrExitActivity);
}

/// The record of the level may be lost, or older than that of the machines. These tell which shop the player has. A
/// shop that is missing in the content stays the player's.
void LevelControl::FollowMachines()
{
    const auto hasMachines = [](const LevelConfig& level) {
        return std::ranges::any_of(level.Machines(), [](const auto& machine) {
            return PlayerDataControl::I().GetKitchenwareDataByID(machine.first) != nullptr;
        });
    };
    const auto& levels = ConfigMgr::Instance().dicLevel;
    const LevelConfig* saved = levels.Find(BackUpLevelID());
    if (!saved || hasMachines(*saved)) return;
    for (const auto& [id, level] : levels)
        if (!GameDefine::IsActivity(id) && hasMachines(level)) *data = {level.ChapterID, id};
}

void LevelControl::OnDispose()
{
    core::GameFrameEntry::GetModule<core::TimeModule>().RemoveLoopTimer(timer);
    ControlBase::OnDispose();
}

const LevelConfig* LevelControl::CurLevelConfig() const { return ConfigMgr::Instance().dicLevel.Find(CurLevelId()); }

int LevelControl::GetExpandLevel() const
{
    const LevelConfig* level = CurLevelConfig();
    return level ? level->ExpandLevel : 0;
}

// --- changes ---------------------------------------------------------------------------------------------------

engine::Task<> LevelControl::InitLevelInfo()
{
    changingTo = BackUpLevelID();  // an activity is never resumed
    if (co_await Road().OpenFirst(changingTo)) EndChange();
}

void LevelControl::Relax_LevelPass()
{
    if (changingTo != 0) return core::CLog::Log("a level is passed once");
    if (isInActivity) return core::CLog::Log("an activity has no next level");
    JumpLevel(CurLevelId() + 1);
}

void LevelControl::JumpLevel(int levelId)
{
    if (!ConfigMgr::Instance().dicLevel.Find(levelId))
        return core::CLog::Error(engine::Format("there is no level {0}", levelId));
    if (changingTo == 0) {
        if (levelId != CurLevelId()) Change(levelId);
    } else if (levelId == changingTo) {
        waiting = 0;
        core::CLog::Log(engine::Format("already on the way to level {0}", levelId));
    } else {
        waiting = levelId;
    }
}

void LevelControl::GMJumpLevel(int levelId)
{
    if (ConfigMgr::Instance().dicLevel.Find(levelId)) JumpLevel(levelId);
}

void LevelControl::OnEnterOrExitActivity(int level) { JumpLevel(level); }

engine::Task<> LevelControl::Change(int levelId)
{
    changingTo = levelId;
    co_await Road().MoveTo(levelId);
    EndChange();
}

void LevelControl::EndChange()
{
    changingTo = 0;
    if (const int next = std::exchange(waiting, 0); next != 0 && next != CurLevelId()) Change(next);
}

int LevelControl::BackUpLevelID() const
{
    return GameDefine::IsActivity(CurLevelId()) ? std::max(data->levelBackUpId, 1) : CurLevelId();
}

void LevelControl::Enter(int levelId)
{
    ReportControl::Report_game_complete(PlayTime());
    isInActivity = GameDefine::IsActivity(levelId);
    SetLevelId(levelId);
}

void LevelControl::SetLevelId(int levelId)
{
    if (levelId <= 0) return;
    if (GameDefine::IsActivity(levelId) && !GameDefine::IsActivity(CurLevelId())) data->levelBackUpId = CurLevelId();
    data->levelId = levelId;
    const LevelConfig* level = CurLevelConfig();
    if (!level || level->ChapterID == data->chapterID) return;
    GlobalEventType::ChapterChanged.Send(data->chapterID, level->ChapterID);
    data->chapterID = level->ChapterID;
}

// --- play time -------------------------------------------------------------------------------------------------

int LevelControl::PlayTime() const
{
    for (const LevelGameTime& time : PlayerDataControl::I().LevelGameTimes())
        if (time.levelID == CurLevelId()) return time.gameTime;
    return 0;
}

/// The list loses places with each change of normal levels, so each second looks for its own anew.
void LevelControl::CountPlayTime()
{
    const auto countSecond = [this](int) {
        auto& times = PlayerDataControl::I().LevelGameTimes();
        auto place = std::find_if(times.begin(), times.end(), [&](auto& each) { return each.levelID == CurLevelId(); });
        if (place == times.end()) place = times.insert(times.end(), {CurLevelId(), 0});
        ++place->gameTime;
    };
    timer = core::GameFrameEntry::GetModule<core::TimeModule>().AddLoopTimer(1, {this, countSecond}, true, false);
}

}  // namespace game
