#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/frame/GameFrameModule.h"
#include "resources/IBundleServices.h"
#include "resources/ResLoader.h"

namespace resources {

/// Loads bundles and scenes by path and answers with a record for each (`ResourcesInfo`). At most 100 loads run at a
/// time; the others wait in line.
class ResourcesModule : public core::GameFrameModule {
public:
    using Arguments = ResourcesInfo::Arguments;

    static void Describe(engine::TypeBuilder<ResourcesModule>& type);
    int Priority() const override { return 119; }
    void Init(GameFrameModule::Arguments arguments) override;
    void Update(float elapsed, float realElapsed) override;
    void Shutdown() override;

    // --- loads; the answer comes in a later frame
    std::shared_ptr<ResLoader> LoadAsset(const std::string& path, LoadAssetCompleteHandler complete,
                                         Arguments arguments = {});
    std::shared_ptr<ResLoader> LoadPrefab(const std::string& path, LoadAssetCompleteHandler complete,
                                          Arguments arguments = {});
    std::shared_ptr<ResLoader> LoadAssetNoExtName(const std::string& path, LoadAssetCompleteHandler complete,
                                                  Arguments arguments = {});
    /// Begins at once, past those that wait in line.
    std::shared_ptr<ResLoader> LoadNowByName(const std::string& path, LoadAssetCompleteHandler complete,
                                             Arguments arguments = {});
    std::shared_ptr<ResLoader> LoadScene(const std::string& path, LoadAssetCompleteHandler complete, bool isAdditive,
                                         LoadProgressHandler progress = {});

    // --- what is loaded
    std::shared_ptr<ResourcesInfo> GetBundleInfo(const std::string& bundleName) const;
    void UnloadUnusedBundle(const std::shared_ptr<ResourcesInfo>& info);
    void UnloadUnusedBundle(const std::string& path);
    void UnloadAtlasForce(const std::string& atlas);
    /// All but the given paths and the configuration. Whoever still waits for a load is answered with an empty record.
    void UnloadAllAssetBundle(std::vector<std::string> keep);

    // --- what is on the device
    bool CheckLocalAssetHave(const std::string& bundleName);
    /// The number of the download, or -1 if there is nothing to download.
    int DownloadAsset(const std::string& bundleName, int priority);

    /// Where the game's files lie. Set before anything is loaded.
    std::shared_ptr<IBundleServices> bundleServices;
};

}  // namespace resources
