#include "app/Framework.h"

#include <malloc.h>

#include "core/CoreTypes.h"
#include "core/settings/FrameworkSettings.h"
#include "engine/base/Paths.h"
#include "game/flow/APPInfo.h"
#include "game/flow/GameTypes.h"
#include "media/MediaTypes.h"
#include "net/NetTypes.h"
#include "resources/ResourcesTypes.h"
#include "sdk/SdkTypes.h"
#include "ui/UITypes.h"

namespace app {

void StartFramework(sdk::Phone::Options phone)
{
    // Large pictures return to the system once they are closed, however many there have been; what every frame takes
    // and gives back doesn't, or drawing without a graphics card takes twice as long.
    mallopt(M_MMAP_THRESHOLD, 1 << 20);
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
    core::FrameworkSettings::Load(engine::Paths::Get().data + "/settings.json");
    core::RegisterCoreTypes();
    resources::RegisterResourcesTypes();
    ui::RegisterUITypes();
    media::RegisterMediaTypes();
    sdk::RegisterSdkTypes();
    net::RegisterNetTypes();
    game::RegisterGameTypes();
    phone.answers = engine::Paths::Get().data + "/platform.json";
    sdk::Phone::Open(std::move(phone));
    game::APPInfo::InitializeApp();
}

}  // namespace app
