/*
 * Installs the cloud and the downloads in the ports through which the core and the resources reach
 * them. The cloud passes saves on to GameDataVersionMgr.
 */
#include "net/NetTypes.h"

#include "core/settings/GlobalData.h"
#include "net/account/HttpManager.h"
#include "net/cloud/GameDataVersionMgr.h"
#include "net/downloads/BundleDownloads.h"

namespace net {
namespace {

/// Where nobody has ever logged in, nothing of this layer comes to life.
class Cloud : public core::CloudPort {
public:
    void CountSave(std::vector<core::UserDataFile>& files) override
    {
        if (!core::GlobalData::LoginUserID().empty()) GameDataVersionMgr::Instance().AddGameVer(files);
    }
    void QueuePlayerDataUpload(const std::string& dataKey, const std::string& text) override
    {
        GameDataVersionMgr::Instance().QueuePlayerDataUpload(dataKey, text);
    }
    bool SendLastSave() override
    {
        // Find, unlike Instance, doesn't create the manager: where there is none, no upload can be
        // waiting in it.
        if (HttpManager* server = HttpManager::Find()) server->SendLastUpload();
        return GameDataVersionMgr::Instance().IsServerUpToDate();
    }
};

}  // namespace

void RegisterNetTypes()
{
    // Static, because the port is given a bare pointer that has to outlast this function.
    static Cloud cloud;
    core::Port<core::CloudPort>::Install(&cloud);
    static BundleDownloads downloads;
    core::Port<resources::DownloadPort>::Install(&downloads);
}

}  // namespace net
