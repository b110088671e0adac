/*
 * Sets the app up for an Android release and starts the SDK, then the framework; a separate call
 * publishes the build stamp.
 */
#include "game/flow/APPInfo.h"

#include "core/frame/GameFrameWorkMono.h"
#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "engine/base/Log.h"
#include "sdk/VorqSDKManager.h"

namespace game {

void APPInfo::InitializeApp()
{
    core::CLog::Log("InitAppInfo");
    // Both settings are in place before InitSDK and Init run.
    core::AppSetting::EPlatformType = core::EReleasePlatform::RPAndroid;
    core::AppSetting::IsReleaseAB = true;
    core::CLog::Log("IsReleaseAB");
    sdk::VorqSDKManager::InitSDK();
    core::GameFrameWorkMono::Init();
}

void AppBuildVersion::ShowAppBuildVersion()
{
    core::AppSetting::appBuildTestApkVer = m_AppBuildTestApkVer;
    engine::Log::Info("App打包版本：{}", m_AppBuildTestApkVer);
}

}  // namespace game
