#pragma once

#include <functional>
#include <string>

#include "engine/tasks/Task.h"
#include "resources/packages/PackageFiles.h"

namespace resources {

/// What every request of a package keeps to.
struct FetchLimits {
    int concurrency = 10;  ///< files at a time
    int retries = 3;       ///< further tries for a file that has failed
    int timeOut = 60;      ///< seconds without a byte that end a request; a slow one goes on
};

// Each runs for its owner, and throws what is wrong, with the name of the file.

/// The bytes at an address; no more than `size` of them.
engine::Task<std::string> Fetch(engine::TaskOwner& owner, std::string address, std::int64_t size, int timeOut,
                                std::function<void(std::int64_t received)> progress = {});
engine::Task<PackageVersion> FetchVersion(engine::TaskOwner& owner, HostRemoteServices remote, int timeOut);
/// Stores it, unless it is there already.
engine::Task<PackageFiles::Manifest> FetchManifest(engine::TaskOwner& owner, HostRemoteServices remote,
                                                   PackageFiles files, PackageVersion version, int timeOut);

}  // namespace resources
