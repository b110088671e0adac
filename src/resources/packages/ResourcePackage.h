#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/base/Clock.h"
#include "engine/tasks/Task.h"
#include "resources/UILoads.h"
#include "resources/packages/PackageFiles.h"

namespace resources {

/// One version of the game's content, open to be loaded from. A location is an asset's path, whatever its case.
///
/// A bundle is in use as long as somebody holds a load of it, an asset of it, or a bundle that needs it. Once somebody
/// calls `UnloadUnusedAssets`, those that weren't in use for a minute are closed.
class ResourcePackage : public engine::TaskOwner {
public:
    using Handle = UILoads::Handle;
    using Loaded = UILoads::Loaded;
    using Arguments = std::vector<engine::Value>;

    /// With the newest version that is on this device. Throws if there is none.
    explicit ResourcePackage(PackageFiles files);
    ~ResourcePackage() override;

    const PackageManifest& Manifest() const { return *manifest; }
    const PackageFiles& Files() const { return files; }
    /// Makes a version that is there as a whole the one of the next start. False if that can't be stored.
    bool Switch(const PackageVersion& version) { return isOutdated = files.Switch(version); }
    bool IsOutdated() const { return isOutdated; }

    /// The answer comes in a later frame.
    Handle LoadAssetAsync(const std::string& location, Loaded loaded = {}, Arguments arguments = {});
    Handle LoadAssetSync(const std::string& location);
    /// Takes the place of the open scenes.
    Handle LoadSceneAsync(const std::string& location, Loaded loaded = {}, Arguments arguments = {});
    bool IsOpen(const std::string& location) const;  ///< a load needn't read anything
    /// Empty if there is no such asset.
    std::string GetBundleName(const std::string& location) const;
    void UnloadUnusedAssets();
    core::DebugReport GetDebugReport() const;

private:
    struct OpenBundle {
        const PackageBundle& listed;
        std::shared_ptr<engine::BundleLoad> load;
        double lastUse = engine::Clock::Unscaled();
    };
    /// With all that it needs; it stands first. Empty if one of them isn't there.
    using Bundles = std::vector<std::shared_ptr<OpenBundle>>;

    Bundles Open(const std::string& location);
    std::shared_ptr<OpenBundle> Open(const PackageBundle& bundle);
    std::shared_ptr<engine::BundleLoad> Read(const PackageBundle& bundle, const std::string& path) const;
    engine::Task<> Load(Handle load, std::string location);
    engine::Task<> LoadScene(Handle load, std::string location);
    LoadHandle::Result Take(const std::string& location, const Bundles& bundles);
    bool AreWhole(const Bundles& bundles);
    engine::Task<> CloseUnused();
    bool CloseThoseUnusedForLong();
    std::set<std::string_view> BundlesInUse() const;

    PackageFiles files;
    const std::shared_ptr<const PackageManifest> manifest;
    const PackageDecryptionServices decryption;
    std::map<std::string, std::shared_ptr<OpenBundle>> open;  ///< by their files' names; also those on their way
    bool isClosing = false;
    bool isOutdated = false;
};

}  // namespace resources
