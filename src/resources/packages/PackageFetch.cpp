#include "resources/packages/PackageFetch.h"

#include "core/utils/Address.h"
#include "engine/base/Clock.h"
#include "engine/base/FrameworkException.h"
#include "engine/tasks/Wait.h"
#include "engine/web/WebRequest.h"

namespace resources {
namespace {

using engine::FrameworkException;

constexpr std::int64_t kLargestVersion = 1 << 10, kLargestManifest = 1 << 25;

}  // namespace

engine::Task<std::string> Fetch(engine::TaskOwner&, std::string address, std::int64_t size, int timeOut,
                                std::function<void(std::int64_t)> progress)
{
    if (!core::IsSafeAddress(address)) throw FrameworkException(address + ": " + core::kUnsafeAddress);
    engine::WebRequest request(address);
    std::string bytes;
    double heard = engine::Clock::Awake();
    request.SetReceiver([&](std::string_view chunk) {
        heard = engine::Clock::Awake();
        if (static_cast<std::int64_t>(bytes.size()) <= size) bytes += chunk;
    });
    request.Send();
    while (!request.Done()) {
        co_await engine::NextFrame();
        if (progress) progress(static_cast<std::int64_t>(bytes.size()));
        if (static_cast<std::int64_t>(bytes.size()) > size) throw FrameworkException(address + " is too long");
        if (engine::Clock::Awake() - heard > timeOut) throw FrameworkException(address + " has gone silent");
    }
    if (request.GetResult() != engine::WebRequest::Result::Success)
        throw FrameworkException(address + ": " + request.Error());
    co_return bytes;
}

engine::Task<PackageVersion> FetchVersion(engine::TaskOwner& owner, HostRemoteServices remote, int timeOut)
{
    const std::string address = remote.GetRemoteMainURL(PackageVersion::kFile);
    const auto version = PackageVersion::Read(co_await Fetch(owner, address, kLargestVersion, timeOut));
    if (!version.Value()) throw FrameworkException(address + " names no version");
    co_return version;
}

engine::Task<PackageFiles::Manifest> FetchManifest(engine::TaskOwner& owner, HostRemoteServices remote,
                                                   PackageFiles files, PackageVersion version, int timeOut)
{
    if (const auto known = files.ReadDownloaded(version)) co_return known;
    const std::string address = remote.GetRemoteMainURL(version.ManifestFile());
    const std::string text = co_await Fetch(owner, address, kLargestManifest, timeOut);
    const auto manifest = version.ReadManifest(text);
    if (!manifest) throw FrameworkException(address + " is damaged");
    if (!files.StoreManifest(version, text)) throw FrameworkException("can't store " + version.ManifestFile());
    co_return manifest;
}

}  // namespace resources
