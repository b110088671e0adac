#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "core/reports/DebugReport.h"
#include "engine/assets/Manifest.h"
#include "resources/bundles/AssetBundleLoadOperation.h"
#include "resources/bundles/BundleRequest.h"

namespace resources {

/// The open bundles of the game. Asking for one loads it with all that it depends on, and counts as a reference to
/// each of them; `UnloadAssetBundle` gives them back. What nobody needs stays for another minute. A load that fails
/// keeps nothing, and the next one tries again.
///
/// Bundles go by their full names, "ui/mainmenu/loadingui.prefab.zentra3d". Where one lies, the resources module's
/// `bundleServices` know.
class AssetBundleManager : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<AssetBundleManager>& type);

    static constexpr int AssetUnloadinterval = 60;  ///< seconds

    static void Initialize() { Instance(); }
    static AssetBundleManager& Instance();
    /// Unloads everything; loads that are under way end with an error.
    static void Shutdown();

    // --- loads
    /// First of all: nothing else can be loaded before.
    static std::shared_ptr<AssetBundleLoadManifestOperation> LoadManifest(const std::string& bundle);
    static std::shared_ptr<AssetBundleLoadBundleOperation> LoadAssetBundleAsync(const std::string& bundle);
    static std::shared_ptr<AssetBundleLoadAssetOperation> LoadAssetAsync(const std::string& bundle, std::string asset,
                                                                         const engine::Type& type);
    static std::shared_ptr<AssetBundleLoadLevelOperation> LoadLevelAsync(const std::string& bundle, std::string level,
                                                                         bool isAdditive);

    // --- what is loaded
    /// None as long as it or one of its dependencies isn't loaded. `error` says why, unless it is on its way.
    static LoadedAssetBundle* GetLoadedAssetBundle(const std::string& bundle, std::string* error = nullptr);
    static void UnloadAssetBundle(const std::string& bundle);
    /// At once, whoever needs it.
    static void ForceUnloadBundle(const std::string& bundle);
    /// Keeps the named ones, what they depend on, and the manifest.
    void UnloadAllExcept(std::vector<std::string> bundles);

    /// Every loaded bundle with what it depends on.
    static core::DebugReport GetDebugReport();

    // --- variants
    /// The bundle to load in place of one that exists in several forms, "gameui.hd.spriteatlas".
    static std::string RemapVariantName(const std::string& bundle);
    static inline std::vector<std::string> ActiveVariants;  ///< the preferred ones first

    static inline std::shared_ptr<engine::Manifest> AssetBundleManifestObject;
    static inline bool CloseAutoUnLoadAssetBundle = false;  ///< references are not given back

    void Update() override;

private:
    /// Who waits for a bundle, and holds a reference to it already.
    struct Demand {
        std::string bundle;
        std::shared_ptr<AssetBundleLoadOperation> operation;
    };
    void Begin(const std::string& bundle, std::shared_ptr<AssetBundleLoadOperation> operation);
    bool Answer(const Demand& demand);
    void Refuse(const Demand& demand, const std::string& error);
    void DropDemands(const std::set<std::string>& kept);

    const std::vector<std::string>& Dependencies(const std::string& bundle);
    void Retain(const std::string& bundle);
    void Release(const std::string& bundle);
    void RetainWithDependencies(const std::string& bundle);
    void ReleaseWithDependencies(const std::string& bundle);
    void Load(const std::string& bundle);
    void Register(const std::string& bundle, const BundleRequest& request);
    std::string WhyMissing(const std::string& bundle) const;
    void Unload(const std::string& bundle);
    void UnloadExpiredBundles();

    std::map<std::string, LoadedAssetBundle> m_LoadedAssetBundles;
    std::vector<LoadedAssetBundle*> m_UnloadCandidates;  ///< those that nobody holds
    std::map<std::string, BundleRequest> m_InFlightRequests;
    std::map<std::string, int> m_Requested;         ///< how often, each time with all dependencies
    std::map<std::string, int> m_PendingRefCounts;  ///< to bundles that aren't loaded
    std::map<std::string, std::string> m_LoadErrors;
    std::map<std::string, std::vector<std::string>> m_DependencyCache;
    std::vector<Demand> m_Operations;
};

}  // namespace resources
