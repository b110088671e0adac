/*
 * Hands downloads to a pool of agents and passes their news on. AddDownload numbers a task and
 * gives it to the pool, with another agent if too few are free; Update drives the pool and the
 * speed counter. The agents' callbacks lead to the On methods, which tell the task's owner and
 * then the listeners of the matching event. The list of tasks only watches them, so that Find can
 * search without keeping them alive.
 */
#include "net/downloads/DownloadManager.h"

#include "core/utils/Helper.h"
#include "engine/base/Clock.h"

namespace net {
namespace {

// Owners get these as result codes 0, 1 and 2. BundleDownloads compares with the first two, so the
// order has to stay.
enum Kind { Started, Succeeded, Failed };

DownloadEventArgs Record(const DownloadTask& task, std::int64_t length)
{
    return {.SerialId = task.SerialId,
            .DownloadPath = task.DownloadPath,
            .DownloadUri = task.DownloadUri,
            .CurrentLength = length,
            .UserData = task.UserData};
}

/// The owner first; a listener may drop the download.
void Tell(const DownloadTask& task, Kind kind, const DownloadEventArgs& record, const DownloadManager::Event& event)
{
    // Copied, as the owner may drop the task, and with it the callback that is running. The task
    // isn't touched after this; the event gets the record, which has its own copies.
    const auto tellOwner = task.ResultCallBack;
    tellOwner(kind, &record);
    event(record);
}

}  // namespace

DownloadManager& DownloadManager::Instance()
{
    static engine::Ref<DownloadManager> instance;
    if (!instance) instance = core::Helper::PersistentHelper<DownloadManager>("DownloadManager");
    return *instance;
}

// Finished tasks don't count even while they are still in the list. So an owner who is told of an
// end can add the same path again at once.
template <class Fits>
const DownloadTask* DownloadManager::Find(Fits fits) const
{
    for (const auto& each : tasks)
        if (const auto task = each.lock(); task && !task->Done && task->SerialId && fits(*task)) return task.get();
    return nullptr;
}

int DownloadManager::AddDownload(const std::string& path, const std::string& uri, int priority,
                                 const engine::Value& userData, Callback callback)
{
    static int lastSerialId = 0;
    if (path.empty()) throw engine::FrameworkException("Download path is invalid.");
    if (uri.empty()) throw engine::FrameworkException("Download uri is invalid.");
    const auto task = std::make_shared<DownloadTask>();
    task->Initialize(++lastSerialId, priority, std::move(callback));
    task->DownloadPath = path;
    task->DownloadUri = uri;
    task->FlushSize = FlushSize;
    task->Timeout = Timeout;
    task->UserData = userData;
    // Two tasks with one path would write to the same growing file. The owner hears of this
    // failure before AddDownload has returned the number.
    if (Find([&](const DownloadTask& other) { return other.DownloadPath == path; })) {
        DownloadEventArgs record = Record(*task, 0);
        record.ErrorMessage = "The path is being downloaded to.";
        Tell(*task, Failed, record, DownloadFailure);
        return task->SerialId;
    }
    // The new task isn't counted yet: with 2 free agents and 1 waiting task none is added, with 1
    // and 1 another is needed.
    if (taskPool.FreeAgentCount() <= taskPool.WaitingTaskCount()) AddAgent();
    std::erase_if(tasks, [](const auto& each) { return each.expired(); });
    tasks.push_back(task);
    taskPool.AddTask(task);
    return task->SerialId;
}

void DownloadManager::AddAgent()
{
    // At full capacity the task waits until an agent is free.
    if (static_cast<int>(taskPool.TotalAgentCount()) >= taskPool.Capacity) return;
    auto agent = std::make_unique<DownloadAgent>(&core::Helper::CreateHelper<DownloadAgentHelper>());
    agent->DownloadAgentStart = [this](DownloadAgent& each) { OnStart(each); };
    agent->DownloadAgentUpdate = [this](DownloadAgent& each, std::int64_t delta) { OnUpdate(each, delta); };
    agent->DownloadAgentSuccess = [this](DownloadAgent& each, std::int64_t length) { OnSuccess(each, length); };
    agent->DownloadAgentFailure = [this](DownloadAgent& each, const std::string& error) { OnFailure(each, error); };
    taskPool.AddAgent(std::move(agent));
}

int DownloadManager::HaveDownTask(const std::string& uri) const
{
    const DownloadTask* found = Find([&](const DownloadTask& task) { return task.DownloadUri == uri; });
    return found ? found->SerialId : -1;
}

void DownloadManager::Update()
{
    taskPool.Update(engine::Clock::Delta(), engine::Clock::UnscaledDelta());
    // Unscaled time, so that a slowed or halted game doesn't distort the speed.
    counter.Update(engine::Clock::UnscaledDelta());
}

void DownloadManager::OnStart(DownloadAgent& agent)
{
    Tell(*agent.Task(), Started, Record(*agent.Task(), 0), DownloadStart);
}

void DownloadManager::OnUpdate(DownloadAgent& agent, std::int64_t deltaLength)
{
    counter.RecordDeltaLength(deltaLength);
    // Progress goes to the event alone; the owner's callback hears only of the start and the end.
    DownloadUpdate(Record(*agent.Task(), agent.CurrentLength()));
}

void DownloadManager::OnSuccess(DownloadAgent& agent, std::int64_t length)
{
    Tell(*agent.Task(), Succeeded, Record(*agent.Task(), length), DownloadSuccess);
}

void DownloadManager::OnFailure(DownloadAgent& agent, const std::string& error)
{
    DownloadEventArgs record = Record(*agent.Task(), 0);
    record.ErrorMessage = error;
    Tell(*agent.Task(), Failed, record, DownloadFailure);
}

}  // namespace net
