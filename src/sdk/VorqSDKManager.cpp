/*
 * Keeps the one host object for platform services, sets it up, and turns platform messages and
 * input into events for the game. InitSDK does the full setup on a host's first call and only
 * renews per-game state on later ones. Messages arrive as text, are parsed where they carry data,
 * and go on to a callback, a manager or a global event. Update does nothing until the setup has
 * begun, then watches the back key and the testers' taps.
 */
#include "sdk/VorqSDKManager.h"

#include "core/log/CLog.h"
#include "core/messages/GlobalEventType.h"
#include "core/utils/Helper.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Paths.h"
#include "engine/bridge/CrashHandler.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "sdk/AdsManager.h"
#include "sdk/AppInfoManager.h"
#include "sdk/AppUserManager.h"
#include "sdk/CoreServices.h"
#include "sdk/IapManager.h"
#include "sdk/ReportManager.h"
#include "sdk/SDKToolManager.h"
#include "sdk/ads/VideoBtnManager.h"
#include "sdk/files/Util.h"
#include "sdk/operations/Operation.h"

namespace sdk {
namespace {

using engine::Log;

constexpr float kEdge = 100;  // pixels
constexpr int kTaps = 5;

engine::Ref<VorqSDKManager> instance;

}  // namespace

// --- the host --------------------------------------------------------------------------------------------------

VorqSDKManager& VorqSDKManager::Instance()
{
    // The object bears the name that the platform addresses, so messages find it.
    if (!instance) instance = &core::Helper::PersistentHelper<VorqSDKManager>(adsObjName);
    return *instance;
}

void VorqSDKManager::InitSDK()
{
    Log::Info("useCommonGameActHelper: {}", AndroidClass::useCommonGameActHelper);
    CloseAdsTips = false;
    VideoBtnManager::Reset();
    VorqSDKManager& host = Instance();
    // The exchange sets the flag and returns its old value, so this branch runs once per host. The
    // flag belongs to the host and not to the class: a new host gets its services again.
    if (!std::exchange(host.isInstance, true)) {
        engine::EnableCrashReports(engine::Paths::Get().persistent);
        CoreServices::Install();
        return host.InitVorqSDK();
    }
    // From here on the services exist, and a further game is starting: reports and server
    // listening are set up again, and the drive evaluation procedure of the previous game is
    // dropped.
    ReportManager::I().InitReportManager();
    AppUserManager::I().ListenToServer();
    AdsManager::I().IsOpenAdsRepory = false;
    AppUserManager::I().SetDriveEvaluateProcedure(nullptr);
}

void VorqSDKManager::InitVorqSDK()
{
    AddSdkMonoComponent<AdsManager>();
    AddSdkMonoComponent<IapManager>();
    AddSdkMonoComponent<ReportManager>();
    AddSdkMonoComponent<AppInfoManager>();
    AddSdkMonoComponent<AppUserManager>();
    AddSdkMonoComponent<SDKToolManager>();
    InitSDKOpenFunction();
}

void VorqSDKManager::Shutdown()
{
    // Tests the reference instead of calling Instance(), which would create a host just to destroy
    // it.
    if (instance) instance->GetObject().Destroy();
}

void VorqSDKManager::OnDestroyed() { CoreServices::Uninstall(); }

void VorqSDKManager::SetOtherPlatformSdk(ISDK* sdk)
{
    otherPlatformSdk = sdk;
    core::CLog::GFDefaultLog("设置其他渠道SDK：", sdk);
}

// --- what the platform wants -----------------------------------------------------------------------------------

void VorqSDKManager::onBackPressedCallback(const std::string& data)
{
    const engine::Payload answer = Util::DataParse(data);
    Log::Info("解析的PressedCallbackdic为:{}", engine::ToText(answer));
    const std::string code = Util::TextOf(answer, VideoCallBackCode);
    Log::Info("PressedCallback Code: {}", code);
    // Without a code there is nothing listeners could act on, so they aren't called.
    if (code.empty()) return Log::Info("callback data invalid");
    BackPressed(code);
}

void VorqSDKManager::showTelvoGame(const std::string& data)
{
    Log::Info("收到平台层启动游戏需求:{}", data);
    if (!startGame) return Log::Info("没有启动游戏的回调");
    const std::string game = Util::TextOf(Util::DataParse(data), "gameName");
    Log::Info("the platform asks to start the game {}", game);
    startGame(game);
}

void VorqSDKManager::notifyScreenSizeChanged(const std::string& data)
{
    Log::Info("notifyScreenSizeChanged:{}", data);
    AdsManager::I().NotifyScreenSizeChanged();
}

void VorqSDKManager::applicationWillResignActive() { core::GlobalEventType::ApplicationWillResignActive.Send(); }

// --- each frame ------------------------------------------------------------------------------------------------

void VorqSDKManager::Update()
{
    if (!isInstance) return;
    // IsIgnoreBackKey silences the key alone; taps are still counted below.
    if (!IsIgnoreBackKey && engine::Input::KeyDown(engine::Key::Escape)) {
        core::GlobalEventType::AndroidBackKey.Send();
        SDKToolManager::ShowExitDialog();
    }
    LookForTestersTaps();
}

/// Five taps at the upper or lower edge within a second; one elsewhere begins the count anew.
void VorqSDKManager::LookForTestersTaps()
{
    const auto& touches = engine::Input::Touches();
    // Only the first finger counts, and only in the frame where it comes down, so holding or
    // dragging adds nothing.
    if (!touches.empty() && touches[0].phase == engine::TouchPhase::Began) touchPointY = touches[0].position.y;
    // Unscaled time keeps the one-second limit real when the game's time is slowed or paused.
    const double now = engine::Clock::Unscaled();
    if (now >= clearTimer) {
        clearTimer = now + 1;
        effectiveClick = 0;
    }
    // Taking the position also resets it to 0, which stands for no tap, so each tap is counted
    // once.
    const float y = std::exchange(touchPointY, 0.0f);
    if (y <= 0) return;
    // On a screen 1920 pixels high, a tap counts up to 100 or from 1820.
    const bool atEdge = y <= kEdge || y >= static_cast<float>(engine::Screen::Height()) - kEdge;
    // The first tap gets a full second of its own. With a limit at 11.0, a first tap at 10.9 moves
    // it to 11.9 instead of leaving a tenth of a second for the other four.
    if (atEdge && effectiveClick == 0) clearTimer = now + 1;
    effectiveClick = atEdge ? effectiveClick + 1 : 0;
    if (effectiveClick < kTaps) return;
    effectiveClick = 0;
    Log::Info("触发测试模式：");
    core::GlobalEventType::AppChangeTestMode.Send(1);
}

}  // namespace sdk
