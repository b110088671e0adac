#pragma once

#include <string>

#include "resources/packages/PackageResourcesModule.h"

namespace resources {

/// Loads by short names from the package, and refuses while the other road serves: none then, and no answer. See
/// `PackageResourcesModule` for what the operations do.
class NewResLoadHelper {
public:
    using Handle = PackageResourcesModule::Handle;
    using Loaded = PackageResourcesModule::Loaded;
    using Arguments = PackageResourcesModule::LoadArguments;

    static Handle LoadAsset(const std::string& path, Loaded loaded = {}, Arguments arguments = {});
    static Handle LoadPrefab(const std::string& name, Loaded loaded = {}, Arguments arguments = {});
    static Handle LoadPrefabOri(const std::string& path, Loaded loaded = {}, Arguments arguments = {});
    static Handle LoadMaterial(const std::string& name, Loaded loaded = {}, Arguments arguments = {});
    static void LoadTexture(const std::string& name, Loaded loaded, Arguments arguments = {});  ///< with its ending
    static Handle LoadTextureAsync(const std::string& name);                                    ///< without
    static Handle LoadSpriteAtlas(const std::string& name,
                                  engine::Callback<void(const std::shared_ptr<engine::Atlas>&)> loaded);
    static Handle LoadSpriteAtlasAsync(const std::string& name);
    static Handle LoadAllAssets(const std::string& location, Loaded loaded = {});
    static Handle LoadScene(const std::string& name, Loaded loaded = {});
    static Handle LoadAssetSync(const std::string& path);
    static void UnloadUnusedAssets();
};

}  // namespace resources
