#pragma once

#include "resources/bundles/DownloadPort.h"

namespace net {

/// Lets the resources layer fetch missing bundles through the download pool.
class BundleDownloads : public resources::DownloadPort {
public:
    int HaveDownTask(const std::string& uri) override;
    int AddDownload(const std::string& path, const std::string& uri, int priority,
                    std::function<void(bool success)> done) override;
    void ChangeDownTaskPriority(int serialId, int priority) override;
};

}  // namespace net
