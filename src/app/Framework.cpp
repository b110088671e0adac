#include "app/Framework.h"

#include "core/CoreTypes.h"
#include "core/frame/GameFrameWorkMono.h"
#include "core/settings/AppSetting.h"
#include "core/settings/FrameworkSettings.h"
#include "engine/base/Paths.h"
#include "resources/ResourcesTypes.h"

namespace app {

void StartFramework()
{
    core::FrameworkSettings::Load(engine::Paths::Get().data + "/settings.json");
    core::RegisterCoreTypes();
    resources::RegisterResourcesTypes();
    core::AppSetting::EPlatformType = core::EReleasePlatform::RPAndroid;
    core::AppSetting::IsReleaseAB = true;
    core::GameFrameWorkMono::Init();
}

}  // namespace app
