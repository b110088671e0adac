/*
 * Gives the resource tests a small world to run in: bundles are packed into bytes, kept in a map
 * and written to a temporary folder, from which the loader is served. Because the map keeps the
 * good bytes, a test can delete or spoil a file and put it back. The stage hands the folder to the
 * loader, and its start writes the manifest and runs frames until the module reports ready.
 * Dependencies reach the loader through that manifest, so they are packed before the start. Time
 * passes only through frames run by the test.
 */
#pragma once

#include <map>

#include "core/files/EncryptFileHelper.h"
#include "core/frame/GameFrameEntry.h"
#include "core/settings/AppSetting.h"
#include "engine/Player.h"
#include "engine/QuietLog.h"
#include "engine/TemporaryFolder.h"
#include "engine/assets/Manifest.h"
#include "engine/assets/Picture.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Files.h"
#include "engine/base/Record.h"
#include "resources/ResourcesTypes.h"
#include "resources/bundles/AssetBundleManager.h"
#include "resources/bundles/AssetbundleModule.h"
#include "resources/bundles/ResourcesModule.h"

namespace resources {

/// A folder of packed bundles, and where they lie in it.
class PackedFolder : public IBundleServices {
public:
    static constexpr const char* kGame = "cats";

    void Pack(const std::string& bundle, std::vector<engine::StoredAsset> assets,
              std::vector<std::string> dependencies = {})
    {
        files[bundle] = engine::BundleFile::Write(bundle, assets);
        manifest.dependencies[bundle] = std::move(dependencies);
        Restore(bundle);
    }
    void PackText(const std::string& bundle, std::string_view text, std::vector<std::string> dependencies = {})
    {
        Pack(bundle, {{"Text.txt", ".txt", text}}, std::move(dependencies));
    }
    void PackManifest()
    {
        const std::string bytes = engine::WriteRecord(manifest);
        files[kGame] = engine::BundleFile::Write(kGame, {{{std::string(engine::Manifest::kName), ".manifest", bytes}}});
        Restore(kGame);
    }

    std::string PathOf(const std::string& bundle) const
    {
        // Slashes become underscores, so "ui/a.zentra3d" lies as "ui_a.zentra3d" right in the
        // folder and no subfolders have to be made.
        std::string name = bundle;
        std::replace(name.begin(), name.end(), '/', '_');
        return folder / name;
    }
    void Restore(const std::string& bundle) { engine::Files::Write(PathOf(bundle), files.at(bundle)); }
    void Remove(const std::string& bundle) { engine::Files::Delete(PathOf(bundle)); }

    bool CheckContentIntegrity(const std::string&) override { return true; }
    BundleAssetInfo GetAssetBundleInfo(const std::string& name) override
    {
        // Counted before the name is looked up, so requests for unknown bundles show here too.
        ++asked[name];
        // A bundle that was never packed gets an empty path. One that was removed keeps its path,
        // and its load fails at the file instead.
        if (!files.contains(name)) return {name, ""};
        return {name, PathOf(name), "", 1, !seed.empty(), "", seed, true};
    }
    RawAssetInfo GetRawAssetInfo(const std::string& name) override { return {name, ""}; }
    // Tells whether the bundle was packed. It stays true after Remove, which takes away just the
    // file.
    bool CheckHaveLocalAsset(const std::string& name) override { return files.contains(name); }

    engine::Manifest manifest;
    std::string seed;  ///< with one the bundles are encrypted
    std::map<std::string, std::string> files;
    std::map<std::string, int> asked;  ///< how often each was read

private:
    TemporaryFolder folder;
};

/// The layer as it stands once the game has started.
class ResourcesStage {
public:
    ResourcesStage()
    {
        RegisterResourcesTypes();
        core::AppSetting::SetMineGameName(PackedFolder::kGame);
        // The manifest object is static, so one left by an earlier test would otherwise count as
        // loaded.
        AssetBundleManager::AssetBundleManifestObject.reset();
        Loads().bundleServices = folder;
    }
    ~ResourcesStage()
    {
        // The modules go down here in the body, while the player and the folder, which are
        // members, still exist.
        core::GameFrameEntry::Shutdown();
        core::Port<core::ResourcesPort>::Install(nullptr);
    }

    void Start()
    {
        folder->PackManifest();
        bool ready = false;
        core::GameFrameEntry::Initialize(Assets(), [&] { ready = true; });
        core::GameFrameEntry::Initialize(Loads());
        RunUntil([&] { return ready; });
    }

    void Frame(double passed = 0.25)
    {
        Loads().Update(0, 0);
        player.Frame({.passed = passed});
    }
    /// How many frames that took; it gives up after a thousand.
    int RunUntil(const std::function<bool()>& condition)
    {
        int frames = 0;
        // The condition is looked at before the first frame, so one that already holds takes 0
        // frames.
        for (; !condition() && frames < 1000; ++frames) Frame();
        return frames;
    }
    void Pass(double seconds)
    {
        // Steps of a quarter second: 61 seconds are 244 frames.
        for (; seconds > 0; seconds -= 0.25) Frame();
    }

    static ResourcesModule& Loads() { return core::GameFrameEntry::GetModule<ResourcesModule>(); }
    static AssetbundleModule& Assets() { return core::GameFrameEntry::GetModule<AssetbundleModule>(); }
    static engine::Bundle* Open(const std::string& bundle)
    {
        const LoadedAssetBundle* loaded = AssetBundleManager::GetLoadedAssetBundle(bundle);
        return loaded ? loaded->m_AssetBundle.Get() : nullptr;
    }

    engine::Player player;
    const std::shared_ptr<PackedFolder> folder = std::make_shared<PackedFolder>();
};

}  // namespace resources
