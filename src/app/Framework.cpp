#include "app/Framework.h"

#include "core/CoreTypes.h"
#include "core/settings/FrameworkSettings.h"
#include "engine/base/Paths.h"
#include "game/flow/APPInfo.h"
#include "resources/ResourcesTypes.h"

namespace app {

void StartFramework()
{
    core::FrameworkSettings::Load(engine::Paths::Get().data + "/settings.json");
    core::RegisterCoreTypes();
    resources::RegisterResourcesTypes();
    game::APPInfo::InitializeApp();
}

}  // namespace app
