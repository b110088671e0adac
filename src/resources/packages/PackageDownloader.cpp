#include "resources/packages/PackageDownloader.h"

#include <numeric>

#include "engine/base/FrameworkException.h"
#include "engine/tasks/Wait.h"

namespace resources {

PackageDownloader::PackageDownloader(PackageFiles files, HostRemoteServices remote, std::vector<PackageBundle> wanted,
                                     FetchLimits limits)
    : files(std::move(files)),
      remote(std::move(remote)),
      wanted(std::move(wanted)),
      limits(limits),
      received(this->wanted.size())
{
}

engine::Task<> PackageDownloader::Download(DownloadCallbacks told)
{
    callbacks = std::move(told);
    for (int i = 0; i < limits.concurrency; ++i) FetchInTurn();
    co_await engine::Until([this] { return running == 0; });
}

engine::Task<> PackageDownloader::FetchInTurn()
{
    ++running;
    while (next < wanted.size() && error.empty()) {
        const std::size_t place = next++;
        co_await Get(place);
    }
    --running;
}

engine::Task<> PackageDownloader::Get(std::size_t place)
{
    const PackageBundle& bundle = wanted[place];
    callbacks.startFile(bundle.name, bundle.size);
    std::string problem;
    for (int attempt = 0; attempt <= limits.retries; ++attempt) {
        try {
            co_await GetFrom(
                attempt % 2 == 0 ? remote.GetRemoteMainURL(bundle.name) : remote.GetRemoteFallbackURL(bundle.name),
                place);
            co_return;
        } catch (const engine::FrameworkException& failure) {
            problem = failure.what();
        }
    }
    if (error.empty()) error = problem;
}

engine::Task<> PackageDownloader::GetFrom(std::string address, std::size_t place)
{
    const PackageBundle& bundle = wanted[place];
    const auto count = [this, place](std::int64_t bytes) {
        received[place] = bytes;
        Tell();
    };
    const std::string bytes = co_await Fetch(*this, address, bundle.size, limits.timeOut, count);
    if (!bundle.Fits(bytes)) throw engine::FrameworkException(address + " is damaged");
    if (!files.Store(bundle, bytes)) throw engine::FrameworkException("can't store " + bundle.name);
    ++complete;
    count(bundle.size);
}

void PackageDownloader::Tell() const
{
    const auto size = [](std::int64_t sum, const PackageBundle& bundle) { return sum + bundle.size; };
    callbacks.progress(TotalDownloadCount(), complete,
                       std::accumulate(wanted.begin(), wanted.end(), std::int64_t{0}, size),
                       std::accumulate(received.begin(), received.end(), std::int64_t{0}));
}

}  // namespace resources
