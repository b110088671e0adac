#pragma once

#include <memory>
#include <string>

#include "core/frame/GameFrameModule.h"
#include "resources/packages/ResourcePackage.h"

namespace resources {

enum class PlayMode {
    None,
    EditorSimulate,  ///< the same as offline: every build packs
    Offline,         ///< with what came with the program
    Host,            ///< renewed over the net
    Web,
};

/// Who publishes the game: each team has a folder of its own on the content network.
enum class TeamType { Team3, Team4, Team5 };

/// Loads from the package "DefaultPackage", while `AppSetting::UseNewRes` is on. Every load can be awaited.
class PackageResourcesModule : public core::GameFrameModule {
public:
    using Handle = ResourcePackage::Handle;
    using Loaded = ResourcePackage::Loaded;
    using LoadArguments = ResourcePackage::Arguments;

    static void Describe(engine::TypeBuilder<PackageResourcesModule>& type);

    /// With a `PlayMode` and a `TeamType`, as numbers. It calls back even without a package; every load fails then.
    /// What was asked for before waits until now.
    void Init(Arguments arguments) override;
    /// Closes the bundles: those of two versions mustn't be open together.
    void Shutdown() override;

    Handle LoadAsset(const std::string& location, Loaded loaded = {}, LoadArguments arguments = {});
    Handle LoadPrefab(const std::string& path, Loaded loaded = {}, LoadArguments arguments = {});
    Handle LoadSpriteAtlas(const std::string& name, Loaded loaded = {}, LoadArguments arguments = {});
    /// Every asset of the file in which this one lies.
    Handle LoadAllAssets(const std::string& location, Loaded loaded = {});
    /// "Icon/coin", below "Textures/" unless it says so itself.
    Handle GetSpriteByTexture(const std::string& name);
    Handle LoadScene(const std::string& name, Loaded loaded = {}, LoadArguments arguments = {});
    /// Within this call. None, with an error line, before there is a package.
    Handle LoadAssetSync(const std::string& location);
    std::string GetBundleName(const std::string& location) const;
    void UnloadUnusedAssets();

    PlayMode Mode() const { return mode; }
    ResourcePackage* Package() const { return package.get(); }  ///< none if there is none
    const HostRemoteServices& Remote() const { return remote; }
    /// Where the content network has the files of this program.
    static std::string GetHostServerURL(TeamType team);

private:
    void Open();
    engine::Task<> LoadOnceOpen(Handle load, std::string location);

    PlayMode mode = PlayMode::None;
    bool isBegun = false;
    std::unique_ptr<ResourcePackage> package;
    HostRemoteServices remote{"", ""};
};

}  // namespace resources
