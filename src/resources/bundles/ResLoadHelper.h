/*
 * Static entry points that keep no state of their own: each passes its request on to a module, and
 * results come back through the handler or the task.
 */
#pragma once

#include "resources/bundles/ResourcesModule.h"

namespace resources {

/// Loads by short names, for the game's own code. See `ResourcesModule` for what the operations do.
class ResLoadHelper {
public:
    using Arguments = ResourcesInfo::Arguments;
    using Atlas = std::shared_ptr<engine::Atlas>;

    // The name is relative to "Prefabs/", while LoadPrefabOri takes the whole path.
    static void LoadPrefab(const std::string& name, LoadAssetCompleteHandler complete, Arguments arguments = {});
    static void LoadPrefabOri(const std::string& path, LoadAssetCompleteHandler complete, Arguments arguments = {});
    static void LoadModelPrefab(const std::string& name, LoadAssetCompleteHandler complete, Arguments arguments = {});
    static void LoadTexture(const std::string& name, LoadAssetCompleteHandler complete, Arguments arguments = {});
    static void LoadMaterial(const std::string& name, LoadAssetCompleteHandler complete, Arguments arguments = {});
    // Gives the loader that requests for the same bundle share, or none while UseNewRes is on, so
    // check it before use.
    static std::shared_ptr<ResLoader> LoadAsset(const std::string& path, LoadAssetCompleteHandler complete,
                                                Arguments arguments = {});
    static void LoadAssetNoExtName(const std::string& path, LoadAssetCompleteHandler complete,
                                   Arguments arguments = {});
    static std::shared_ptr<ResLoader> LoadAssetNow(const std::string& path, LoadAssetCompleteHandler complete,
                                                   Arguments arguments = {});
    static std::shared_ptr<ResLoader> LoadScene(const std::string& path, LoadAssetCompleteHandler complete,
                                                bool isAdditive = false, LoadProgressHandler progress = {});

    static void LoadSpriteAtlas(const std::string& name, engine::Callback<void(const Atlas&)> result);
    // While UseNewRes is on the task ends with none; the callback form above doesn't call its
    // handler at all then.
    static engine::Task<Atlas> LoadSpriteAtlasAsync(std::string name);
};

}  // namespace resources
