#include "sdk/prompts/PermissionMgr.h"

#include "core/log/CLog.h"
#include "core/settings/GlobalData.h"
#include "engine/base/Format.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Split.h"
#include "sdk/AppInfoManager.h"
#include "sdk/SDKToolManager.h"

namespace sdk {
namespace {

using core::CLog;
using core::GlobalData;

constexpr int kUnasked = -1, kAllowed = 1;

bool IsDesignOpen() { return SDKExtension::IsOpen(SDKOpenFunction::DesignMode); }

std::string NameOf(PermissionType type) { return type == PermissionType::Push ? "Push" : "IDFA"; }

/// Following the player from app to app, for advertisements.
class IDFAPermissionRequest : public PermissionRequestBase {
public:
    IDFAPermissionRequest()
    {
        isNeedRequestPermission = !IsDesignOpen();
        if (isNeedRequestPermission) return;
        const std::string online = AppInfoManager::GetOnlineConfigParams("IDFA_touchtime");
        isNeedRequestPermission = !online.empty() && ParsingParams(online);
        if (isNeedRequestPermission) GlobalData::IDFATouchtime = Params();
    }
    int Priority() const override { return 20; }
    bool CheckCondition(int openHomeUITimes, float gameTimes) override
    {
        CLog::SDKLog(
            engine::Format("IDFA:触发检查权限OpenHomeUITimes=[{0}] GameTimes=[{1}] isNeedRequestPermission=[{2}]",
                           openHomeUITimes, gameTimes, isNeedRequestPermission));
        if (!isNeedRequestPermission) return false;
        const int state = IsDesignOpen() ? AppInfoManager::GetATTrackStateStatic() : kUnasked;
        CLog::SDKLog(engine::Format("IDFA:当前IDFA的状态{0}", state));
        CLog::SDKLog(engine::Format("IDFA:needOpenUICount={0} OpenUICount={1} needGameTimes={2} GameTimes={3} ",
                                    needOpenUICount, openHomeUITimes, needGameTimes, gameTimes));
        return state == kUnasked && IsTime(openHomeUITimes, gameTimes);
    }
    void RequestPermission() override
    {
        CLog::SDKLog("IDFA:申请IDFA权限");
        AppInfoManager::ShowAllowedUserATTrackStatic();
    }
};

/// Notifications.
class PushPermissionRequest : public PermissionRequestBase {
public:
    PushPermissionRequest()
    {
        isNeedRequestPermission =
            IsDesignOpen() && SDKToolManager::IsAllowedUserNotificationStatic() == 0 && GlobalData::NoticeCount == 0;
        if (isNeedRequestPermission && !ReadParams()) {
            needOpenUICount = 1;
            needGameTimes = 0;
        }
    }
    int Priority() const override { return 10; }
    bool CheckCondition(int openHomeUITimes, float gameTimes) override
    {
        return isNeedRequestPermission && IsTime(openHomeUITimes, gameTimes);
    }
    void RequestPermission() override
    {
        GlobalData::NoticeCount = 1;
        SDKToolManager::ShowAllowedUserNotificationStatic();
    }
    /// The system asks only once. After that there are its settings.
    void ActivelyRequestPermission() override
    {
        if (!IsDesignOpen()) return CLog::SDKLog("审核开，不进行推送权限申请！！！！");
        if (GlobalData::NoticeCount != 0) return AppInfoManager::JumpToAppSetting();
        CLog::SDKLog("系统申请还没有弹出，调用系统申请");
        RequestPermission();
    }

private:
    bool ReadParams()
    {
        const std::string online = AppInfoManager::GetOnlineConfigParams("Notice_touchtime");
        if (online.empty()) return false;
        if (ParsingParams(online)) return GlobalData::NoticeTouchtime = Params(), true;
        const std::string last = GlobalData::NoticeTouchtime;
        if (!last.empty() && ParsingParams(last)) return true;
        GlobalData::NoticeTouchtime = "";
        return false;
    }
};

engine::OrderedMap<PermissionType, std::unique_ptr<PermissionRequestBase>>& Requests()
{
    static engine::OrderedMap<PermissionType, std::unique_ptr<PermissionRequestBase>> requests;
    return requests;
}

}  // namespace

bool PermissionRequestBase::ParsingParams(const std::string& text)
{
    const auto parts = engine::Split(text, '_');
    if (parts.size() != 2) return CLog::SDKLog("解析[" + text + "]参数失败，参数格式错误="), false;
    const auto count = engine::ParseInteger(parts[0]);
    const auto seconds = engine::ParseFloat(parts[1]);
    if (!count || !seconds) return CLog::SDKLog("解析参数失败，解析[" + text + "]时发生了异常"), false;
    needOpenUICount = static_cast<int>(*count);
    needGameTimes = *seconds;
    return true;
}

std::string PermissionRequestBase::Params() const { return engine::Format("{0}_{1}", needOpenUICount, needGameTimes); }

bool PermissionRequestBase::IsTime(int openHomeUITimes, float gameTimes) const
{
    return openHomeUITimes >= needOpenUICount && gameTimes >= needGameTimes;
}

void PermissionMgr::DefineRequestPermission(PermissionType type)
{
    if (Requests().Contains(type)) return CLog::SDKLog("权限申请错误---重复的权限申请=[" + NameOf(type) + "]");
    auto& request = Requests()[type];
    if (type == PermissionType::IDFA)
        request = std::make_unique<IDFAPermissionRequest>();
    else
        request = std::make_unique<PushPermissionRequest>();
}

void PermissionMgr::TriggerRequestPermission(int openHomeUITimes, float gameTimes)
{
    CLog::SDKLog(engine::Format("IDFA:触发申请权限OpenHomeUITimes=[{0}] GameTimes=[{1}]", openHomeUITimes, gameTimes));
    if (Requests().empty()) return;
    CLog::SDKLog("IDFA:寻找定义的权限");
    PermissionRequestBase* chosen = nullptr;
    for (const auto& [type, request] : Requests())
        if (request->CheckCondition(openHomeUITimes, gameTimes) &&
            (!chosen || request->Priority() > chosen->Priority()))
            chosen = request.get();
    if (chosen) chosen->RequestPermission();
}

void PermissionMgr::ActivelyRequestPermission(PermissionType type)
{
    if (const auto* request = Requests().Find(type)) return (*request)->ActivelyRequestPermission();
    CLog::SDKLog("没有定义[" + NameOf(type) + "]权限");
}

bool PermissionMgr::UserNotificationPermission()
{
    return SDKToolManager::IsAllowedUserNotificationStatic() == kAllowed;
}
bool PermissionMgr::IDFAPermission() { return AppInfoManager::GetATTrackStateStatic() == kAllowed; }
void PermissionMgr::Shutdown() { Requests().clear(); }

}  // namespace sdk
