#pragma once

#include "engine/scene/SceneObject.h"
#include "net/downloads/DownloadAgent.h"
#include "net/downloads/DownloadCounter.h"

namespace net {

/// Fetches files, 20 at a time, the more urgent ones first. Each starts from its first byte, and takes the place of an
/// older file only when it has come whole. Its owner is called when it starts (0) and once more when it has succeeded
/// (1) or failed (2); the events tell everybody of every download.
class DownloadManager : public engine::Component {
public:
    using Callback = core::TaskBase::ResultCallback;  ///< its result holds a `const DownloadEventArgs*`
    using Event = engine::CallbackList<void(const DownloadEventArgs&)>;

    static void Describe(engine::TypeBuilder<DownloadManager>& type)
    {
        type.Name("GameFrame.DownloadManager").Base<engine::Component>();
    }
    static DownloadManager& Instance();

    Event DownloadStart, DownloadUpdate, DownloadSuccess, DownloadFailure;

    /// The answer is the download's number. A second one to the same path fails at once.
    int AddDownload(const std::string& path, const std::string& uri, int priority, const engine::Value& userData,
                    Callback callback);
    /// The number of the download from this address, or -1.
    int HaveDownTask(const std::string& uri) const;
    void ChangeDownTaskPriority(int serialId, int priority) { taskPool.ChangeTaskPriority(serialId, priority); }
    bool RemoveDownload(int serialId) { return taskPool.RemoveTask(serialId); }
    void RemoveAllDownloads() { taskPool.RemoveAllTasks(); }
    std::vector<core::TaskInfo> GetAllDownloadInfos() const { return taskPool.GetAllTaskInfos(); }

    bool Paused() const { return taskPool.Paused; }
    void SetPaused(bool on) { taskPool.Paused = on; }
    float CurrentSpeed() const { return counter.CurrentSpeed(); }  ///< bytes per second

    // For downloads that are still to be added.
    std::int64_t FlushSize = 1 << 20;  ///< bytes
    float Timeout = 300;               ///< seconds, for the whole download

    void Update() override;
    void OnDestroyed() override { taskPool.Shutdown(); }

private:
    void AddAgent();
    void OnStart(DownloadAgent& agent);
    void OnUpdate(DownloadAgent& agent, std::int64_t deltaLength);
    void OnSuccess(DownloadAgent& agent, std::int64_t length);
    void OnFailure(DownloadAgent& agent, const std::string& error);
    template <class Fits>
    const DownloadTask* Find(Fits fits) const;

    core::TaskPool<DownloadTask> taskPool;
    DownloadCounter counter{1, 10};
    std::vector<std::weak_ptr<DownloadTask>> tasks;  ///< those of the pool, and some that are over
};

}  // namespace net
