#include "resources/packages/PackageLoads.h"

#include "core/frame/GameFrameEntry.h"
#include "core/settings/AppSetting.h"
#include "resources/packages/NewResLoadHelper.h"

namespace resources {

UILoads::Handle PackageLoads::LoadAsset(const std::string& path, Loaded loaded)
{
    return NewResLoadHelper::LoadAsset(path, std::move(loaded));
}

UILoads::Handle PackageLoads::LoadAssetNow(const std::string& path, Loaded loaded)
{
    const Handle load = NewResLoadHelper::LoadAssetSync(path);
    if (!load) return LoadHandle::Fail(std::move(loaded));
    loaded(load);
    return load;
}

UILoads::Handle PackageLoads::LoadScene(const std::string& name, Loaded loaded)
{
    return NewResLoadHelper::LoadScene(name, std::move(loaded));
}

std::shared_ptr<engine::Asset> PackageLoads::FindLoaded(const std::string& path)
{
    ResourcePackage* package = core::GameFrameEntry::GetModule<PackageResourcesModule>().Package();
    return package && package->IsOpen(path) ? package->LoadAssetSync(path)->Get<engine::Asset>() : nullptr;
}

/// Plain files lie beside the bundles: "audio/once/coin.wav" as "audio/onceraw/coin.wav".
std::string PackageLoads::GetPlainFile(const std::string& path)
{
    std::string plain = path;
    plain.insert(std::min(plain.rfind('/'), plain.size()), "raw");
    const auto& module = core::GameFrameEntry::GetModule<PackageResourcesModule>();
    const std::string file = module.GetBundleName(plain);
    return file.empty() ? "" : core::AppSetting::PlatformName() + "/ResPackage/DefaultPackage/" + file;
}

void PackageLoads::UnloadUnused() { NewResLoadHelper::UnloadUnusedAssets(); }

core::DebugReport PackageLoads::GetDebugReport()
{
    const ResourcePackage* package = core::GameFrameEntry::GetModule<PackageResourcesModule>().Package();
    return package ? package->GetDebugReport() : core::DebugReport();
}

}  // namespace resources
