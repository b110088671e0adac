#pragma once

#include <algorithm>
#include <cstdint>
#include <list>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Callback.h"
#include "engine/base/FrameworkException.h"
#include "engine/base/Value.h"

namespace core {

/// A piece of work that waits in a `TaskPool` until an agent takes it.
class TaskBase {
public:
    using ResultCallback = engine::Callback<void(int code, const engine::Value& result)>;

    virtual ~TaskBase() = default;
    void Initialize(int serialId, int priority, ResultCallback callback)
    {
        SerialId = serialId;
        Priority = priority;
        ResultCallBack = std::move(callback);
        Done = false;
    }
    virtual std::string Description() const { return {}; }
    /// Called once the pool is through with the task, finished or dropped.
    virtual void Clear() { Initialize(0, 0, nullptr); }

    int SerialId = 0;
    int Priority = 0;
    bool Done = false;
    ResultCallback ResultCallBack;
};

enum class StartTaskStatus : std::uint8_t { Done, CanResume, HasToWait, UnknownError };
enum class TaskStatus : std::uint8_t { Todo, Doing, Done };

struct TaskInfo {
    int SerialId;
    int Priority;
    TaskStatus Status;
    std::string Description;
};

/// Runs one task at a time, again and again.
template <class T>
class ITaskAgent {
public:
    virtual ~ITaskAgent() = default;
    virtual T* Task() const = 0;
    virtual void Initialize() = 0;
    virtual StartTaskStatus Start(T& task) = 0;
    virtual void Update(float elapse, float realElapse) = 0;
    virtual void Reset() = 0;
    virtual void Shutdown() = 0;

    float FreeWaitTimes = 0;  ///< seconds without a task
};

/// Tasks that wait by priority for one of a few agents. Agents may add, remove and re-file tasks while they run.
template <class T>
class TaskPool {
public:
    using Agent = ITaskAgent<T>;

    int Capacity = 20;  ///< for the owner, who adds agents up to it
    bool Paused = false;

    std::size_t FreeAgentCount() const { return free.size(); }
    std::size_t WorkingAgentCount() const { return working.size(); }
    std::size_t TotalAgentCount() const { return free.size() + working.size(); }
    std::size_t WaitingTaskCount() const { return waiting.size(); }

    void AddAgent(std::unique_ptr<Agent> agent)
    {
        if (!agent) throw engine::FrameworkException("Task agent is invalid.");
        agent->Initialize();
        free.push_back(std::move(agent));
    }

    /// Behind all that are at least as urgent.
    void AddTask(std::shared_ptr<T> task)
    {
        const auto before = std::find_if(waiting.rbegin(), waiting.rend(),
                                         [&](const auto& other) { return other->Priority >= task->Priority; });
        waiting.insert(before.base(), std::move(task));
    }

    void ChangeTaskPriority(int serialId, int priority)
    {
        const auto found = std::find_if(waiting.rbegin(), waiting.rend(), HasId(serialId));
        if (found == waiting.rend() || (*found)->Priority == priority) return;
        const std::shared_ptr<T> task = *found;
        waiting.erase(std::next(found).base());
        task->Priority = priority;
        AddTask(task);
    }

    bool HaveDownTask(int serialId) const
    {
        return std::any_of(waiting.begin(), waiting.end(), HasId(serialId)) ||
               std::any_of(working.begin(), working.end(), [&](const Job& job) { return HasId(serialId)(job.task); });
    }

    bool RemoveTask(int serialId)
    {
        // A task stands in both lists while its agent starts it.
        const auto found = std::find_if(waiting.begin(), waiting.end(), HasId(serialId));
        const auto job =
            std::find_if(working.begin(), working.end(), [&](const Job& each) { return HasId(serialId)(each.task); });
        std::shared_ptr<T> task;
        if (found != waiting.end()) {
            task = *found;
            waiting.erase(found);
        }
        if (job != working.end()) task = Release(job->agent.get());
        if (task) task->Clear();
        return task != nullptr;
    }

    void RemoveAllTasks()
    {
        for (const auto& task : std::exchange(waiting, {})) task->Clear();
        while (!working.empty()) Release(working.front().agent.get())->Clear();
    }

    std::vector<TaskInfo> GetAllTaskInfos() const
    {
        std::vector<TaskInfo> infos;
        const auto add = [&](const T& task, TaskStatus status) {
            infos.push_back({task.SerialId, task.Priority, status, task.Description()});
        };
        for (const Job& job : working) add(*job.task, job.task->Done ? TaskStatus::Done : TaskStatus::Doing);
        for (const auto& task : waiting) add(*task, TaskStatus::Todo);
        return infos;
    }

    void Update(float elapse, float realElapse)
    {
        if (Paused) return;
        UpdateRunning(elapse, realElapse);
        StartWaiting();
        DismissIdle(elapse);
    }

    void Shutdown()
    {
        RemoveAllTasks();
        for (const auto& agent : std::exchange(free, {})) agent->Shutdown();
    }

private:
    struct Job {
        std::unique_ptr<Agent> agent;
        std::shared_ptr<T> task;
    };
    static auto HasId(int serialId)
    {
        return [serialId](const std::shared_ptr<T>& task) { return task->SerialId == serialId; };
    }

    auto JobOf(const Agent* agent)
    {
        return std::find_if(working.begin(), working.end(), [&](const Job& job) { return job.agent.get() == agent; });
    }

    /// Ends the agent's work; the task is for the caller to clear. Null if it isn't working any more.
    std::shared_ptr<T> Release(Agent* agent)
    {
        const auto job = JobOf(agent);
        if (job == working.end()) return nullptr;
        Job ended = std::move(*job);
        working.erase(job);
        ended.agent->Reset();
        ended.agent->FreeWaitTimes = 0;
        free.push_back(std::move(ended.agent));
        return ended.task;
    }

    void UpdateRunning(float elapse, float realElapse)
    {
        running.clear();
        for (const Job& job : working) running.push_back(job.agent.get());
        for (Agent* agent : running) {
            const auto job = JobOf(agent);
            if (job == working.end()) continue;  // an agent before it removed its task
            if (job->task->Done)
                Release(agent)->Clear();
            else
                agent->Update(elapse, realElapse);
        }
    }

    void StartWaiting()
    {
        if (free.empty() || waiting.empty()) return;
        const auto tasks = waiting;  // an agent's start may change the list
        for (const auto& task : tasks) {
            if (free.empty()) return;
            if (std::find(waiting.begin(), waiting.end(), task) == waiting.end()) continue;
            Agent* const agent = free.front().get();
            working.push_back({std::move(free.front()), task});
            free.pop_front();
            const StartTaskStatus status = agent->Start(*task);
            if (status != StartTaskStatus::CanResume) Release(agent);
            if (status == StartTaskStatus::HasToWait) continue;
            if (std::erase(waiting, task) > 0 && status != StartTaskStatus::CanResume) task->Clear();
        }
    }

    void DismissIdle(float elapse)
    {
        constexpr float kLongestIdle = 300;
        for (const auto& agent : free) agent->FreeWaitTimes += elapse;
        while (true) {
            const auto idle = std::find_if(free.begin(), free.end(),
                                           [](const auto& agent) { return agent->FreeWaitTimes >= kLongestIdle; });
            if (idle == free.end()) return;
            const std::unique_ptr<Agent> dismissed = std::move(*idle);
            free.erase(idle);
            dismissed->Shutdown();
        }
    }

    std::list<std::unique_ptr<Agent>> free;
    std::list<Job> working;
    std::list<std::shared_ptr<T>> waiting;
    std::vector<Agent*> running;  // kept between frames for its memory
};

}  // namespace core
