#pragma once

#include <functional>
#include <string>

#include "core/Ports.h"

namespace resources {

/// What downloads of bundles need of the download pool, which stands above this layer. It installs itself as
/// `core::Port<DownloadPort>`; without one nothing is fetched.
class DownloadPort {
public:
    virtual ~DownloadPort() = default;
    /// The number of the task that fetches this address; -1 if there is none.
    virtual int HaveDownTask(const std::string& uri) { return -1; }
    /// Fetches a file to a path, then tells whether it is there. Gives the number of the task, or -1.
    virtual int AddDownload(const std::string& path, const std::string& uri, int priority,
                            std::function<void(bool success)> done)
    {
        return -1;
    }
    virtual void ChangeDownTaskPriority(int serialId, int priority) {}
};

}  // namespace resources
