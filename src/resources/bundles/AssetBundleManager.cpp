/*
 * Keeps the open bundles, each with a reference count. A load takes its references in Begin and
 * waits as a Demand; Update registers finished requests, answers demands whose bundles are
 * complete or have failed, then unloads what has lain unneeded for AssetUnloadinterval. References
 * to a bundle that isn't loaded wait in m_PendingRefCounts and move into its record once it is.
 * Dependencies and variants come from AssetBundleManifestObject, so LoadManifest has to succeed
 * before other loads are accepted.
 */
#include "resources/bundles/AssetBundleManager.h"

#include <algorithm>

#include "core/frame/GameFrameEntry.h"
#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "resources/bundles/ResourcesModule.h"

namespace resources {
namespace {

using core::AppSetting;
using core::CLog;

constexpr auto kDetail = core::LogTAG::AssetBundlesDetailed;
constexpr int kNotLoaded = 5;  ///< the status in reports

engine::Ref<AssetBundleManager> instance;

}  // namespace

void AssetBundleManager::Describe(engine::TypeBuilder<AssetBundleManager>& type)
{
    type.Name("GameFrame.AssetBundleManager").Base<engine::Component>();
}

AssetBundleManager& AssetBundleManager::Instance()
{
    if (instance) return *instance;
    engine::SceneObject& host = engine::SceneObject::Create("AssetBundleManager");
    engine::World::Get().KeepAcrossScenes(host);
    instance = host.AddComponent<AssetBundleManager>();
    return *instance;
}

void AssetBundleManager::Shutdown()
{
    AssetBundleManager& manager = Instance();
    // Ends the waiting operations with an error. Clearing the requests next keeps them from being
    // registered after UnloadAll.
    manager.DropDemands({});
    manager.m_InFlightRequests.clear();
    CloseAutoUnLoadAssetBundle = false;
    engine::Assets::Get().UnloadAll(engine::Bundle::Objects::Unload);
    engine::Assets::Get().ReleaseUnused();
    engine::Destroy(&manager.GetObject());
}

// --- loads -----------------------------------------------------------------------------------------------------

std::shared_ptr<AssetBundleLoadManifestOperation> AssetBundleManager::LoadManifest(const std::string& bundle)
{
    // The old copy is closed first, or Retain would find it loaded and read nothing anew. With the
    // manifest reset, Dependencies gives an empty list, so this bundle is loaded on its own.
    Instance().Unload(bundle);
    AssetBundleManifestObject.reset();
    const auto operation = std::make_shared<AssetBundleLoadManifestOperation>();
    Instance().Begin(bundle, operation);
    return operation;
}

std::shared_ptr<AssetBundleLoadBundleOperation> AssetBundleManager::LoadAssetBundleAsync(const std::string& bundle)
{
    CLog::Log(kDetail, "Loading " + bundle + " bundle");
    const auto operation = std::make_shared<AssetBundleLoadBundleOperation>();
    Instance().Begin(RemapVariantName(bundle), operation);
    return operation;
}

std::shared_ptr<AssetBundleLoadAssetOperation> AssetBundleManager::LoadAssetAsync(const std::string& bundle,
                                                                                  std::string asset,
                                                                                  const engine::Type& type)
{
    const auto operation = std::make_shared<AssetBundleLoadAssetOperation>(std::move(asset), type);
    Instance().Begin(RemapVariantName(bundle), operation);
    return operation;
}

std::shared_ptr<AssetBundleLoadLevelOperation> AssetBundleManager::LoadLevelAsync(const std::string& bundle,
                                                                                  std::string level, bool isAdditive)
{
    CLog::Log("Loading " + level + " from " + bundle + " bundle");
    const auto operation = std::make_shared<AssetBundleLoadLevelOperation>(std::move(level), isAdditive);
    Instance().Begin(RemapVariantName(bundle), operation);
    return operation;
}

void AssetBundleManager::Begin(const std::string& bundle, std::shared_ptr<AssetBundleLoadOperation> operation)
{
    const bool isManifest = dynamic_cast<AssetBundleLoadManifestOperation*>(operation.get());
    // Refused before a reference is taken, so there is nothing to give back.
    if (!isManifest && !AssetBundleManifestObject) {
        operation->m_DownloadingError =
            "Please initialize AssetBundleManifest by calling AssetBundleManager.Initialize()";
        return;
    }
    RetainWithDependencies(bundle);
    m_Operations.push_back({bundle, std::move(operation)});
}

void AssetBundleManager::Update()
{
    // Comes first, so that a request finished in this frame can also be answered in it.
    for (auto each = m_InFlightRequests.begin(); each != m_InFlightRequests.end();) {
        auto& [bundle, request] = *each;
        const bool isDone = request.IsDone();
        if (isDone) Register(bundle, request);
        each = isDone ? m_InFlightRequests.erase(each) : std::next(each);
    }
    // Answer runs inside erase_if, so an OnBundle must not begin another load: that would grow
    // m_Operations while it is being walked.
    std::erase_if(m_Operations, [this](const Demand& demand) { return Answer(demand); });
    UnloadExpiredBundles();
}

/// False while the bundle is on its way.
bool AssetBundleManager::Answer(const Demand& demand)
{
    std::string error;
    LoadedAssetBundle* bundle = GetLoadedAssetBundle(demand.bundle, &error);
    // No bundle and no error: it or a dependency is still being read, and the demand stays in
    // line. Otherwise it leaves, and after a success its references stay taken.
    if (!bundle && error.empty()) return false;
    if (!bundle) return Refuse(demand, error), true;
    demand.operation->m_HasBundle = true;
    demand.operation->OnBundle(*bundle);
    return true;
}

void AssetBundleManager::Refuse(const Demand& demand, const std::string& error)
{
    // Not by way of UnloadAssetBundle: the name is mapped already, and the references go back even
    // if CloseAutoUnLoadAssetBundle is set.
    ReleaseWithDependencies(demand.bundle);
    demand.operation->m_DownloadingError = error;
}

void AssetBundleManager::DropDemands(const std::set<std::string>& kept)
{
    std::erase_if(m_Operations, [&](const Demand& demand) {
        if (kept.contains(demand.bundle)) return false;
        Refuse(demand, demand.bundle + " was unloaded before it was there");
        return true;
    });
}

// --- references ------------------------------------------------------------------------------------------------

/// They stay the same until everything is unloaded, so that what was taken is what is given back.
const std::vector<std::string>& AssetBundleManager::Dependencies(const std::string& bundle)
{
    static const std::vector<std::string> unknown;
    // Nothing is cached without a manifest, or the empty list would stick to the bundle once the
    // manifest has come.
    if (!AssetBundleManifestObject) return unknown;
    // Names are mapped once and kept. If ActiveVariants changes later, Release still reaches the
    // same bundles as Retain did.
    const auto [entry, isNew] = m_DependencyCache.try_emplace(bundle);
    if (isNew)
        for (const std::string& dependency : AssetBundleManifestObject->AllDependencies(bundle))
            entry->second.push_back(RemapVariantName(dependency));
    return entry->second;
}

void AssetBundleManager::RetainWithDependencies(const std::string& bundle)
{
    // If A needs B and two loads ask for A, m_Requested[A] is 2 and both bundles count 2, while
    // m_Requested[B] stays 0. So giving back B by name does nothing, and A's hold on it remains.
    ++m_Requested[bundle];
    Retain(bundle);
    for (const std::string& dependency : Dependencies(bundle)) {
        CLog::Log(kDetail, "加载资源包[" + bundle + "]的依赖资源[" + dependency + "]");
        Retain(dependency);
    }
}

/// Giving back more than was taken changes nothing.
void AssetBundleManager::ReleaseWithDependencies(const std::string& bundle)
{
    if (m_Requested[bundle] == 0) return;
    --m_Requested[bundle];
    Release(bundle);
    for (const std::string& dependency : Dependencies(bundle)) Release(dependency);
}

void AssetBundleManager::Retain(const std::string& bundle)
{
    if (const auto loaded = m_LoadedAssetBundles.find(bundle); loaded != m_LoadedAssetBundles.end()) {
        if (++loaded->second.m_ReferencedCount == 1) std::erase(m_UnloadCandidates, &loaded->second);
        return;
    }
    // Three loads of a bundle on its way share one request: the count here reaches 3, and Register
    // hands it over.
    ++m_PendingRefCounts[bundle];
    if (!m_InFlightRequests.contains(bundle)) Load(bundle);
}

void AssetBundleManager::Release(const std::string& bundle)
{
    if (const auto loaded = m_LoadedAssetBundles.find(bundle); loaded != m_LoadedAssetBundles.end()) {
        if (--loaded->second.m_ReferencedCount != 0) return;
        loaded->second.m_retrieveStartTime = AssetUnloadinterval;
        m_UnloadCandidates.push_back(&loaded->second);
    } else if (const auto pending = m_PendingRefCounts.find(bundle); pending != m_PendingRefCounts.end()) {
        // The request itself isn't stopped. With the entry gone, Register sees that nobody needs
        // the bundle and lets it expire.
        if (--pending->second == 0) m_PendingRefCounts.erase(pending);
    }
}

void AssetBundleManager::Load(const std::string& bundle)
{
    // Otherwise WhyMissing would bring up the old failure again after the bundle was loaded and
    // later unloaded.
    m_LoadErrors.erase(bundle);
    const auto services = core::GameFrameEntry::GetModule<ResourcesModule>().bundleServices;
    const BundleAssetInfo info = services ? services->GetAssetBundleInfo(bundle) : BundleAssetInfo(bundle, "");
    if (!info.LocalPath.empty()) {
        m_InFlightRequests.try_emplace(bundle, info);
        return;
    }
    CLog::Warning(fmt::format("[{}]本地资源未找到 offset={}", bundle, info.IsEncrypAB ? AppSetting::BundleOffset : 0));
    // Load itself reports nothing to its caller; the waiting demand finds this text through
    // WhyMissing during Update.
    m_LoadErrors[bundle] = bundle + " is not on this device";
}

void AssetBundleManager::Register(const std::string& bundle, const BundleRequest& request)
{
    if (!request.GetBundle()) {
        // The pending counts stay for now; each waiting demand gives back its own share in Refuse.
        m_LoadErrors[bundle] = fmt::format("{} is not a valid asset bundle. {}", bundle, request.Error());
        return;
    }
    LoadedAssetBundle& loaded = m_LoadedAssetBundles[bundle];
    loaded.m_assetBundleName = bundle;
    loaded.m_AssetBundle = request.GetBundle();
    loaded.m_SpawnTime = static_cast<float>(engine::Clock::Real());
    loaded.m_retrieveStartTime = AssetUnloadinterval;  // nobody may need it any more
    if (const auto pending = m_PendingRefCounts.extract(bundle))
        loaded.m_ReferencedCount = pending.mapped();
    else
        m_UnloadCandidates.push_back(&loaded);
}

// --- what is loaded --------------------------------------------------------------------------------------------

/// Empty if it is loaded or on its way.
std::string AssetBundleManager::WhyMissing(const std::string& bundle) const
{
    if (m_LoadedAssetBundles.contains(bundle) || m_InFlightRequests.contains(bundle)) return {};
    const auto error = m_LoadErrors.find(bundle);
    return error == m_LoadErrors.end() ? bundle + " isn't loaded" : error->second;
}

LoadedAssetBundle* AssetBundleManager::GetLoadedAssetBundle(const std::string& bundle, std::string* error)
{
    AssetBundleManager& manager = Instance();
    auto& loaded = manager.m_LoadedAssetBundles;
    std::string why = manager.WhyMissing(bundle);
    bool isComplete = loaded.contains(bundle);
    // A failed dependency counts even while the bundle itself is being read, so a demand doesn't
    // wait for what can't be completed. The text names both: "a: b is not on this device".
    for (const std::string& dependency : manager.Dependencies(bundle)) {
        if (!why.empty()) break;
        isComplete = isComplete && loaded.contains(dependency);
        why = manager.WhyMissing(dependency);
        if (!why.empty()) why = bundle + ": " + why;
    }
    if (error) *error = why;
    return isComplete && why.empty() ? &loaded.at(bundle) : nullptr;
}

void AssetBundleManager::UnloadAssetBundle(const std::string& bundle)
{
    // The name is mapped as in the load, because counts are kept under the full name. With
    // CloseAutoUnLoadAssetBundle set, the references stay until UnloadAllExcept or Shutdown.
    if (!CloseAutoUnLoadAssetBundle) Instance().ReleaseWithDependencies(RemapVariantName(bundle));
}

/// Those who need it keep their references for when it is loaded again.
void AssetBundleManager::ForceUnloadBundle(const std::string& name)
{
    AssetBundleManager& manager = Instance();
    const std::string bundle = RemapVariantName(name);
    const auto loaded = manager.m_LoadedAssetBundles.find(bundle);
    if (loaded == manager.m_LoadedAssetBundles.end()) return;
    // Loaded with 3 references, it leaves 3 pending; the next Retain makes that 4 and starts the
    // load. A 0 must not be stored: Register would take the entry for a holder and not list the
    // bundle as a candidate.
    if (const int references = loaded->second.m_ReferencedCount; references > 0)
        manager.m_PendingRefCounts[bundle] = references;
    manager.Unload(bundle);
}

void AssetBundleManager::Unload(const std::string& bundle)
{
    // extract keeps the record alive until this method ends, so its address can still be struck
    // from the candidates and its bundle closed.
    const auto loaded = m_LoadedAssetBundles.extract(bundle);
    if (!loaded) return;
    std::erase(m_UnloadCandidates, &loaded.mapped());
    if (loaded.mapped().m_AssetBundle) loaded.mapped().m_AssetBundle->Unload(engine::Bundle::Objects::Unload);
}

void AssetBundleManager::UnloadExpiredBundles()
{
    // Names are copied first, because Unload shortens m_UnloadCandidates and destroys the record
    // that holds the name.
    std::vector<std::string> expired;
    for (LoadedAssetBundle* bundle : m_UnloadCandidates) {
        bundle->m_retrieveStartTime -= engine::Clock::Delta();
        if (bundle->m_retrieveStartTime <= 0) expired.push_back(bundle->m_assetBundleName);
    }
    for (const std::string& bundle : expired) {
        Unload(bundle);
        CLog::Log(kDetail, bundle + " has been unloaded successfully");
    }
}

void AssetBundleManager::UnloadAllExcept(std::vector<std::string> bundles)
{
    bundles.push_back(AppSetting::MineGameName());
    std::set<std::string> named;
    for (const std::string& bundle : bundles) named.insert(RemapVariantName(bundle));
    // Goes first, so that refused demands give back their references themselves and the loop below
    // meets only what is left.
    DropDemands(named);
    // Walks a copy, because ReleaseWithDependencies lowers the live count: starting at 4, the loop
    // would meet 4, 3 and 2 and stop after giving back two.
    for (const auto& [bundle, count] : std::map(m_Requested))
        for (int i = 0; i < count && !named.contains(bundle); ++i) ReleaseWithDependencies(bundle);

    std::set<std::string> kept = named;
    // Without their dependencies the named bundles would be incomplete. Both calls return the same
    // cached list, so begin and end belong together.
    for (const std::string& bundle : named) kept.insert(Dependencies(bundle).begin(), Dependencies(bundle).end());
    std::vector<std::string> dropped;
    for (const auto& [name, bundle] : m_LoadedAssetBundles)
        if (!kept.contains(name)) dropped.push_back(name);
    // These go at once, without the 60 seconds. Their names were gathered before, since Unload
    // takes entries out of the map.
    for (const std::string& bundle : dropped) Unload(bundle);
    m_LoadErrors.clear();
    engine::Assets::Get().ReleaseUnused();
}

core::DebugReport AssetBundleManager::GetDebugReport()
{
    AssetBundleManager& manager = Instance();
    core::DebugReport report;
    report.FrameCount = static_cast<int>(engine::Clock::Frame());
    report.BundleCount = static_cast<int>(manager.m_LoadedAssetBundles.size());
    for (const auto& [name, bundle] : manager.m_LoadedAssetBundles) {
        core::DebugProviderInfo info;
        info.BundleName = name;
        info.SpawnTime = fmt::to_string(bundle.m_SpawnTime);
        info.RefCount = bundle.m_ReferencedCount;
        for (const std::string& dependency : manager.Dependencies(name)) {
            // Asks for the dependency's own dependencies too, so one that is loaded but incomplete
            // also shows 0 references and kNotLoaded.
            const LoadedAssetBundle* loaded = GetLoadedAssetBundle(dependency);
            info.DependBundleInfos.push_back(
                {dependency, loaded ? loaded->m_ReferencedCount : 0, loaded ? 0 : kNotLoaded});
        }
        info.DependCount = static_cast<int>(info.DependBundleInfos.size());
        report.ProviderInfos.push_back(std::move(info));
    }
    return report;
}

// --- variants --------------------------------------------------------------------------------------------------

std::string AssetBundleManager::RemapVariantName(const std::string& bundle)
{
    if (!AssetBundleManifestObject) return bundle;
    const std::string* best = nullptr;
    std::size_t bestRank = 0;
    for (const std::string& each : AssetBundleManifestObject->BundlesWithVariants()) {
        const engine::VariantName name(each);
        // Each variant of the same base competes, whichever one was asked for. So a name that is
        // mapped already comes out the same, as long as ActiveVariants does.
        if (name.base != engine::VariantName(bundle).base) continue;
        // The place in ActiveVariants, or its size if the variant isn't there. With {"hd", "sd"},
        // hd ranks 0, sd 1 and others 2; the lowest wins, and among equals the first listed.
        const std::size_t rank =
            std::find(ActiveVariants.begin(), ActiveVariants.end(), name.variant) - ActiveVariants.begin();
        if (best && rank >= bestRank) continue;
        best = &each;
        bestRank = rank;
    }
    if (!best) return bundle;
    if (bestRank == ActiveVariants.size())
        engine::Log::Warning("Ambigious asset bundle variant chosen because there was no matching active variant: {}",
                             *best);
    return *best;
}

}  // namespace resources
