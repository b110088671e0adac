#include "app/Framework.h"

#include <malloc.h>

#include "core/CoreTypes.h"
#include "core/settings/FrameworkSettings.h"
#include "engine/base/Paths.h"
#include "game/flow/APPInfo.h"
#include "resources/ResourcesTypes.h"

namespace app {

void StartFramework()
{
    // Large pictures return to the system once they are closed, however many there have been; what every frame takes
    // and gives back doesn't, or drawing without a graphics card takes twice as long.
    mallopt(M_MMAP_THRESHOLD, 1 << 20);
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
    core::FrameworkSettings::Load(engine::Paths::Get().data + "/settings.json");
    core::RegisterCoreTypes();
    resources::RegisterResourcesTypes();
    game::APPInfo::InitializeApp();
}

}  // namespace app
