#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Callback.h"
#include "resources/packages/PackageFetch.h"

namespace resources {

/// Who wants to hear how a download goes. All may be empty.
struct DownloadCallbacks {
    engine::Callback<void(int totalFiles, int files, std::int64_t totalBytes, std::int64_t bytes)> progress;
    engine::Callback<void(const std::string& file, std::int64_t size)> startFile;
};

/// Fetches bundles of a package. Each is checked before it is kept, and what is there stays there, so a download that
/// breaks off costs only what was still on its way.
class PackageDownloader : public engine::TaskOwner {
public:
    PackageDownloader(PackageFiles files, HostRemoteServices remote, std::vector<PackageBundle> wanted,
                      FetchLimits limits);

    int TotalDownloadCount() const { return static_cast<int>(wanted.size()); }
    /// Ends once all are there, or one has failed for good: none begins after that.
    engine::Task<> Download(DownloadCallbacks callbacks);
    /// What went wrong; empty after a success.
    const std::string& Error() const { return error; }

private:
    engine::Task<> FetchInTurn();
    engine::Task<> Get(std::size_t place);
    engine::Task<> GetFrom(std::string address, std::size_t place);
    void Tell() const;

    const PackageFiles files;
    const HostRemoteServices remote;
    const std::vector<PackageBundle> wanted;
    const FetchLimits limits;
    DownloadCallbacks callbacks;
    std::size_t next = 0;
    int running = 0, complete = 0;
    std::vector<std::int64_t> received;  ///< of each
    std::string error;
};

}  // namespace resources
