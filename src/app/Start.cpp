#include "app/Start.h"

#include "app/TrialGame.h"
#include "core/CoreTypes.h"
#include "core/frame/GameFrameWorkMono.h"
#include "core/settings/AppSetting.h"
#include "core/settings/FrameworkSettings.h"
#include "engine/base/Paths.h"
#include "ui/UITypes.h"

namespace app {

void AddContentTypes(engine::ContentTypes& types) { ui::AddUIContent(types); }

void AddActions(engine::Actions& actions) { TrialGame::AddActions(actions); }

void Start()
{
    core::FrameworkSettings::Load(engine::Paths::Get().data + "/settings.json");
    core::RegisterCoreTypes();
    core::AppSetting::EPlatformType = core::EReleasePlatform::RPAndroid;
    core::AppSetting::IsReleaseAB = true;
    core::GameFrameWorkMono::Init();
    TrialGame::Start();
}

bool IsPictureComplete() { return true; }

}  // namespace app
