/*
 * Passes bundle downloads on to the DownloadManager and reduces its numbered results to a single
 * yes or no.
 */
#include "net/downloads/BundleDownloads.h"

#include "net/downloads/DownloadManager.h"

namespace net {

int BundleDownloads::HaveDownTask(const std::string& uri) { return DownloadManager::Instance().HaveDownTask(uri); }

int BundleDownloads::AddDownload(const std::string& path, const std::string& uri, int priority,
                                 std::function<void(bool success)> done)
{
    constexpr int kStarted = 0, kSucceeded = 1;
    const auto tell = [done = std::move(done)](int code, const engine::Value&) {
        // The start (0) is swallowed, 1 becomes true and 2 false. If the path is already being
        // downloaded to, false arrives before AddDownload has returned.
        if (code != kStarted) done(code == kSucceeded);
    };
    return DownloadManager::Instance().AddDownload(path, uri, priority, {}, tell);
}

void BundleDownloads::ChangeDownTaskPriority(int serialId, int priority)
{
    DownloadManager::Instance().ChangeDownTaskPriority(serialId, priority);
}

}  // namespace net
