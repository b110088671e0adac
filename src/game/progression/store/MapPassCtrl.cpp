#include "game/progression/store/MapPassCtrl.h"

#include <algorithm>

#include "core/log/CLog.h"
#include "core/saves/DataManagerPool.h"
#include "engine/base/Format.h"
#include "game/base/Contains.h"
#include "game/base/GameNames.h"
#include "game/player/LevelControl.h"
#include "game/player/saves/SaveManagers.h"

namespace game {

void MapPassCtrl::OnInit()
{
    constexpr int kRewards = 2;
    data = &core::DataManagerPool::Instance().GetModel<MapPassMgr>()->data;
    for (const auto& [id, row] : ConfigMgr::Instance().dicMapPass)
        data->MapPassReceivingDic[std::to_string(id)].resize(kRewards, ReceivingState::Unreceived);
    listeners.Add<&MapPassCtrl::OnCheckTipAndEntry>(this, GlobalEventType::CheckMapPassAndAllPackEntryTip);
}

bool MapPassCtrl::HasPass(int chapter) const { return Contains(data->MapPassPurchasedList, chapter); }

std::vector<MapPassConfig> MapPassCtrl::RowsOf(int chapter)
{
    std::vector<MapPassConfig> rows;
    for (const auto& [id, row] : ConfigMgr::Instance().dicMapPass)
        if (row.ChapterId == chapter) rows.push_back(row);
    return rows;
}

MapPassRewardState MapPassCtrl::StateOf(const MapPassConfig& row, MapPassType type) const
{
    const auto* states = data->MapPassReceivingDic.Find(std::to_string(row.id));
    if (!states || states->at(static_cast<int>(type)) == ReceivingState::Received) return MapPassRewardState::Received;
    const bool isOpen =
        LevelControl::I().BackUpLevelID() >= row.id && (type == MapPassType::Normal || HasPass(row.ChapterId));
    return isOpen ? MapPassRewardState::Acceptable : MapPassRewardState::Locked;
}

int MapPassCtrl::Claim(const MapPassConfig& row, MapPassType type)
{
    if (StateOf(row, type) != MapPassRewardState::Acceptable) return 0;
    data->MapPassReceivingDic[std::to_string(row.id)].at(static_cast<int>(type)) = ReceivingState::Received;
    return type == MapPassType::Normal ? row.NormalReward : row.AdvancedReward;
}

bool MapPassCtrl::ProcessingMapPassIAP(int chapter, bool redelivered)
{
    if (chapter < static_cast<int>(MapPassRegion::America) || chapter > static_cast<int>(MapPassRegion::China)) {
        core::CLog::Error(engine::Format("未知地图通行证配置id: {0} ,请检查配置", chapter));
        return false;
    }
    core::CLog::Log(engine::Format("通行证购买回调：{0}是否补单：{1}", chapter, redelivered));
    if (!HasPass(chapter)) data->MapPassPurchasedList.push_back(chapter);
    CheckTip();  // it may come late, when no window is open that would ask for it
    return true;
}

// --- what the shop shows of it ---------------------------------------------------------------------------------

bool MapPassCtrl::IsEntryShown()
{
    const int level = LevelControl::I().CurLevelId();
    return level >= ConfigMgr::Instance().settingConfig->MapPassUnlockLevel && !GameDefine::IsActivity(level);
}

void MapPassCtrl::CheckTip()
{
    const auto& rows = ConfigMgr::Instance().dicMapPass;
    const auto waits = [this](const auto& row) {
        return StateOf(row.second, MapPassType::Normal) == MapPassRewardState::Acceptable ||
               StateOf(row.second, MapPassType::Advanced) == MapPassRewardState::Acceptable;
    };
    acceptableTip = std::any_of(rows.begin(), rows.end(), waits);
    AcceptableTipEvent(acceptableTip);
}

void MapPassCtrl::OnCheckTipAndEntry()
{
    CheckTip();
    MapPassEntryEvent(IsEntryShown());
}

}  // namespace game
