/*
 * Turns short names into paths and forwards load requests to the modules that serve asset
 * packages. Each request asks Serving for its module first; with UseNewRes on it gets none, an
 * error is logged and nothing is loaded. Single assets and scenes go to ResourcesModule, sprite
 * atlases to AssetbundleModule.
 */
#include "resources/bundles/ResLoadHelper.h"

#include "core/frame/GameFrameEntry.h"
#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "resources/BundleNames.h"
#include "resources/bundles/AssetbundleModule.h"

namespace resources {
namespace {

/// None, with a line in the log, while the game runs on asset packages.
template <class Module>
Module* Serving()
{
    if (!core::AppSetting::UseNewRes) return &core::GameFrameEntry::GetModule<Module>();
    core::CLog::Error("当前使用的是新资源加载，请使用NewResLoadHelper");
    return nullptr;
}

}  // namespace

void ResLoadHelper::LoadPrefab(const std::string& name, LoadAssetCompleteHandler complete, Arguments arguments)
{
    // "Hero" becomes "Prefabs/Hero" and then goes the same way as a path given whole.
    LoadPrefabOri("Prefabs/" + name, std::move(complete), std::move(arguments));
}

void ResLoadHelper::LoadModelPrefab(const std::string& name, LoadAssetCompleteHandler complete, Arguments arguments)
{
    LoadPrefabOri("Model/" + name, std::move(complete), std::move(arguments));
}

void ResLoadHelper::LoadPrefabOri(const std::string& path, LoadAssetCompleteHandler complete, Arguments arguments)
{
    // Without a module, complete is dropped uncalled, so a caller can't count on an answer while
    // UseNewRes is on.
    if (auto* module = Serving<ResourcesModule>()) module->LoadPrefab(path, std::move(complete), std::move(arguments));
}

void ResLoadHelper::LoadTexture(const std::string& name, LoadAssetCompleteHandler complete, Arguments arguments)
{
    // Goes through LoadAsset because ResourcesModule names the bundles of prefabs by another
    // function, PrefabBundleName, than those of other assets.
    LoadAsset("Textures/" + name, std::move(complete), std::move(arguments));
}

void ResLoadHelper::LoadMaterial(const std::string& name, LoadAssetCompleteHandler complete, Arguments arguments)
{
    LoadAsset(MaterialPath(name), std::move(complete), std::move(arguments));
}

std::shared_ptr<ResLoader> ResLoadHelper::LoadAsset(const std::string& path, LoadAssetCompleteHandler complete,
                                                    Arguments arguments)
{
    auto* module = Serving<ResourcesModule>();
    return module ? module->LoadAsset(path, std::move(complete), std::move(arguments)) : nullptr;
}

void ResLoadHelper::LoadAssetNoExtName(const std::string& path, LoadAssetCompleteHandler complete, Arguments arguments)
{
    // The module only lower-cases this path to get the bundle's name, so apart from case it
    // already has to be that name.
    if (auto* module = Serving<ResourcesModule>())
        module->LoadAssetNoExtName(path, std::move(complete), std::move(arguments));
}

std::shared_ptr<ResLoader> ResLoadHelper::LoadAssetNow(const std::string& path, LoadAssetCompleteHandler complete,
                                                       Arguments arguments)
{
    auto* module = Serving<ResourcesModule>();
    // The module can start this load within the call, instead of at its next Update.
    return module ? module->LoadNowByName(path, std::move(complete), std::move(arguments)) : nullptr;
}

std::shared_ptr<ResLoader> ResLoadHelper::LoadScene(const std::string& path, LoadAssetCompleteHandler complete,
                                                    bool isAdditive, LoadProgressHandler progress)
{
    auto* module = Serving<ResourcesModule>();
    return module ? module->LoadScene(path, std::move(complete), isAdditive, std::move(progress)) : nullptr;
}

void ResLoadHelper::LoadSpriteAtlas(const std::string& name, engine::Callback<void(const Atlas&)> result)
{
    if (auto* module = Serving<AssetbundleModule>()) module->SynLoadSpriteAtlas(name, std::move(result));
}

// The name is taken by value because the coroutine can go on after the caller's string is gone;
// the copy lives as long as the coroutine does.
engine::Task<ResLoadHelper::Atlas> ResLoadHelper::LoadSpriteAtlasAsync(std::string name)
{
    auto* module = Serving<AssetbundleModule>();
    co_return module ? co_await module->LoadSpriteAtlas(name) : nullptr;
}

}  // namespace resources
