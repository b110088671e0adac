#include "resources/ResourcesTypes.h"

#include "core/Ports.h"
#include "core/frame/GameFrameEntry.h"
#include "resources/AssetbundleModule.h"
#include "resources/ResLoadHelper.h"
#include "resources/StreamingAssetsHelper2.h"
#include "resources/VersionMondule.h"

namespace resources {
namespace {

using core::GameFrameEntry;

struct LoadsForCore : core::ResourcesPort {
    void LoadAsset(const std::string& path, Loaded loaded) override
    {
        ResLoadHelper::LoadAsset(path, [loaded = std::move(loaded)](const auto& info) { loaded(info); });
    }
    void UnloadAsset(const std::string& path) override
    {
        GameFrameEntry::GetModule<ResourcesModule>().UnloadUnusedBundle(path);
    }
    void UpdateDuringBoot(float elapsed, float realElapsed) override
    {
        GameFrameEntry::GetModule<ResourcesModule>().Update(elapsed, realElapsed);
    }
};

}  // namespace

void RegisterResourcesTypes()
{
    static LoadsForCore loads;
    core::Port<core::ResourcesPort>::Install(&loads);
    GameFrameEntry::ModuleTypes().Add<AssetbundleModule, ResourcesModule, VersionMondule>();
    StreamingAssetsHelper2::DefineHostActivity();
}

}  // namespace resources
