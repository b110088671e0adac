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
    std::vector<core::UserDataFile> CountSave(const std::vector<std::string>& keys) override
    {
        if (core::GlobalData::LoginUserID().empty()) return {};
        return GameDataVersionMgr::Instance().AddGameVer(keys);
    }
    void RequestPlayerData(const std::vector<std::string>& keys) override
    {
        GameDataVersionMgr::Instance().RequestPlayerData(keys);
    }
    void QueuePlayerDataUpload(const std::string& dataKey, const std::string& text) override
    {
        GameDataVersionMgr::Instance().QueuePlayerDataUpload(dataKey, text);
    }
    void ForgetSaves() override { VersionFile::Delete(); }
    bool SendLastSave() override
    {
        if (HttpManager* server = HttpManager::Find()) server->SendLastUpload();
        return GameDataVersionMgr::Instance().IsServerUpToDate();
    }
};

}  // namespace

void RegisterNetTypes()
{
    static Cloud cloud;
    core::Port<core::CloudPort>::Install(&cloud);
    static BundleDownloads downloads;
    core::Port<resources::DownloadPort>::Install(&downloads);
}

}  // namespace net
