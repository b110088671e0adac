/*
 * Decides whether testers' tools may be shown, picks the domains that games talk to, and adapts
 * some platform calls such as clock, vibration and settings. OnCreated settles IsDebugVer, which
 * Start needs for its test package notice and for the check of the domain mode. InitConfig leaves
 * IsActiveD behind, which tells the domain lookup whether the table of test domains may be used.
 * The intranet question is a request with a later message: IsIntranet clears two flags and asks,
 * checkTestModeCallback fills them in, and IsCanShowGM waits in between.
 */
#include "sdk/SDKToolManager.h"

#include "core/settings/AppSetting.h"
#include "core/settings/GlobalData.h"
#include "engine/Player.h"
#include "engine/base/Log.h"
#include "engine/tasks/Wait.h"
#include "sdk/AppInfoManager.h"
#include "sdk/DomainIsolationMgr.h"
#include "sdk/ReportManager.h"
#include "sdk/files/Util.h"
#include "ui/lang/LangModule.h"

namespace sdk {
namespace {

using core::AppSetting;
using core::CLog;

constexpr std::int64_t ServerTimeDifference = 28'800'000;  // the servers' clocks are eight hours ahead
constexpr int kChina = 100;

}  // namespace

void SDKToolManager::OnCreated() { IsDebugVer = AppSetting::IsIgnoreSDK || IsDebugVersion(); }

void SDKToolManager::Start()
{
    if (!AppSetting::IsVersionPackage && IsDebugVer) ShowToast(kTestPackage);
    InitConfig();
    DomainIsolationMgr::LoadDomainCongfig();
    LoadGameInfo();
}

// --- testers ---------------------------------------------------------------------------------------------------

engine::Task<bool> SDKToolManager::IsCanShowGM()
{
    if (IsDebugVer) co_return true;
    IsIntranet();
    co_await engine::Until([this] { return IsIntranetCheckOver; });
    // A value set online outranks the intranet answer: 1 shows the tools outside the net too,
    // another value hides them even inside it, and an empty one leaves the decision to
    // IntranetResult.
    const std::string parameter = AppInfoManager::GetOnlineConfigParams("gm_tool_param");
    if (parameter.empty()) co_return IntranetResult;
    const int value = Util::IntOf(parameter);
    engine::Log::Info("GM在线参数值为{}", value);
    if (value != 1) co_return false;
    ShowToast("警告！，GM在线参数为1");
    co_return true;
}

void SDKToolManager::IsIntranet()
{
    // Cleared before asking, so that an old answer can't end the wait and one that comes during
    // the call isn't wiped out.
    IntranetResult = IsIntranetCheckOver = false;
    CheckTestModeStatic();
}

void SDKToolManager::checkTestModeCallback(const std::string& data)
{
    engine::Log::Info("获取内网情况：{}", data);
    IsIntranetCheckOver = true;
    IntranetResult = Util::IntOf(Util::DataParse(data), "code") == 1;
    if (!IntranetResult) return;
    CLog::SetIsShowLog(true);
    if (!core::GlobalData::IsReleaseVersion()) return;
    ShowToast("警告：正式包开启GM模块");
    ReportManager::I().ReportGMLogOpen();
}

// --- domains ---------------------------------------------------------------------------------------------------

void SDKToolManager::InitConfig()
{
    const std::string domains = AppInfoManager::GetOnlineConfigParams("NetDType");
    IsActiveD = !domains.empty() && domains != "1";
    if (!IsActiveD) return;
    // The warning and the report don't stop the loading: the table is used in this case too.
    if (!IsDebugVer) {
        ShowToast("错误!，非法的域名获取模式");
        ReportManager::I().ReportGetDType();
    }
    CLog::Log("准备加载域名配置");
    core::GameFrameWorkMono::GetInstance().LoadDomainConfig();
}

std::string SDKToolManager::GetGameBizDomainStatic_Override(const std::string& game, core::DType type,
                                                            const std::string& business)
{
    // RD domains don't depend on IsActiveD; the other types come from the table and stay empty
    // without it.
    if (type == core::DType::RD)
        return AppSetting::IsXYXNativeMode() ? DomainIsolationMgr::GetGameDonmain(game, business)
                                             : GetGameBizDomainStatic(game, business);
    if (IsActiveD) return core::GameFrameWorkMono::GetInstance().GetDomainValue(game, type, business);
    CLog::Log("要获取测试域名，请打开[NetDType]在线参数");
    return {};
}

std::string SDKToolManager::GetGameCDNDomainStatic_Override(CdnType type)
{
    // Outside China the type makes no difference, as both kinds share one domain.
    if (AppInfoManager::GetLocaleCountryCode() != kChina) return GetGameCDNDomainStatic("cdn-xjp");
    return GetGameCDNDomainStatic(type == CdnType::Old ? "velkinapposs" : "cdn-hz");
}

std::string SDKToolManager::GetGameNewCDNDomainByTeam(TeamType team)
{
    // Team3 takes the last branch. Team5 in a release version gets
    // domain/app-vy/Release/game/platform.
    const char* folder = team == TeamType::Team4 ? "chuangxin" : team == TeamType::Team5 ? "app-vy" : "app-3";
    const std::string path = fmt::format("{}/{}/{}/{}/{}", GetGameCDNDomainStatic_Override(CdnType::New), folder,
                                         core::GlobalData::IsReleaseVersion() ? "Release" : "Test",
                                         AppSetting::MineGameName(), AppSetting::PlatformName());
    CLog::Log("获取的CDN地址：" + path);
    return path;
}

// --- the rest --------------------------------------------------------------------------------------------------

std::int64_t SDKToolManager::GetServerTimeByServerTimeZone()
{
    const std::int64_t time = GetServerTimeByServerTimeZoneStatic();
    // 0 means unknown and must stay 0, or callers would see -28,800,000 as a time. A reading of
    // 28,800,005 becomes 5.
    return time == 0 ? 0 : time - ServerTimeDifference;
}

void SDKToolManager::VibrateStatic_Override(std::int64_t milliseconds, int shakeLevel)
{
    if (core::GlobalData::Vibration != 0) VibrateStatic(milliseconds, shakeLevel);
}

void SDKToolManager::StartSettingStatic_M(const std::string& title)
{
    // An empty title gets the Chinese default on a China phone; elsewhere it is passed on empty.
    StartSettingStatic(title.empty() && ui::LangModule::IsChinaPhone ? "更多设置" : title);
}

void SDKToolManager::CleanAllFileCache()
{
    CLog::Log("CleanAllFileCache清除缓存");
    if (ISDK* sdk = VorqSDKManager::OtherPlatformSdk()) sdk->CleanAllFileCache();
}

void SDKToolManager::AppQuit() { engine::Player::Quit(); }

}  // namespace sdk
