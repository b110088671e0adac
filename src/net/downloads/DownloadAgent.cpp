/*
 * Carries one download from its start to a finished file. Start opens the growing file and sets
 * the helper going, whose callbacks write the pieces, count them and end the task; Update ends it
 * when the time is up. OnComplete and Fail set Done before they tell the listener. The task stays
 * set until Reset, because listeners read it through the agent.
 */
#include "net/downloads/DownloadAgent.h"

#include "core/files/FileManager.h"
#include "core/log/CLog.h"
#include "core/utils/Address.h"
#include "engine/base/Clock.h"

namespace net {

using engine::Files;

DownloadAgent::DownloadAgent(IDownloadAgentHelper* helper) : helper(helper)
{
    if (!helper) throw engine::FrameworkException("Download agent helper is invalid.");
}

void DownloadAgent::Initialize()
{
    helper->UpdateBytes = [this](std::string_view bytes) { OnBytes(bytes); };
    helper->UpdateLength = [this](std::int64_t deltaLength) { OnLength(deltaLength); };
    helper->Complete = [this](std::int64_t length) { OnComplete(length); };
    helper->Error = [this](bool deleteDownloading, const std::string& error) { Fail(deleteDownloading, error); };
}

core::StartTaskStatus DownloadAgent::Start(DownloadTask& started)
{
    task = &started;
    task->Status = DownloadTaskStatus::Doing;
    // The time limit counts from here for the whole download: pieces that keep coming don't extend
    // it.
    begun = engine::Clock::Awake();
    core::FileManager::Instance().CheckFileSavePath(task->DownloadPath, false);
    file.emplace(engine::OpenFile::Anew(Growing()));
    DownloadAgentStart(*this);
    if (!task) return core::StartTaskStatus::CanResume;  // dropped meanwhile
    const char* problem = !*file ? "The file can't be written." : core::kUnsafeAddress;
    // Tested after the start has been told, so that a listener hears of the start before the
    // failure.
    if (!*file || !core::IsSafeAddress(task->DownloadUri)) {
        core::CLog::DownloadLog(std::string("exception=") + problem);
        Fail(false, problem);
        return core::StartTaskStatus::UnknownError;
    }
    helper->Download(task->DownloadUri);
    return core::StartTaskStatus::CanResume;
}

void DownloadAgent::Update(float, float)
{
    if (!task || task->Status != DownloadTaskStatus::Doing) return;
    const double waited = engine::Clock::Awake() - begun;
    if (waited < task->Timeout) return;
    core::CLog::DownloadLog(fmt::format("任务超时了={}", waited));
    Fail(false, "Timeout");
}

void DownloadAgent::OnBytes(std::string_view bytes)
{
    bool written = file->Write(bytes);
    SavedLength += static_cast<std::int64_t>(bytes.size());
    WaitFlushSize += static_cast<std::int64_t>(bytes.size());
    // With a FlushSize of 1000 and pieces of 400 bytes, the third piece brings the count to 1200
    // and forces a flush; then it begins at 0 again.
    if (WaitFlushSize >= task->FlushSize) {
        written = written && file->FlushToDisk();
        WaitFlushSize = 0;
    }
    if (!written) Fail(true, "The file can't be written.");  // on a full disk half of it only does harm
}

void DownloadAgent::OnLength(std::int64_t deltaLength)
{
    DownloadedLength += deltaLength;
    DownloadAgentUpdate(*this, deltaLength);
}

void DownloadAgent::OnComplete(std::int64_t length)
{
    DownloadedLength = length;
    // The request's own count has to match what was handed to the file. An empty download passes,
    // as 0 equals 0.
    if (length != SavedLength) return Fail(false, "Internal download error.");
    const bool isWhole = file->FlushToDisk();
    // Closed before it is renamed. If the flush failed, the older file at the path isn't touched.
    file.reset();
    if (!isWhole || !Files::ReplaceBy(task->DownloadPath, Growing())) return Fail(true, "The file can't be written.");
    helper->Reset();
    task->Status = DownloadTaskStatus::Done;
    task->Done = true;
    DownloadAgentSuccess(*this, length);
}

void DownloadAgent::Fail(bool deleteDownloading, const std::string& error)
{
    // The request goes first, so that no further piece reaches the closed file; the file is closed
    // before it is deleted.
    helper->Reset();
    file.reset();
    if (deleteDownloading) Files::Delete(Growing());
    task->Status = DownloadTaskStatus::Error;
    task->Done = true;
    DownloadAgentFailure(*this, error);
}

void DownloadAgent::Reset()
{
    if (helper) helper->Reset();
    file.reset();
    task = nullptr;
    WaitFlushSize = DownloadedLength = SavedLength = 0;
}

void DownloadAgent::Shutdown()
{
    Reset();
    if (helper) helper->Shutdown();
}

}  // namespace net
