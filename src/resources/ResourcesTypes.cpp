#include "resources/ResourcesTypes.h"

#include "core/Ports.h"
#include "core/frame/GameFrameEntry.h"
#include "resources/AssetbundleModule.h"
#include "resources/BundleLoads.h"
#include "resources/ResourcesModule.h"
#include "resources/StreamingAssetsHelper2.h"
#include "resources/VersionMondule.h"

namespace resources {
namespace {

using core::GameFrameEntry;

struct LoadsForCore : core::ResourcesPort {
    void LoadAsset(const std::string& path, Loaded loaded) override
    {
        UILoads::Get().LoadAsset(path, [loaded = std::move(loaded)](const auto& load) { loaded(load); });
    }
    void UpdateDuringBoot(float elapsed, float realElapsed) override
    {
        GameFrameEntry::GetModule<ResourcesModule>().Update(elapsed, realElapsed);
    }
};

}  // namespace

void RegisterResourcesTypes()
{
    static LoadsForCore forCore;
    core::Port<core::ResourcesPort>::Install(&forCore);
    static BundleLoads bundles;
    core::Port<UILoads>::Install(&bundles);
    GameFrameEntry::ModuleTypes().Add<AssetbundleModule, ResourcesModule, VersionMondule>();
    StreamingAssetsHelper2::DefineHostActivity();
}

}  // namespace resources
