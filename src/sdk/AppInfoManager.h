#pragma once

#include <optional>

#include "sdk/SdkManager.h"

namespace sdk {

/// Where a build came from, as the platform tells it.
struct ChannelInfo {
    std::string chnlAzb, chnlAb, chnlFlag, chnlCountry;
};

/// What the platform knows of the app and the device, and the parameters by which the maker steers the game from afar.
class AppInfoManager : public SdkManager<AppInfoManager, core::LogTAG::SDK> {
public:
    static void Describe(engine::TypeBuilder<AppInfoManager>& type)
    {
        type.Name("VorqSDK.AppInfoManager").Base<engine::Component>();
    }
#define APP_INFO SDK_DECLARE
#include "sdk/operations/Operations.inc"

    static std::string Dev_ID();
    static std::string GetOnlineConfigParams_Override(const std::string& key) { return GetOnlineConfigParams(key); }
    /// The country in which the device is, once it is known.
    void GetOnlineOsCountryCode_Override(engine::Callback<void(const std::string& code)> answer);
    void OnlineIsoCountryCodeCallback(const std::string& data);

    enum class Channel { Unknown, Oppo, Vivo, Xiaomi, Huawei, Google, Toutiao };
    /// The store that a build is for, and its number there.
    static std::pair<Channel, int> GetAppChannel_Override();
    const ChannelInfo& GetChannelInfoStatic_Override();

private:
    engine::Callback<void(const std::string&)> OsCountryCodeCallBack;
    std::optional<ChannelInfo> channelInfo;
};

}  // namespace sdk
