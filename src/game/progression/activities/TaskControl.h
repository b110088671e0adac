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

    /// Which reward can be claimed, whenever that may have changed; an empty text for none.
    engine::CallbackList<void(const std::string& reward)> taskListeners{
        [this](auto& tell) { tell(CurrentCompletedTaskText()); }};

private:
    std::string CurrentCompletedTaskText() const;
    const BaseTask* StrategyOf(int taskId) const;

    std::map<int, std::unique_ptr<BaseTask>> taskStrategies;
    std::vector<int> taskIDs;
};

}  // namespace game
