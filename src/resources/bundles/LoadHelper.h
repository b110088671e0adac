#pragma once

#include <string>
#include <string_view>

#include "core/frame/GameFrameEntry.h"
#include "engine/scene/SceneObject.h"
#include "resources/bundles/AssetbundleModule.h"

namespace engine {
class AudioClip;
}

namespace resources {

/// Loads by short names, for the framework's widgets: "Role/Cat" is a template below "Prefabs/".
///
/// Each operation is awaited, or calls back. One that calls back first hands out a number, then answers with that
/// number and the result, which is none after a failure.
class LoadHelper {
public:
    template <class T>
    using CallBack = engine::Callback<void(int loadID, const std::shared_ptr<T>& asset)>;
    using ObjectCallBack = engine::Callback<void(int loadID, engine::SceneObject* object)>;
    using LoadTakId = engine::Callback<void(int loadID)>;
    using Object = engine::Ref<engine::SceneObject>;
    using SpriteTask = engine::Task<std::shared_ptr<engine::Sprite>>;
    using TextureTask = engine::Task<std::shared_ptr<engine::Texture>>;

    // --- new copies of templates, below "Prefabs/" and "Model/"
    static engine::Task<Object> LoadPrefab(std::string PrefabsName);
    static void LoadPrefab(const std::string& PrefabsName, ObjectCallBack callBack, LoadTakId takeId = {});
    static engine::Task<Object> LoadModelPrefab(std::string PrefabsName);
    static void LoadModelPrefab(const std::string& PrefabsName, ObjectCallBack callBack, LoadTakId takeId = {});

    // --- assets by path. Without a name the asset is called as the file, up to its first "."
    template <class T>
    static engine::Task<std::shared_ptr<T>> LoadAsset(std::string assetBundleName, std::string assetName = {})
    {
        return Module().LoadAsset<T>(assetBundleName, AssetName(assetBundleName, assetName));
    }
    template <class T>
    static void LoadAsset(const std::string& assetBundleName, CallBack<T> callBack, LoadTakId takeId = {},
                          const std::string& assetName = {})
    {
        SynLoadAsset(assetBundleName, AssetName(assetBundleName, assetName), std::move(callBack), takeId);
    }
    static engine::Task<std::shared_ptr<engine::AudioClip>> LoadSound(std::string assetBundleName);

    // --- scenes
    static engine::Task<> LoadScene(std::string sceneName, bool isAdditive,
                                    AssetbundleModule::Progress cbProgress = {});
    static void LoadScene(const std::string& sceneName, engine::Callback<void(int loadID)> callBack, LoadTakId takeId,
                          bool isAdditive, AssetbundleModule::Progress cbProgress = {});

    // --- pictures, below "Textures/" and without their ".png"
    static TextureTask LoadTexture(std::string assetBundleName);
    static void LoadTexture(const std::string& assetBundleName, CallBack<engine::Texture> callBack,
                            LoadTakId takeId = {});
    /// The whole picture, standing on its lower left corner. Each is made once. Throws if there is no such picture.
    static SpriteTask LoadSprite(std::string assetBundleName);
    /// The same by the full path of any picture: "Textures/Icon/coin.png".
    static SpriteTask LoadSpriteForAll(std::string assetBundleName);
    /// A sprite of an atlas as a texture of its own, kept under the sprite's name. None without the atlas; throws
    /// without the sprite.
    static TextureTask LoadTexture2DForAtlas(std::string uiAtlas, std::string spriteName);

private:
    static AssetbundleModule& Module() { return core::GameFrameEntry::GetModule<AssetbundleModule>(); }
    static std::string AssetName(std::string_view path, const std::string& given);
    static int NextLoadID();
    /// Tells the number before anything begins to load.
    static int TakeLoadID(const LoadTakId& takeId);
    static void SynLoadPrefab(const std::string& path, ObjectCallBack callBack, const LoadTakId& takeId);
    static SpriteTask MakeSprite(std::string key, std::string path, std::string asset);

    template <class T>
    static void SynLoadAsset(const std::string& path, const std::string& asset, CallBack<T> callBack,
                             const LoadTakId& takeId)
    {
        const int id = TakeLoadID(takeId);
        Module().SynLoadAsset<T>(path, asset, [callBack = std::move(callBack), id](const std::shared_ptr<T>& loaded) {
            if (callBack) callBack(id, loaded);
        });
    }

    static inline int lastLoadID = 0;
};

}  // namespace resources
