#include "resources/packages/NewResLoadHelper.h"

#include "core/frame/GameFrameEntry.h"
#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "resources/BundleNames.h"

namespace resources {
namespace {

PackageResourcesModule& Module() { return core::GameFrameEntry::GetModule<PackageResourcesModule>(); }

/// None, with a line in the log, while the game runs on single bundles.
PackageResourcesModule* Serving()
{
    if (core::AppSetting::UseNewRes) return &Module();
    core::CLog::Error("当前使用的是旧资源加载，请使用ResLoadHelper");
    return nullptr;
}

}  // namespace

NewResLoadHelper::Handle NewResLoadHelper::LoadAsset(const std::string& path, Loaded loaded, Arguments arguments)
{
    auto* module = Serving();
    return module ? module->LoadAsset(path, std::move(loaded), std::move(arguments)) : nullptr;
}

NewResLoadHelper::Handle NewResLoadHelper::LoadPrefab(const std::string& name, Loaded loaded, Arguments arguments)
{
    return LoadPrefabOri("Prefabs/" + name, std::move(loaded), std::move(arguments));
}

NewResLoadHelper::Handle NewResLoadHelper::LoadPrefabOri(const std::string& path, Loaded loaded, Arguments arguments)
{
    auto* module = Serving();
    return module ? module->LoadPrefab(path, std::move(loaded), std::move(arguments)) : nullptr;
}

NewResLoadHelper::Handle NewResLoadHelper::LoadMaterial(const std::string& name, Loaded loaded, Arguments arguments)
{
    return LoadAsset(MaterialPath(name), std::move(loaded), std::move(arguments));
}

void NewResLoadHelper::LoadTexture(const std::string& name, Loaded loaded, Arguments arguments)
{
    LoadAsset("Textures/" + name, std::move(loaded), std::move(arguments));
}

NewResLoadHelper::Handle NewResLoadHelper::LoadTextureAsync(const std::string& name)
{
    return LoadAsset("Textures/" + name + ".png");
}

NewResLoadHelper::Handle NewResLoadHelper::LoadSpriteAtlas(
    const std::string& name, engine::Callback<void(const std::shared_ptr<engine::Atlas>&)> loaded)
{
    auto* module = Serving();
    const auto answer = [loaded](const Handle& load) { loaded(load->Get<engine::Atlas>()); };
    return module ? module->LoadSpriteAtlas(name, answer) : nullptr;
}

NewResLoadHelper::Handle NewResLoadHelper::LoadSpriteAtlasAsync(const std::string& name)
{
    return LoadAsset(AtlasPath(name));
}

NewResLoadHelper::Handle NewResLoadHelper::LoadAllAssets(const std::string& location, Loaded loaded)
{
    auto* module = Serving();
    return module ? module->LoadAllAssets(location, std::move(loaded)) : nullptr;
}

NewResLoadHelper::Handle NewResLoadHelper::LoadScene(const std::string& name, Loaded loaded)
{
    auto* module = Serving();
    return module ? module->LoadScene(name, std::move(loaded)) : nullptr;
}

NewResLoadHelper::Handle NewResLoadHelper::LoadAssetSync(const std::string& path)
{
    return Module().LoadAssetSync(path);
}

void NewResLoadHelper::UnloadUnusedAssets() { Module().UnloadUnusedAssets(); }

}  // namespace resources
