/*
 * Joins the task pool to a download helper. A task comes in through Start, the helper reports back
 * through the private methods, and the four public callbacks pass the news on, each with the agent
 * itself, so that the listener can ask for its Task. Initialize has to run before Start, since it
 * connects the helper.
 */
#pragma once

#include "engine/base/OpenFile.h"
#include "net/downloads/DownloadAgentHelper.h"
#include "net/downloads/DownloadTask.h"

namespace net {

/// Carries out downloads, one after the other. A file grows as "<path>.download", and takes its name once it is whole.
class DownloadAgent : public core::ITaskAgent<DownloadTask> {
public:
    /// Throws without a helper.
    explicit DownloadAgent(IDownloadAgentHelper* helper);

    engine::Callback<void(DownloadAgent&)> DownloadAgentStart;
    engine::Callback<void(DownloadAgent&, std::int64_t deltaLength)> DownloadAgentUpdate;
    engine::Callback<void(DownloadAgent&, std::int64_t length)> DownloadAgentSuccess;
    engine::Callback<void(DownloadAgent&, const std::string& error)> DownloadAgentFailure;

    DownloadTask* Task() const override { return task; }
    std::int64_t CurrentLength() const { return DownloadedLength; }

    void Initialize() override;
    core::StartTaskStatus Start(DownloadTask& task) override;
    void Update(float elapse, float realElapse) override;
    void Reset() override;
    void Shutdown() override;

private:
    // Needs a task, so it can't be called after Reset.
    std::string Growing() const { return task->DownloadPath + ".download"; }
    void OnBytes(std::string_view bytes);
    void OnLength(std::int64_t deltaLength);
    void OnComplete(std::int64_t length);
    void Fail(bool deleteDownloading, const std::string& error);

    engine::Ref<IDownloadAgentHelper> helper;
    // Borrowed, not owned; null when there is nothing to do.
    DownloadTask* task = nullptr;
    std::optional<engine::OpenFile> file;
    std::int64_t WaitFlushSize = 0;
    // The first is what listeners are told, the second what went to the file; a download succeeds
    // only if they end up equal.
    std::int64_t DownloadedLength = 0, SavedLength = 0;
    double begun = 0;
};

}  // namespace net
