#pragma once

#include <map>
#include <memory>
#include <string>

#include "core/frame/GameFrameModule.h"
#include "engine/assets/Sprite.h"
#include "engine/assets/Template.h"
#include "engine/render/Material.h"
#include "resources/BundleNames.h"
#include "resources/bundles/SceneLoading.h"

namespace resources {

/// Loads single assets and scenes from bundles and keeps what was loaded at hand. Paths are those of the content,
/// "Prefabs/Role/Cat", without the ending that the operation stands for.
///
/// Operations that begin with `Syn` call back, within the call if the asset is at hand; the others are awaited. Both
/// give none, with a line in the log, for what can't be loaded.
class AssetbundleModule : public core::GameFrameModule {
public:
    template <class T>
    using Result = engine::Callback<void(const std::shared_ptr<T>& asset)>;
    using ObjectResult = engine::Callback<void(engine::SceneObject* object)>;
    using Progress = LoadProgressHandler;
    using SceneResult = engine::Callback<void(const std::string& activeScene)>;

    static void Describe(engine::TypeBuilder<AssetbundleModule>& type);
    int Priority() const override { return core::ModulePriority::AssetbundleModule; }
    void Init(Arguments arguments) override;
    void Shutdown() override;

    // --- assets
    /// By the bundle's full name.
    template <class T>
    engine::Task<std::shared_ptr<T>> LoadBundleAssetAsync(std::string bundle, std::string asset)
    {
        co_return std::dynamic_pointer_cast<T>(co_await LoadFromBundle(bundle, asset, &engine::TypeOf<T>()));
    }
    template <class T>
    engine::Task<std::shared_ptr<T>> LoadAsset(const std::string& path, std::string asset)
    {
        return LoadBundleAssetAsync<T>(BundleName(path), std::move(asset));
    }
    template <class T>
    void SynLoadAsset(const std::string& path, const std::string& asset, Result<T> result)
    {
        AnswerCached(BundleName(path), asset, &engine::TypeOf<T>(),
                     [result](const auto& loaded) { result(std::dynamic_pointer_cast<T>(loaded)); });
    }
    engine::Task<std::shared_ptr<engine::Atlas>> LoadSpriteAtlas(const std::string& name);
    void SynLoadSpriteAtlas(const std::string& name, Result<engine::Atlas> result);
    engine::Task<std::shared_ptr<engine::Material>> LoadMaterial(const std::string& name);
    void SynLoadMaterial(const std::string& name, Result<engine::Material> result);

    // --- templates: a new copy for each request. Without a name the asset is called as the path ends
    /// Throws if there is no such template.
    engine::Task<engine::Ref<engine::SceneObject>> LoadPrefab(std::string path, std::string asset = {});
    engine::Task<> SynLoadPrefab(std::string path, ObjectResult result, std::string asset = {});

    // --- scenes, "GameScene"
    engine::Task<> LoadScene(std::string name, bool isAdditive, Progress progress = {});
    engine::Task<> SynLoadScene(std::string name, bool isAdditive, SceneResult complete, Progress progress = {});

    // --- what others have made of assets, under their own keys; none if there is nothing
    std::shared_ptr<engine::Sprite> GetSprite(const std::string& key) const;
    void AddSprite(const std::string& key, std::shared_ptr<engine::Sprite> sprite) { sprites[key] = std::move(sprite); }
    std::shared_ptr<engine::Texture> GetTexture2D(const std::string& key) const;
    void AddGetTexture2D(const std::string& key, std::shared_ptr<engine::Texture> texture)
    {
        textures[key] = std::move(texture);
    }

private:
    using AssetPtr = std::shared_ptr<engine::Asset>;
    engine::Task<> LoadManifest();
    engine::Task<AssetPtr> LoadFromBundle(std::string bundle, std::string asset, const engine::Type* type);
    engine::Task<AssetPtr> LoadCached(std::string bundle, std::string asset, const engine::Type* type);
    engine::Task<> AnswerCached(std::string bundle, std::string asset, const engine::Type* type,
                                Result<engine::Asset> result);
    engine::Task<engine::SceneObject*> CopyPrefab(std::string path, std::string asset);

    /// What bundles hold, by bundle and asset: it goes with its bundle.
    std::map<std::string, std::weak_ptr<engine::Asset>> assets;
    std::map<std::string, std::shared_ptr<engine::Sprite>> sprites;
    std::map<std::string, std::shared_ptr<engine::Texture>> textures;
};

}  // namespace resources
