#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/frame/GameFrameModule.h"
#include "resources/bundles/IBundleServices.h"
#include "resources/bundles/ResLoader.h"

namespace resources {

/// Loads bundles and scenes by path and answers with a record for each (`ResourcesInfo`). At most 100 loads run at a
/// time; the others wait in line.
class ResourcesModule : public core::GameFrameModule {
public:
    using LoadArguments = ResourcesInfo::Arguments;
    static constexpr int MaxLoadingCount = 100;

    static void Describe(engine::TypeBuilder<ResourcesModule>& type);
    int Priority() const override { return core::ModulePriority::AssetbundleModule - 1; }
    void Init(Arguments arguments) override;
    void Update(float elapsed, float realElapsed) override;
    void Shutdown() override;

    // --- loads; the answer comes in a later frame
    std::shared_ptr<ResLoader> LoadAsset(const std::string& path, LoadAssetCompleteHandler complete,
                                         LoadArguments arguments = {});
    std::shared_ptr<ResLoader> LoadPrefab(const std::string& path, LoadAssetCompleteHandler complete,
                                          LoadArguments arguments = {});
    /// By the bundle's full name.
    std::shared_ptr<ResLoader> LoadAssetNoExtName(const std::string& path, LoadAssetCompleteHandler complete,
                                                  LoadArguments arguments = {});
    /// Begins at once, past those that wait in line.
    std::shared_ptr<ResLoader> LoadNowByName(const std::string& path, LoadAssetCompleteHandler complete,
                                             LoadArguments arguments = {});
    std::shared_ptr<ResLoader> LoadScene(const std::string& path, LoadAssetCompleteHandler complete, bool isAdditive,
                                         LoadProgressHandler progress = {});

    // --- what is loaded
    std::shared_ptr<ResourcesInfo> GetBundleInfo(const std::string& bundleName) const;
    void UnloadUnusedBundle(const std::shared_ptr<ResourcesInfo>& info);
    void UnloadUnusedBundle(const std::string& path);
    void UnloadAtlasForce(const std::string& atlas);
    /// All but the given paths and the configuration. Whoever still waits for one is answered with an empty record.
    void UnloadAllAssetBundle(std::vector<std::string> keep);

    // --- what is on the device
    bool CheckLocalAssetHave(const std::string& bundleName) const;
    /// Fetches a bundle that isn't. The number of the download, or -1 if there is none; the priority is for one that is
    /// under way already.
    int DownloadAsset(const std::string& bundleName, int priority);
    void ChangeDownloadPriority(int download, int priority);

    /// Where the game's files lie. Set before anything is loaded.
    std::shared_ptr<IBundleServices> bundleServices;

private:
    using Loaders = std::vector<std::shared_ptr<ResLoader>>;
    template <class Loader>
    std::shared_ptr<Loader> GetOrCreateLoader(const std::string& bundle);
    std::shared_ptr<AssetResLoader> Request(const std::string& bundle, LoadAssetCompleteHandler complete,
                                            LoadArguments arguments);
    std::shared_ptr<ResLoader> Queue(std::shared_ptr<ResLoader> loader);
    void StartNewLoaders();
    void ProcessQueue();
    engine::Task<> Load(std::shared_ptr<ResLoader> loader);

    Loaders m_NewLoaders;      ///< since the last frame
    Loaders m_WaitingLoaders;  ///< in line
    Loaders m_ActiveLoaders;   ///< each of them takes one of the 100 places
    std::map<std::string, std::shared_ptr<ResLoader>> _loaderCache;
    std::map<std::string, std::shared_ptr<ResourcesInfo>> _loadedAssetBundle;
};

}  // namespace resources
