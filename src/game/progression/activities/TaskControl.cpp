/*
 * Watches the tasks of the running activity, tells listeners about a reward that can be claimed,
 * and pays it out. RefreshTask fills taskIDs from the activity's ranges, and every later
 * ExecuteTask searches that list, so nothing can be offered before it has run. A task's row names
 * its kind by the first number of its condition; that number picks a strategy, which judges and
 * describes the task. Progress isn't stored here: each question is answered afresh.
 */
#include "game/progression/activities/TaskControl.h"

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/GameDefine.h"
#include "game/base/tables/Numbers.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "game/player/ReportControl.h"
#include "game/progression/activities/ActivityControl.h"

namespace game {
namespace {

using core::CLog;
using engine::Format;

const TaskConfig* RowOf(int taskId) { return ConfigMgr::Instance().dicTask.Find(taskId); }

// Pays everything into the player's data except diamonds, which go to the caller's handler alone;
// the purse isn't touched for them here.
void Grant(int item, int count, const TaskControl::DiamondHandler& diamonds)
{
    PlayerDataControl& player = PlayerDataControl::I();
    switch (item) {
        case ItemId::Gold:
            return player.AddGold(std::to_string(count));
        case ItemId::Diamond:
            return diamonds(count);
        case ItemId::NormalKey:
            return player.AddBoxKey(ShopBoxType::Normal, count);
        case ItemId::VintageKey:
            return player.AddBoxKey(ShopBoxType::Vintage, count);
        case ItemId::LuxuriousKey:
            return player.AddBoxKey(ShopBoxType::Luxurious, count);
        default:
            return;
    }
}

}  // namespace

TaskControl::TaskControl()
{
    // Each kind is filed under its own ID, the same number that begins the conditions in the task
    // table.
    const auto add = [&](std::unique_ptr<BaseTask> kind) { taskStrategies.emplace(kind->ID, std::move(kind)); };
    add(std::make_unique<TaskUnlockKitchenware>());
    add(std::make_unique<TaskUpgradeKitchenware>());
    add(std::make_unique<TaskUpgradeAllKitchenware>());
}

// --- the list --------------------------------------------------------------------------------------------------

void TaskControl::RefreshTask()
{
    const ActivityControl& activities = ActivityControl::I();
    if (!activities.IsOpen() || !LevelControl::I().IsInActivity() || !activities.Config()) return;
    // All rows are checked before anybody is told; one missing row ends the refresh with an error
    // and no message to the listeners.
    for (const int id : GetTaskIDList(activities.Config()->ActivityTask))
        if (!RowOf(id)) return CLog::Error(Format("未找到任务配置：{0}", id));
    ExecuteTask();
}

void TaskControl::ExecuteTask() { taskListeners(CurrentCompletedTaskText()); }

const std::vector<int>& TaskControl::GetTaskIDList(const std::vector<std::string>& ranges)
{
    taskIDs.clear();
    for (const std::string& range : ranges) {
        // "2001_2003" gives 2001, 2002 and 2003; "2005" has the same number at both ends and gives
        // itself. Each text needs at least one number. The result refers to taskIDs, so the next
        // call overwrites it.
        const std::vector<int> ends = Numbers(range);
        for (int id = ends.front(); id <= ends.back(); ++id) taskIDs.push_back(id);
    }
    return taskIDs;
}

std::string TaskControl::CurrentCompletedTaskText() const
{
    // The first completed task in list order wins; claiming it lets the next one through.
    for (const int id : taskIDs)
        if (GetTaskState(id) == TaskState::Completed) return GetTaskDes(id).second;
    return "";
}

// --- a task ----------------------------------------------------------------------------------------------------

const BaseTask* TaskControl::StrategyOf(int taskId) const
{
    const TaskConfig* task = RowOf(taskId);
    // A task without a row looks for -1, which no kind has, and so ends as nullptr like an unknown
    // kind.
    const auto found = taskStrategies.find(task ? Numbers(task->TaskCondition).front() : -1);
    return found == taskStrategies.end() ? nullptr : found->second.get();
}

TaskState TaskControl::GetTaskState(int taskId) const
{
    const BaseTask* kind = StrategyOf(taskId);
    return kind ? kind->GetTaskState(taskId) : TaskState::None;
}

std::pair<std::string, std::string> TaskControl::GetTaskDes(int taskId) const
{
    const TaskConfig* task = RowOf(taskId);
    if (!task) return CLog::Error(Format("未找到任务配置：{0}", taskId)), std::pair<std::string, std::string>();
    if (const BaseTask* kind = StrategyOf(taskId))
        return {kind->GetTaskDes(task->TaskCondition), BaseTask::GetTaskReward(task->TaskReward)};
    CLog::Error(Format("未找到任务类型：{0}", Numbers(task->TaskCondition).front()));
    return {};
}

void TaskControl::ClaimTaskReward(int taskId, const DiamondHandler& diamonds)
{
    // A claimed task is no longer Completed, so this also stops a second claim. Completed implies
    // a row, which is why RowOf can be dereferenced below.
    if (GetTaskState(taskId) != TaskState::Completed)
        return CLog::Error(Format("task {0} has nothing to claim", taskId));
    // Recorded before the reward is granted, so whoever reacts to the grant already finds the task
    // claimed.
    PlayerDataControl::I().ClaimTaskReward(taskId);
    const std::vector<int> reward = Numbers(RowOf(taskId)->TaskReward);
    const ActivityControl& activities = ActivityControl::I();
    ReportControl::Report_activity_reward(activities.CurActivityID(), taskId, reward.front(), reward.back(),
                                          activities.Config() ? activities.Config()->ActivityName : "");
    Grant(reward.front(), reward.back(), diamonds);
    ExecuteTask();
}

}  // namespace game
