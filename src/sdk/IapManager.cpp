#include "sdk/IapManager.h"

#include "core/settings/AppSetting.h"
#include "sdk/operations/Operation.h"

namespace sdk {

bool IapManager::IsSupportPayStatic()
{
    if (core::AppSetting::IsIgnoreSDK) return false;
    if (core::AppSetting::IsXYXNativeMode() && VorqSDKManager::OtherPlatformSdk()) return true;
    return CallJava<bool>({"IsSupportPayStatic", "", Game, kTag});
}

}  // namespace sdk
