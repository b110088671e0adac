/*
 * Stands between the game and the platform's advertisements: decides whether one may come, asks
 * for it and passes the answer back. A rewarded video keeps its callback in `videoPlayAction` from
 * ShowVide until the result is handed out, either by afterVideo or at once if no video is played.
 * Interstitials pass MayShowInterst first and can stop the game's time and taps for a moment.
 * Interstitials and banners are withheld from players who have them removed; rewarded videos don't
 * ask about that.
 */
#include "sdk/AdsManager.h"

#include "core/messages/GlobalEventType.h"
#include "core/settings/GlobalData.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/tasks/Wait.h"
#include "engine/ui/EventSystem.h"
#include "sdk/ReportManager.h"
#include "sdk/SDKToolManager.h"
#include "sdk/files/CashDataUtility.h"
#include "sdk/files/Util.h"

namespace sdk {
namespace {

using core::CLog;
using core::GlobalData;
using core::GlobalEventType;
using engine::Clock;
using engine::Log;

constexpr double kBetweenVideos = 4, kBeforeVideo = 0.2;  // seconds
constexpr double kInterstitialPause = 0.5;

}  // namespace

// --- rewarded videos -------------------------------------------------------------------------------------------

bool AdsManager::isVideoReady()
{
    if (core::AppSetting::IsVersionPackage) return true;
    return SDKExtension::IsOpen(SDKOpenFunction::DesignMode) && IsVideoReadyStatic();
}

engine::Task<> AdsManager::ShowVide(int videFlag, VideoResult CallBack)
{
    if (Clock::Unscaled() < ShowVideoInterval) co_return;
    // Set before the wait, so that a second call during it can't replace the callback. A call at
    // 10.0 turns others away until 14.0.
    ShowVideoInterval = Clock::Unscaled() + kBetweenVideos;
    videoPlayAction = std::move(CallBack);
    co_await engine::UnscaledSeconds(kBeforeVideo);
    if (!videoPlayAction) co_return;  // the window that asked has been closed: nobody would get the reward
    GlobalEventType::ShowAdsVideo.Send();
    if (core::AppSetting::IsVersionPackage) {
        // No video was played, so the next one needn't wait. When `JumpVideo` skips it, the four
        // seconds stay in force.
        ShowVideoInterval = Clock::Unscaled();
    } else if (!GlobalData::JumpVideo()) {
        GlobalData::IsLookVideo = true;
        // The callback stays in `videoPlayAction` here, for afterVideo to answer.
        ShowVideoStatic(videFlag);
        co_return;
    }
    // Emptied before it is called, so a callback that asks for another video doesn't lose the new
    // one.
    std::exchange(videoPlayAction, {})(std::to_string(videFlag), true);
}

void AdsManager::afterVideo(const std::string& data)
{
    GlobalData::IsLookVideo = false;
    const engine::Payload answer = Util::DataParse(data);
    const std::string flag = Util::TextOf(answer, "videoFlag"), result = Util::TextOf(answer, "result");
    Log::Info("Ads:解析视频回调：videoFlag[{}] result[{}] ", flag, result);
    // For videos "0" is success, while showInterstitialResult takes "1" for it.
    const bool seen = result == "0";
    if (seen && IsOpenAdsRepory) ReportManager::ReportVideo(flag);
    GlobalEventType::AdsPlayCallBack.Send(seen);
    std::exchange(videoPlayAction, {})(flag, seen);
}

void AdsManager::setVideoButtonStatus(const std::string& data)
{
    const std::string status = Util::TextOf(Util::DataParse(data), "status");
    Log::Info("Ads:收到插件视频按钮状态：status[{}]", status);
    if (core::AppSetting::IsVersionPackage || !SDKExtension::IsOpen(SDKOpenFunction::DesignMode)) return;
    Log::Info("发送按钮状态到业务层：status[{}]", status);
    // Only "2" switches the button on; the listeners get the status as it came.
    VorqSDKManager::Instance().ChangeVideoBtnState(status == "2");
    GlobalEventType::VideoButtonStatus.Send(status);
}

// --- interstitials ---------------------------------------------------------------------------------------------

bool AdsManager::MayShowInterst() const
{
    if (IsOpenRemoveAds_Override()) return false;
    const auto played = static_cast<float>(SDKToolManager::GetDurationTimeStatic());
    // Sends the event along with the yes, so IsCanShowInters followed by ShowInterst sends it
    // twice. With a first time of 30 seconds, 29.5 is refused and 30 passes.
    if (FirstInterstTimes <= played) return GlobalEventType::ShowInterst.Send(), true;
    CLog::AdsLog(engine::Format("Ads:App运行时长为[{0}],设置的插屏第一次显示时间为[{1}] 是否显示插屏[{2}]", played,
                                FirstInterstTimes, false));
    return false;
}

bool AdsManager::IsCanShowInters(const std::string& mtype)
{
    // The event goes out even if the platform then has nothing ready.
    return MayShowInterst() && IsInterstitialReadyStatic(GameName, mtype);
}

void AdsManager::ShowInterst(bool IsPauseGame)
{
    if (!MayShowInterst()) return;
    ShowInterstitialStatic(GameName);
    if (IsPauseGame) PauseForInterst();
}

void AdsManager::ShowInterst(const std::string& name, const char* type, bool pausesGame)
{
    if (!MayShowInterst()) return;
    ShowInterstitialResult(GameName, name, type);
    // Without an interstitial to cover it, the pause would only look like a freeze. The public
    // overload that takes just the flag pauses without asking.
    if (pausesGame && IsInterstitialReadyStatic(GameName, type)) PauseForInterst();
}

/// Nothing moves and nothing can be tapped until the interstitial has surely come up.
engine::Task<> AdsManager::PauseForInterst()
{
    Log::Info("暂停游戏---开始");
    // Kept across the wait, so that the one switched off is the one switched on again, even if
    // another has become current.
    const engine::Ref<engine::EventSystem> events = engine::EventSystem::Current();
    if (events) events->SetEnabled(false);
    Clock::SetTimeScale(0);
    // Has to be unscaled: at a time scale of 0, a wait in game time would never end.
    co_await engine::UnscaledSeconds(kInterstitialPause);
    Clock::SetTimeScale(1);
    if (events) events->SetEnabled(true);
    Log::Info("激活游戏---开始 ");
}

void AdsManager::showInterstitialResult(const std::string& data)
{
    CLog::AdsLog("Ads:收到插屏打开结果回调：" + data);
    InterstPlayCallBack(Util::TextOf(Util::DataParse(data), "result") == "1");
}

void AdsManager::showInterstitialClose()
{
    CLog::AdsLog("Ads:收到插屏关闭回调");
    InterstCloseCallBack();
}

// --- banners, and players who see none -------------------------------------------------------------------------

void AdsManager::ShowBanner(int Pos, bool filterHighMemorySDK)
{
    if (!IsOpenRemoveAds_Override()) ShowBannerStatic(Pos, filterHighMemorySDK);
}

int AdsManager::GetRemoveAdsState_Override()
{
    // Either record is enough: the platform's is asked first, then the game's own.
    if (GetRemoveAdsState() == 1) return Log::Info("SDK去广告值为1"), 1;
    if (CashDataUtility::SDKCashData().RemoveAdsState == 1) return Log::Info("框架去广告值为1"), 1;
    return 0;
}

void AdsManager::SetRemoveAds_M()
{
    // `exchange` gives the old value, so the file is written only when the flag changes. The
    // platform is told separately, as it may not know yet.
    if (std::exchange(CashDataUtility::SDKCashData().RemoveAdsState, 1) != 1) CashDataUtility::SaveCashData();
    if (GetRemoveAdsState() == 1) return CLog::AdsLog("Ads:已经处于去广告状态了");
    SetRemoveAdsStatic();
}

void AdsManager::SetRestoreAdsStatic_Override()
{
    SetRestoreAdsStatic();
    // From here on GetRemoveAdsState_Override depends on the platform's word alone.
    CashDataUtility::SDKCashData().RemoveAdsState = 0;
    CashDataUtility::SaveCashData();
}

}  // namespace sdk
