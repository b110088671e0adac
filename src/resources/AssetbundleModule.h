#pragma once

#include <map>
#include <memory>
#include <string>

#include "core/frame/GameFrameModule.h"
#include "engine/assets/Asset.h"
#include "engine/assets/Sprite.h"
#include "engine/render/Material.h"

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
    using Progress = engine::Callback<void(float progress)>;

    static void Describe(engine::TypeBuilder<AssetbundleModule>& type);
    int Priority() const override { return core::ModulePriority::AssetbundleModule; }
    void Init(Arguments arguments) override;
    void Shutdown() override;

    // --- assets
    /// Both names as they stand.
    template <class T>
    engine::Task<std::shared_ptr<T>> LoadBundleAssetAsync(std::string bundle, std::string asset)
    {
        co_return std::dynamic_pointer_cast<T>(co_await LoadFromBundle(bundle, asset, &engine::TypeOf<T>()));
    }
    template <class T>
    engine::Task<std::shared_ptr<T>> LoadAsset(std::string path, std::string asset)
    {
        return LoadBundleAssetAsync<T>(BundleName(path), std::move(asset));
    }
    template <class T>
    void SynLoadAsset(const std::string& path, const std::string& asset, Result<T> result)
    {
        LoadCached(BundleName(path), asset, &engine::TypeOf<T>(), [result](const std::shared_ptr<engine::Asset>& got) {
            result(std::dynamic_pointer_cast<T>(got));
        });
    }
    engine::Task<std::shared_ptr<engine::Atlas>> LoadSpriteAtlas(std::string name);
    void SynLoadSpriteAtlas(const std::string& name, Result<engine::Atlas> result);
    engine::Task<std::shared_ptr<engine::Material>> LoadMaterial(std::string name);
    void SynLoadMaterial(const std::string& name, Result<engine::Material> result);

    // --- templates: each request gives a new copy. Without a name the asset is called as the path ends
    /// Throws if there is no such template.
    engine::Task<engine::Ref<engine::SceneObject>> LoadPrefab(std::string path, std::string asset = {});
    void SynLoadPrefab(const std::string& path, ObjectResult result, std::string asset = {});

    // --- scenes: "GameScene". Progress comes once a frame, and 1 at the end
    engine::Task<> LoadScene(std::string name, bool isAdditive, Progress progress = {});
    /// `complete` is given the name of the scene that is active then.
    void SynLoadScene(const std::string& name, bool isAdditive, engine::Callback<void(const std::string&)> complete,
                      Progress progress = {});

    // --- what the load facade has made of assets, under its own keys
    std::shared_ptr<engine::Sprite> GetSprite(const std::string& key) const;
    void AddSprite(const std::string& key, std::shared_ptr<engine::Sprite> sprite);
    std::shared_ptr<engine::Texture> GetTexture2D(const std::string& key) const;
    void AddGetTexture2D(const std::string& key, std::shared_ptr<engine::Texture> texture);

    /// "textures/icon/coin.png.zentra3d" for "Textures/Icon/coin.png".
    static std::string BundleName(std::string_view path);

private:
    using AssetPtr = std::shared_ptr<engine::Asset>;
    engine::Task<AssetPtr> LoadFromBundle(std::string bundle, std::string asset, const engine::Type* type);
    engine::Task<> LoadCached(std::string bundle, std::string asset, const engine::Type* type, Result<engine::Asset> result);
};

}  // namespace resources
