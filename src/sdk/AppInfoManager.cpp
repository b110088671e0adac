/*
 * Answers questions about the device and the build from the platform's raw texts. The country
 * comes by callback with a local fallback, the channel is taken apart anew on each call, and the
 * channel's details are parsed once and kept.
 */
#include "sdk/AppInfoManager.h"

#include "engine/base/Text.h"
#include "sdk/files/CashDataUtility.h"
#include "sdk/files/Util.h"

namespace sdk {

using core::CLog;

std::string AppInfoManager::Dev_ID() { return CashDataUtility::SDKGlobalCashData().dev_id; }

void AppInfoManager::GetOnlineOsCountryCode_Override(engine::Callback<void(const std::string&)> answer)
{
    // Stored before the request goes out, so it is there whenever the answer comes. A second
    // question replaces the callback of the first.
    OsCountryCodeCallBack = std::move(answer);
    GetOnlineOsCountryCode();
}

void AppInfoManager::OnlineIsoCountryCodeCallback(const std::string& data)
{
    CLog::SDKLog("AppInfo:收到设备地区回调：" + data);
    std::string code = Util::TextOf(Util::DataParse(data), "result");
    if (code.empty()) {
        CLog::SDKLog("AppInfo:通过在线参数获取的设备地区为null，调用本地的：");
        code = GetOsCountryCode();
    }
    OsCountryCodeCallBack(code);
}

std::pair<AppInfoManager::Channel, int> AppInfoManager::GetAppChannel_Override()
{
    std::string channel = GetAppChannel();
    if (channel.empty()) CLog::SDKLog("AppInfo:APPChannel为空");
    // The order must follow `Channel`, whose 0 is Unknown: "oppo12" matches index 0, gives
    // Channel::Oppo, and the remaining "12" is the number.
    constexpr std::string_view kStores[] = {"oppo", "vivo", "xiaomi", "huawei", "google", "toutiao"};
    for (std::size_t store = 0; store < std::size(kStores); ++store) {
        const std::string_view word = kStores[store];
        if (channel.find(word) == std::string::npos) continue;
        for (auto at = channel.find(word); at != std::string::npos; at = channel.find(word))
            channel.erase(at, word.size());
        return {static_cast<Channel>(store + 1), Util::IntOf(channel)};
    }
    return {Channel::Unknown, 0};
}

const ChannelInfo& AppInfoManager::GetChannelInfoStatic_Override()
{
    // Later calls return the same object, so the reference stays good as long as the manager.
    if (channelInfo) return *channelInfo;
    const engine::Payload info = Util::DataParse(GetChannelInfoStatic());
    const auto text = [&](const char* key) { return Util::TextOf(info, key); };
    return channelInfo.emplace(text("chnlAzb"), text("chnlAb"), text("chnlFlag"), text("chnlCountry"));
}

}  // namespace sdk
