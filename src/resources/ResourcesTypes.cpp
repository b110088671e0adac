/*
 * Connects resource loading to the core at startup: installs the port by which the core loads
 * assets, picks the loader behind UILoads and registers the module types.
 */
#include "resources/ResourcesTypes.h"

#include "core/Ports.h"
#include "core/frame/GameFrameEntry.h"
#include "core/settings/AppSetting.h"
#include "resources/bundles/AssetbundleModule.h"
#include "resources/bundles/BundleLoads.h"
#include "resources/bundles/ResourcesModule.h"
#include "resources/bundles/StreamingAssetsHelper2.h"
#include "resources/bundles/VersionMondule.h"
#include "resources/packages/PackageLoads.h"
#include "resources/packages/PackageResourcesModule.h"

namespace resources {
namespace {

using core::GameFrameEntry;

struct LoadsForCore : core::ResourcesPort {
    void LoadAsset(const std::string& path, Loaded loaded) override
    {
        UILoads::Get().LoadAsset(path, [loaded = std::move(loaded)](const auto& load) { loaded(load); });
    }
    std::shared_ptr<const std::string> LoadPackageText(const std::string& name) override
    {
        auto& module = GameFrameEntry::GetModule<PackageResourcesModule>();
        // A name without a bundle is not loaded at all; the caller gets null, as it does when the
        // load gives nothing.
        const auto load = module.GetBundleName(name).empty() ? nullptr : module.LoadAssetSync(name);
        return load ? load->GetText("") : nullptr;
    }
    void UpdateDuringBoot(float elapsed, float realElapsed) override
    {
        // Does nothing as long as the module does not exist.
        if (auto* module = GameFrameEntry::HaveModule<ResourcesModule>()) module->Update(elapsed, realElapsed);
    }
};

}  // namespace

void RegisterResourcesTypes()
{
    // Static, as are the two loaders below, because the ports are given their addresses and use
    // them after this function has returned.
    static LoadsForCore forCore;
    core::Port<core::ResourcesPort>::Install(&forCore);
    static BundleLoads bundles;
    static PackageLoads packages;
    // UseNewRes is read here, so it must be settled before this call. The cast gives both branches
    // a common pointer type, which two unrelated classes would lack.
    core::Port<UILoads>::Install(core::AppSetting::UseNewRes ? static_cast<UILoads*>(&packages) : &bundles);
    GameFrameEntry::ModuleTypes().Add<AssetbundleModule, PackageResourcesModule, ResourcesModule, VersionMondule>();
    StreamingAssetsHelper2::DefineHostActivity();
}

}  // namespace resources
