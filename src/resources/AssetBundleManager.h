#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Manifest.h"
#include "resources/AssetBundleLoadOperation.h"

namespace resources {

class BundleRequest;

/// The open bundles of the game. Asking for one loads it with all that it depends on, and counts as a reference to
/// each of them; `UnloadAssetBundle` gives them back. What nobody needs stays for another minute.
///
/// Bundles go by their full names, "ui/mainmenu/loadingui.prefab.zentra3d". Where one lies, the resources module's
/// `bundleServices` know.
class AssetBundleManager : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<AssetBundleManager>& type);

    static constexpr int AssetUnloadinterval = 60;  ///< seconds

    static void Initialize();
    /// Unloads everything; loads that are under way end with an error.
    static void Shutdown();

    // --- loads; each ends in a later frame
    /// First of all: nothing else can be loaded before.
    static std::shared_ptr<AssetBundleLoadManifestOperation> LoadManifest(const std::string& bundle);
    static std::shared_ptr<AssetBundleLoadBundleOperation> LoadAssetBundleAsync(const std::string& bundle);
    static std::shared_ptr<AssetBundleLoadAssetOperation> LoadAssetAsync(const std::string& bundle, std::string asset,
                                                                         const engine::Type& type);
    static std::shared_ptr<AssetBundleLoadLevelOperation> LoadLevelAsync(const std::string& bundle, std::string level,
                                                                         bool isAdditive);

    // --- what is loaded
    /// None as long as one of its dependencies is missing. `error`: why it can't be had, if a load has failed.
    static LoadedAssetBundle* GetLoadedAssetBundle(const std::string& bundle, std::string* error = nullptr);
    static void UnloadAssetBundle(const std::string& bundle);
    /// At once, whoever needs it.
    static void ForceUnloadBundle(const std::string& bundle);
    /// Keeps the named ones, what they depend on, and the manifest.
    void UnloadAllExcept(std::vector<std::string> bundles);

    // --- variants
    /// The bundle to load in place of one that exists in several forms, "gameui.hd.spriteatlas".
    static std::string RemapVariantName(const std::string& bundle);
    static inline std::vector<std::string> ActiveVariants;  ///< the preferred ones first

    static inline std::shared_ptr<engine::Manifest> AssetBundleManifestObject;
    static inline bool CloseAutoUnLoadAssetBundle = false;  ///< references are not given back

    void Update() override;
};

}  // namespace resources
