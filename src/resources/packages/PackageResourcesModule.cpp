#include "resources/packages/PackageResourcesModule.h"

#include "core/Ports.h"
#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "core/settings/GamePath.h"
#include "engine/base/FrameworkException.h"
#include "engine/base/Paths.h"
#include "engine/tasks/Wait.h"
#include "resources/BundleNames.h"

namespace resources {
namespace {

using core::AppSetting;
using core::CLog;

constexpr const char* kPackage = "DefaultPackage";
constexpr auto kTag = core::LogTAG::GameTAG1;

}  // namespace

void PackageResourcesModule::Describe(engine::TypeBuilder<PackageResourcesModule>& type)
{
    type.Name("GameFrame.PackageResourcesModule");
}

void PackageResourcesModule::Init(Arguments arguments)
{
    if (Initialized) return Ready();
    mode = static_cast<PlayMode>(arguments[0].Get<int>());
    const std::string host = GetHostServerURL(static_cast<TeamType>(arguments[1].Get<int>()));
    remote = HostRemoteServices(host, host);
    isBegun = true;
    try {
        Open();
        CLog::Log(kTag, fmt::format("{} is open, version {}", kPackage, package->Manifest().version));
        Ready();
    } catch (const engine::FrameworkException& failure) {
        CLog::Error(fmt::format("{} can't be opened: {}", kPackage, failure.what()));
        if (InitCallback) InitCallback();
    }
}

void PackageResourcesModule::Open()
{
    if (mode == PlayMode::None || mode == PlayMode::Web) throw engine::FrameworkException("there is no such play mode");
    core::GamePath& paths = core::GamePath::Instance();
    paths.FindMineGamePath();
    const std::string builtIn =
        fmt::format("{}/{}/ResPackage/{}/", engine::Paths::Get().streamingAssets, AppSetting::PlatformName(), kPackage);
    const std::string downloaded = mode == PlayMode::Host ? paths.PatchMainfestPath + kPackage + "/" : "";
    package = std::make_unique<ResourcePackage>(PackageFiles(builtIn, downloaded));
}

void PackageResourcesModule::Shutdown()
{
    StopTasks();
    package.reset();
    Initialized = isBegun = false;
}

std::string PackageResourcesModule::GetHostServerURL(TeamType team)
{
    core::PlatformPort& platform = core::Port<core::PlatformPort>::Get();
    const std::string address = fmt::format("{}/{}/{}", platform.GetGameNewCDNDomainByTeam(static_cast<int>(team)),
                                            platform.GetPackageName(), platform.GetInstallVersion());
    CLog::Log(kTag, "GetHostServerURL==" + address);
    return address;
}

// --- loads -----------------------------------------------------------------------------------------------------

PackageResourcesModule::Handle PackageResourcesModule::LoadAsset(const std::string& location, Loaded loaded,
                                                                 LoadArguments arguments)
{
    if (package) return package->LoadAssetAsync(location, std::move(loaded), std::move(arguments));
    if (isBegun) return LoadHandle::Fail(std::move(loaded), std::move(arguments));
    const auto load = std::make_shared<LoadHandle>(std::move(loaded), std::move(arguments));
    LoadOnceOpen(load, location);
    return load;
}

engine::Task<> PackageResourcesModule::LoadOnceOpen(Handle load, std::string location)
{
    co_await engine::Until([this] { return isBegun; });
    const Handle source = LoadAsset(location);
    co_await engine::Done(source);
    LoadHandle::End(load, {source->Get<engine::Asset>(), source->GetBundle(), [source] {}});
}

PackageResourcesModule::Handle PackageResourcesModule::LoadPrefab(const std::string& path, Loaded loaded,
                                                                  LoadArguments arguments)
{
    return LoadAsset(path + ".prefab", std::move(loaded), std::move(arguments));
}

PackageResourcesModule::Handle PackageResourcesModule::LoadSpriteAtlas(const std::string& name, Loaded loaded,
                                                                       LoadArguments arguments)
{
    return LoadAsset(AtlasPath(name), std::move(loaded), std::move(arguments));
}

PackageResourcesModule::Handle PackageResourcesModule::LoadAllAssets(const std::string& location, Loaded loaded)
{
    return LoadAsset(location, [loaded = std::move(loaded)](const Handle& load) {
        if (engine::Bundle* bundle = load->GetBundle())
            for (const std::string& name : bundle->AssetNames()) bundle->LoadAsset<engine::Asset>(name);
        loaded(load);
    });
}

PackageResourcesModule::Handle PackageResourcesModule::GetSpriteByTexture(const std::string& name)
{
    return LoadAsset(name.find("Textures/") == std::string::npos ? "Textures/" + name + ".png" : name);
}

PackageResourcesModule::Handle PackageResourcesModule::LoadScene(const std::string& name, Loaded loaded,
                                                                 LoadArguments arguments)
{
    if (package) return package->LoadSceneAsync("scene/" + name + ".zentra", std::move(loaded), std::move(arguments));
    return LoadHandle::Fail(std::move(loaded), std::move(arguments));
}

PackageResourcesModule::Handle PackageResourcesModule::LoadAssetSync(const std::string& location)
{
    if (package) return package->LoadAssetSync(location);
    CLog::Error("not Initialize");
    return nullptr;
}

std::string PackageResourcesModule::GetBundleName(const std::string& location) const
{
    return package ? package->GetBundleName(location) : "";
}

void PackageResourcesModule::UnloadUnusedAssets()
{
    if (package) package->UnloadUnusedAssets();
}

}  // namespace resources
