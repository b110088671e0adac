/*
 * Loads assets, copies of templates and scenes out of bundles through AssetBundleManager. Single
 * assets end up in LoadFromBundle, which waits for the manager's operation and logs a failure.
 * Calls that answer by callback, and copies of templates, pass LoadCached first, while the awaited
 * asset loads go straight to the bundle. The sprite and texture maps are filled from outside and
 * own what they hold until Shutdown. Init sets up the manager and Shutdown takes it down, so loads
 * belong between the two.
 */
#include "resources/bundles/AssetbundleModule.h"

#include "core/Ports.h"
#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "engine/tasks/Wait.h"
#include "resources/bundles/AssetBundleManager.h"

namespace resources {

using core::CLog;

void AssetbundleModule::Describe(engine::TypeBuilder<AssetbundleModule>& type)
{
    type.Name("GameFrame.AssetbundleModule");
}

void AssetbundleModule::Init(Arguments)
{
    // Shutdown clears the flag, so an Init after it loads the manifest again, while a repeated one
    // only reports ready.
    if (Initialized) return Ready();
    AssetBundleManager::Initialize();
    // Not awaited: Init can return while the manifest is still loading, and LoadManifest calls
    // Ready itself.
    LoadManifest();
}

/// Without a manifest the game goes on as far as it can.
engine::Task<> AssetbundleModule::LoadManifest()
{
    const std::string game = core::AppSetting::MineGameName();
    const auto operation = AssetBundleManager::LoadManifest(game);
    co_await engine::Done(operation);
    if (const std::string error = operation->Error(); !error.empty()) {
        CLog::Error(game + "的Manifest文件加载失败", error);
        core::Port<core::WindowsPort>::Get().ShowMissing(game);
    }
    // Reached after a failure too, so that whoever waits for Ready isn't held up by a missing
    // manifest.
    Initialized = true;
    co_await engine::Frames(2);
    CLog::AssetBundlesLog("AssetbundleModule初始化完成");
    Ready();
}

void AssetbundleModule::Shutdown()
{
    // Sprites and textures are owned here, so this module gives up its share before the manager
    // shuts down. The asset map holds weak pointers, and clearing it only forgets the keys.
    sprites.clear();
    textures.clear();
    assets.clear();
    AssetBundleManager::Shutdown();
    Initialized = false;
}

std::shared_ptr<engine::Sprite> AssetbundleModule::GetSprite(const std::string& key) const
{
    // A search adds no entry for an unknown key, as the index operator would.
    const auto found = sprites.find(key);
    return found == sprites.end() ? nullptr : found->second;
}

std::shared_ptr<engine::Texture> AssetbundleModule::GetTexture2D(const std::string& key) const
{
    const auto found = textures.find(key);
    return found == textures.end() ? nullptr : found->second;
}

// --- assets ----------------------------------------------------------------------------------------------------

engine::Task<AssetbundleModule::AssetPtr> AssetbundleModule::LoadFromBundle(std::string bundle, std::string asset,
                                                                            const engine::Type* type)
{
    const auto operation = AssetBundleManager::LoadAssetAsync(bundle, asset, *type);
    co_await engine::Done(operation);
    auto loaded = operation->GetAsset<engine::Asset>();
    const std::string failure = "加载资源失败:" + bundle + "  AssName:" + asset;
    // Both kinds of failure end in the log and not in an exception; an operation can also end
    // without an error and still have no asset of use.
    if (const std::string error = operation->Error(); !error.empty())
        CLog::Error(failure, error);
    else if (!loaded)
        CLog::Error(failure);
    co_return loaded;
}

engine::Task<AssetbundleModule::AssetPtr> AssetbundleModule::LoadCached(std::string bundle, std::string asset,
                                                                        const engine::Type* type)
{
    const std::string key = bundle + asset;
    // Both tests count: lock() fails once the last owner has let go, and Exists() turns down an
    // object that is still held but no longer there for the engine.
    if (auto cached = assets[key].lock(); cached && cached->Exists()) co_return cached;
    auto loaded = co_await LoadFromBundle(bundle, asset, type);
    // The entry is looked up anew, because the map may have changed during the wait. A failed load
    // stores an empty pointer, which never passes the test above, so the next request tries again.
    assets[key] = loaded;
    co_return loaded;
}

engine::Task<> AssetbundleModule::AnswerCached(std::string bundle, std::string asset, const engine::Type* type,
                                               Result<engine::Asset> result)
{
    // A cached asset needs no wait, and after a failure the callback still comes, with null.
    result(co_await LoadCached(bundle, asset, type));
}

// Not a coroutine itself: path and asset name are worked out before it returns, so the reference
// needn't outlive the call.
engine::Task<std::shared_ptr<engine::Atlas>> AssetbundleModule::LoadSpriteAtlas(const std::string& name)
{
    return LoadAsset<engine::Atlas>(AtlasPath(name), LastPart(name));
}

void AssetbundleModule::SynLoadSpriteAtlas(const std::string& name, Result<engine::Atlas> result)
{
    SynLoadAsset<engine::Atlas>(AtlasPath(name), LastPart(name), std::move(result));
}

engine::Task<std::shared_ptr<engine::Material>> AssetbundleModule::LoadMaterial(const std::string& name)
{
    return LoadAsset<engine::Material>(MaterialPath(name), LastPart(name));
}

void AssetbundleModule::SynLoadMaterial(const std::string& name, Result<engine::Material> result)
{
    SynLoadAsset<engine::Material>(MaterialPath(name), LastPart(name), std::move(result));
}

// --- templates -------------------------------------------------------------------------------------------------

engine::Task<engine::SceneObject*> AssetbundleModule::CopyPrefab(std::string path, std::string asset)
{
    if (asset.empty()) asset = LastPart(path);
    const auto loaded = co_await LoadCached(PrefabBundleName(path), asset, &engine::TypeOf<engine::Template>());
    // The cast gives null for a failed load and also for an asset that is no template, so callers
    // have one case to handle.
    const auto original = std::dynamic_pointer_cast<engine::Template>(loaded);
    // The cached original is shared between requests; only its copy is handed out.
    co_return original ? &engine::SceneObject::Copy(original->Root()) : nullptr;
}

engine::Task<engine::Ref<engine::SceneObject>> AssetbundleModule::LoadPrefab(std::string path, std::string asset)
{
    engine::SceneObject* copy = co_await CopyPrefab(path, asset);
    // CopyPrefab reports a missing template as null. It becomes an exception here, while
    // SynLoadPrefab passes the null on.
    if (!copy) throw std::runtime_error("there is no template " + path);
    co_return copy;
}

engine::Task<> AssetbundleModule::SynLoadPrefab(std::string path, ObjectResult result, std::string asset)
{
    result(co_await CopyPrefab(path, asset));
}

// --- scenes ----------------------------------------------------------------------------------------------------

engine::Task<> AssetbundleModule::LoadScene(std::string name, bool isAdditive, LoadProgressHandler progress)
{
    co_await LoadSceneFromBundle(*this, name, isAdditive, progress);
}

engine::Task<> AssetbundleModule::SynLoadScene(std::string name, bool isAdditive, SceneResult complete,
                                               LoadProgressHandler progress)
{
    co_await LoadSceneFromBundle(*this, name, isAdditive, progress);
    // The name comes from the engine after the load has ended, not from the name that was asked
    // for.
    complete(engine::Scenes::Get().Active());
}

}  // namespace resources
