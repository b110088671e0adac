/*
 * Queues, runs and answers the loads of bundles, keeps the records of what is loaded, and
 * downloads bundles that the device lacks. A request finds or makes its bundle's loader in
 * _loaderCache and puts it into m_NewLoaders. Update moves it to m_WaitingLoaders and, as places
 * get free, to m_ActiveLoaders, where Load runs it, registers its record in _loadedAssetBundle and
 * answers. LoadNowByName goes past these queues. Unloading one bundle resets its loader through
 * the record; unloading everything drops the loaders that aren't kept.
 */
#include "resources/bundles/ResourcesModule.h"

#include <algorithm>
#include <set>

#include "core/files/MD5Utils.h"
#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "resources/BundleNames.h"
#include "resources/bundles/AssetBundleManager.h"
#include "resources/bundles/DownloadPort.h"

namespace resources {
namespace {

using core::CLog;

// UnloadAllAssetBundle adds this to what it keeps, so callers needn't name it.
constexpr const char* kConfiguration = "data/config";

DownloadPort& Downloads() { return core::Port<DownloadPort>::Get(); }

/// Only the file that the list describes takes its place.
void TakeDownloaded(const std::string& file, const BundleAssetInfo& info)
{
    // A file that can't be read counts as zero bytes and so fails against a listed size above 0.
    const std::string bytes = engine::Files::Read(file).value_or("");
    const bool isRight = bytes.size() == info.Size && core::MD5Utils::MD5ByteFile(bytes) == info.MD5;
    // The download lies beside LocalPath until size and digest both match, so a damaged one never
    // replaces the file there. A failed move ends in the deletion below too.
    if (isRight && engine::Files::Move(file, info.LocalPath))
        return CLog::AssetBundlesLog("downloaded " + info.BundleName);
    engine::Files::Delete(file);
    CLog::Warning(info.RemoteURL + " isn't the file that was expected");
}

}  // namespace

void ResourcesModule::Describe(engine::TypeBuilder<ResourcesModule>& type) { type.Name("GameFrame.ResourcesModule"); }

void ResourcesModule::Init(Arguments) { Ready(); }

void ResourcesModule::Shutdown()
{
    // Stopped first, because a running Load still works with the lists that are cleared next.
    // Requests that still wait get no answer here.
    StopTasks();
    for (Loaders* loaders : {&m_NewLoaders, &m_WaitingLoaders, &m_ActiveLoaders}) loaders->clear();
    _loadedAssetBundle.clear();
    _loaderCache.clear();
    Initialized = false;
}

// --- loads -----------------------------------------------------------------------------------------------------

template <class Loader>
std::shared_ptr<Loader> ResourcesModule::GetOrCreateLoader(const std::string& bundle)
{
    // A reference to the map's entry, so the assignment below also stores the new loader. An entry
    // of another loader type under this name is replaced.
    std::shared_ptr<ResLoader>& cached = _loaderCache[bundle];
    auto loader = std::dynamic_pointer_cast<Loader>(cached);
    if (!loader) cached = loader = std::make_shared<Loader>(bundle);
    return loader;
}

std::shared_ptr<AssetResLoader> ResourcesModule::Request(const std::string& bundle, LoadAssetCompleteHandler complete,
                                                         LoadArguments arguments)
{
    const auto loader = GetOrCreateLoader<AssetResLoader>(bundle);
    loader->m_OnComplete.push_back(std::move(complete));
    // The newest request's arguments replace earlier ones, and the record takes those that are
    // here when the load ends.
    loader->m_Args = std::move(arguments);
    return loader;
}

std::shared_ptr<ResLoader> ResourcesModule::Queue(std::shared_ptr<ResLoader> loader)
{
    // A loader asked for twice before the next Update is listed once; both handlers are in its
    // m_OnComplete, so both get their answer.
    if (std::find(m_NewLoaders.begin(), m_NewLoaders.end(), loader) == m_NewLoaders.end())
        m_NewLoaders.push_back(loader);
    return loader;
}

std::shared_ptr<ResLoader> ResourcesModule::LoadAsset(const std::string& path, LoadAssetCompleteHandler complete,
                                                      LoadArguments arguments)
{
    return Queue(Request(BundleName(path), std::move(complete), std::move(arguments)));
}

std::shared_ptr<ResLoader> ResourcesModule::LoadPrefab(const std::string& path, LoadAssetCompleteHandler complete,
                                                       LoadArguments arguments)
{
    return Queue(Request(PrefabBundleName(path), std::move(complete), std::move(arguments)));
}

std::shared_ptr<ResLoader> ResourcesModule::LoadAssetNoExtName(const std::string& path,
                                                               LoadAssetCompleteHandler complete,
                                                               LoadArguments arguments)
{
    return Queue(Request(engine::ToLower(path), std::move(complete), std::move(arguments)));
}

std::shared_ptr<ResLoader> ResourcesModule::LoadNowByName(const std::string& path, LoadAssetCompleteHandler complete,
                                                          LoadArguments arguments)
{
    const auto loader = Request(BundleName(path), std::move(complete), std::move(arguments));
    // A complete loader answers within this call, so the handler can run before the caller has the
    // return value. One that needs a load, or only waits for a place, starts now; erasing it from
    // the waiting ones keeps ProcessQueue from loading it again. One that is already running just
    // gains a handler. This load isn't entered in m_ActiveLoaders, so it takes no place there.
    if (loader->m_State == LoadState::State_Complete) {
        loader->Answer();
    } else if (loader->NeedsLoad() || std::erase(m_WaitingLoaders, loader) > 0) {
        loader->m_State = LoadState::State_Loading;
        Load(loader);
    }
    return loader;
}

std::shared_ptr<ResLoader> ResourcesModule::LoadScene(const std::string& path, LoadAssetCompleteHandler complete,
                                                      bool isAdditive, LoadProgressHandler progress)
{
    const auto loader = GetOrCreateLoader<SceneLoader>(SceneBundleName(path));
    loader->m_OnComplete.push_back(std::move(complete));
    loader->m_OnProgress.Add(std::move(progress));
    loader->m_ScenePath = path;
    loader->m_Additive = isAdditive;
    return Queue(loader);
}

void ResourcesModule::Update(float, float)
{
    if (core::AppSetting::UseNewRes) return;
    // New loaders come first, so a request made since the last Update can start loading in this
    // one.
    StartNewLoaders();
    ProcessQueue();
}

void ResourcesModule::StartNewLoaders()
{
    // The list is swapped out because Answer calls handlers that may queue more requests; those
    // wait for the next Update.
    for (const auto& loader : std::exchange(m_NewLoaders, {})) {
        // An asset loader that is still loading fits neither case: its new handler is answered
        // when the running load ends.
        if (loader->NeedsLoad()) {
            loader->m_State = LoadState::State_Loading;
            m_WaitingLoaders.push_back(loader);
        } else if (loader->isComplete()) {
            loader->Answer();
        }
    }
}

void ResourcesModule::ProcessQueue()
{
    // With a limit of 5, 3 active and 4 waiting loaders, 2 places are free and 2 loaders start.
    // The inner minimum keeps the unsigned difference from wrapping below zero.
    const std::size_t free = MaxLoadingCount - std::min<std::size_t>(m_ActiveLoaders.size(), MaxLoadingCount);
    const std::size_t count = std::min(free, m_WaitingLoaders.size());
    // Taken out of the queue before any load starts, since a load that ends at once calls
    // handlers, and these may change m_WaitingLoaders.
    const Loaders next(m_WaitingLoaders.begin(), m_WaitingLoaders.begin() + count);
    m_WaitingLoaders.erase(m_WaitingLoaders.begin(), m_WaitingLoaders.begin() + count);
    for (const auto& loader : next) {
        // Entered before Load, which removes it again when it ends; the other way round, a load
        // that ends at once would hold its place for good.
        m_ActiveLoaders.push_back(loader);
        Load(loader);
    }
}

// Holds the loader by value, so it outlives the wait even if the cache drops it meanwhile.
engine::Task<> ResourcesModule::Load(std::shared_ptr<ResLoader> loader)
{
    const bool loaded = co_await loader->LoadFromPackage(*this);
    std::erase(m_ActiveLoaders, loader);
    if (loader->m_State != LoadState::State_Loading) co_return;  // answered when everything was unloaded
    loader->m_State = loaded ? LoadState::State_Complete : LoadState::State_Error;
    if (!loaded) engine::Log::Warning("Cant load AB : {}", loader->m_BundleName);
    // Registered before the answer, so a handler can already find or unload the bundle. Scene
    // loaders have no record and are never entered.
    if (loaded && loader->Info()) _loadedAssetBundle[loader->m_BundleName] = loader->Info();
    loader->Answer();
}

// --- what is loaded --------------------------------------------------------------------------------------------

std::shared_ptr<ResourcesInfo> ResourcesModule::GetBundleInfo(const std::string& bundleName) const
{
    const auto found = _loadedAssetBundle.find(bundleName);
    return found == _loadedAssetBundle.end() ? nullptr : found->second;
}

void ResourcesModule::UnloadUnusedBundle(const std::shared_ptr<ResourcesInfo>& info)
{
    if (!info) return;
    CLog::AssetBundlesLog("准备卸载资源：[" + info->bundleName + "]");
    // Compares the records, not just the names: one kept from before an unload and a new load
    // isn't the registered one, and must not release the newer load.
    if (GetBundleInfo(info->bundleName) != info)
        return CLog::Warning("卸载资源失败,资源已经被释放了[" + info->bundleName + "]");
    const auto keep = info;  // the argument may be the registered pointer itself
    _loadedAssetBundle.erase(keep->bundleName);
    // Erased first, so that GetBundleInfo no longer finds the record while Release resets the
    // loader and unloads the bundle.
    keep->Release();
}

void ResourcesModule::UnloadUnusedBundle(const std::string& path)
{
    const auto info = GetBundleInfo(BundleName(path));
    if (!info) CLog::Warning("卸载资源失败，未找到资源：[" + BundleName(path) + "]");
    // A missing record makes this call return at once, so the warning is all that happens.
    UnloadUnusedBundle(info);
}

void ResourcesModule::UnloadAtlasForce(const std::string& atlas)
{
    const std::string bundle = BundleName(AtlasPath(atlas));
    const auto info = GetBundleInfo(bundle);
    if (!info) CLog::Warning("图集资源未通过ResourcesModule加载，跳过此步骤");
    UnloadUnusedBundle(info);
    // Asked for even without a record here, since atlases are also loaded through
    // AssetbundleModule.
    AssetBundleManager::ForceUnloadBundle(bundle);
}

void ResourcesModule::UnloadAllAssetBundle(std::vector<std::string> keep)
{
    CLog::AssetBundlesLog("ResourcesModule:开始卸载所有资源");
    keep.push_back(kConfiguration);
    std::set<std::string> kept;
    for (const std::string& path : keep) {
        const std::string bundle = BundleName(path);
        const bool isNew = kept.insert(bundle).second;
        CLog::AssetBundlesLog((isNew ? "ResourcesModule:保留资源[" : "ResourcesModule:资源重复[") + bundle + "]");
    }
    CLog::AssetBundlesLog(
        fmt::format("ResourcesModule：开始卸载资源异常，_loaderCache个数[{}]和_loadedAssetBundle个数[{}]",
                    _loaderCache.size(), _loadedAssetBundle.size()));

    // Collected before the cache is cut down and answered only at the end, so a handler that asks
    // for a dropped bundle again gets a new loader.
    Loaders dropped;
    for (const auto& [bundle, loader] : _loaderCache)
        if (!kept.contains(bundle)) dropped.push_back(loader);
    const auto isDropped = [&](const auto& loader) { return !kept.contains(loader->m_BundleName); };
    std::erase_if(m_NewLoaders, isDropped);
    std::erase_if(m_WaitingLoaders, isDropped);
    std::erase_if(_loaderCache, [&](const auto& each) { return !kept.contains(each.first); });
    std::erase_if(_loadedAssetBundle, [&](const auto& each) { return !kept.contains(each.first); });
    AssetBundleManager::Instance().UnloadAllExcept({kept.begin(), kept.end()});

    for (const auto& loader : dropped) {
        const bool isActive =
            std::find(m_ActiveLoaders.begin(), m_ActiveLoaders.end(), loader) != m_ActiveLoaders.end();
        // The scene loader stays in State_Loading, so Load answers it when the scene is done.
        if (isActive && std::dynamic_pointer_cast<SceneLoader>(loader)) continue;  // the scene may still appear
        // With State_Error set, Load returns early when a running load ends and doesn't answer
        // again. A complete loader keeps its state and answers any late request with its record.
        if (!loader->isComplete()) loader->m_State = LoadState::State_Error;
        loader->Answer();
    }
}

// --- what is on the device -------------------------------------------------------------------------------------

bool ResourcesModule::CheckLocalAssetHave(const std::string& bundleName) const
{
    // Without bundleServices no bundle counts as present.
    return bundleServices && bundleServices->CheckHaveLocalAsset(bundleName);
}

// Gives the number of the running or new download, or -1 if the bundle is already here or no
// download could be started.
int ResourcesModule::DownloadAsset(const std::string& bundleName, int priority)
{
    if (CheckLocalAssetHave(bundleName)) {
        CLog::AssetBundlesLog("不进行资源下载-因为资源已经存在与本地=" + bundleName);
        return -1;
    }
    const BundleAssetInfo info =
        bundleServices ? bundleServices->GetAssetBundleInfo(bundleName) : BundleAssetInfo(bundleName, "");
    // A second request for the same address joins the running download and only changes its
    // priority.
    if (const int running = Downloads().HaveDownTask(info.RemoteURL); running != -1) {
        ChangeDownloadPriority(running, priority);
        CLog::AssetBundlesLog("资源已经在等待下载中" + bundleName);
        return running;
    }
    const std::string file = info.LocalPath + ".new";
    // The handler copies file and info, because it runs after this call's own variables may be
    // gone. A failed download leaves the file at LocalPath as it is.
    const int download =
        info.RemoteURL.empty() ? -1 : Downloads().AddDownload(file, info.RemoteURL, 0, [=](bool success) {
            if (success) TakeDownloaded(file, info);
        });
    if (download == -1) CLog::Warning("can't download " + bundleName);
    return download;
}

void ResourcesModule::ChangeDownloadPriority(int download, int priority)
{
    Downloads().ChangeDownTaskPriority(download, priority);
}

}  // namespace resources
