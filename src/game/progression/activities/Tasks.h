#pragma once

#include <string>
#include <vector>

namespace game {

enum class TaskState { None, InProgress, Completed, Claimed };

/// A kind of task. Conditions are its number and what it wants, joined by "_".
class BaseTask {
public:
    explicit BaseTask(int id) : ID(id) {}
    virtual ~BaseTask() = default;

    TaskState GetTaskState(int taskId) const;
    std::string GetTaskDes(const std::string& condition) const;
    static std::string GetTaskReward(const std::string& reward);  ///< icon and count, in two lines

    const int ID;

protected:
    using Condition = std::vector<int>;
    virtual bool IsDone(const Condition& condition) const = 0;
    virtual std::string Describe(const std::string& text, const Condition& condition) const = 0;
};

/// "1001_machine": it is open.
class TaskUnlockKitchenware final : public BaseTask {
public:
    TaskUnlockKitchenware() : BaseTask(1001) {}

private:
    bool IsDone(const Condition& condition) const override;
    std::string Describe(const std::string& text, const Condition& condition) const override;
};

/// "1002_machine_level"
class TaskUpgradeKitchenware final : public BaseTask {
public:
    TaskUpgradeKitchenware() : BaseTask(1002) {}

private:
    bool IsDone(const Condition& condition) const override;
    std::string Describe(const std::string& text, const Condition& condition) const override;
};

/// "1003_level": all machines of the activity have it.
class TaskUpgradeAllKitchenware final : public BaseTask {
public:
    TaskUpgradeAllKitchenware() : BaseTask(1003) {}

private:
    bool IsDone(const Condition& condition) const override;
    std::string Describe(const std::string& text, const Condition& condition) const override;
};

}  // namespace game
