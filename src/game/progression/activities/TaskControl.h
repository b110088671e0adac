#pragma once

#include <map>
#include <memory>

#include "core/frame/IControl.h"
#include "engine/base/Callback.h"
#include "game/progression/activities/Tasks.h"

namespace game {

/// The tasks of the current activity. Whether one is done follows from the machines; only claims are saved.
class TaskControl : public core::ControlBase<TaskControl> {
public:
    using RewardHandler = engine::Callback<void(const std::string& reward)>;
    using DiamondHandler = engine::Callback<void(int count)>;

    TaskControl();
    void RefreshTask();  ///< a map was opened
    void ExecuteTask();  ///< a machine has changed

    /// The ids of texts like "2001_2003" and "2005", in their order.
    const std::vector<int>& GetTaskIDList(const std::vector<std::string>& ranges);
    TaskState GetTaskState(int taskId) const;
    /// What is to be done, and for what; both empty if nobody knows such a task.
    std::pair<std::string, std::string> GetTaskDes(int taskId) const;
    /// Of a completed task, once. Diamonds are left to the caller, who lets them fly.
    void ClaimTaskReward(int taskId, const DiamondHandler& diamonds);

    engine::CallbackList<void(const std::string&)> taskListeners;
    /// Told which reward can be claimed, at once and whenever that may have changed; an empty text for none.
    void RegisterEvent(RewardHandler handler);
    void UnRegisterEvent(const RewardHandler& handler) { taskListeners.Remove(handler); }
    std::string CurrentCompletedTaskText() const;

private:
    const BaseTask* StrategyOf(int taskId) const;

    std::map<int, std::unique_ptr<BaseTask>> taskStrategies;
    std::vector<int> taskIDs;
};

}  // namespace game
