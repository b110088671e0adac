/*
 * Passes two calls on to the mini-game handler; the second sends an event once and keeps its id in
 * the saved cash data.
 */
#include "sdk/minigame/WXSdkManager.h"

#include "core/log/CLog.h"
#include "engine/base/Log.h"
#include "sdk/files/CashDataUtility.h"

namespace sdk {

bool WXSdkManager::AdsIsReady() const
{
    if (!adsHandler) engine::Log::Warning("微信广告实例未初始化");
    return Do(&WXSdkHandler::AdsIsReady);
}

void WXSdkManager::OnNewEventOnlyOnce(const std::string& eventId, const std::string& jsonProperties) const
{
    auto& sent = CashDataUtility::SDKCashData().OnceReportKeys;
    // The id alone is compared, so the same event with other properties is dropped.
    if (std::find(sent.begin(), sent.end(), eventId) != sent.end())
        return core::CLog::SDKLog("WX：单次上报事件[" + eventId + "]已经上报过");
    Do(&WXSdkHandler::OnNewEvent, eventId, jsonProperties);
    sent.push_back(eventId);
    CashDataUtility::SaveCashData();
}

}  // namespace sdk
