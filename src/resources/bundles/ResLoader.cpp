/*
 * Carries out the loads behind the loaders and hands the results to the waiting handlers.
 * AssetResLoader makes a record from its bundle, while SceneLoader only loads a scene and has no
 * record to give. Releasing a record leads back to OnInfoUnloaded, which makes its loader ready to
 * load again.
 */
#include "resources/bundles/ResLoader.h"

#include "engine/base/Log.h"
#include "engine/tasks/Wait.h"
#include "resources/bundles/AssetBundleManager.h"

namespace resources {

/// One that throws costs the others nothing, nor does one that lets go at once: all count before the first is told.
void ResLoader::Answer()
{
    const auto info = Info();
    // Emptied before the calls, so a handler can ask for the same bundle again; that request waits
    // for the next Answer.
    const auto waiting = std::exchange(m_OnComplete, {});
    if (info) info->users += static_cast<int>(waiting.size());
    for (const LoadAssetCompleteHandler& complete : waiting) {
        try {
            complete(info);
        } catch (...) {
            engine::Log::Exception(m_BundleName, std::current_exception());
        }
    }
}

std::shared_ptr<ResourcesInfo> AssetResLoader::Info() const
{
    // The empty record serves when there is none yet, as when everything is unloaded during the
    // load.
    return m_Info ? m_Info : std::make_shared<ResourcesInfo>(m_BundleName, nullptr, m_Args);
}

engine::Task<bool> AssetResLoader::LoadFromPackage(engine::TaskOwner&)
{
    const auto operation = AssetBundleManager::LoadAssetBundleAsync(m_BundleName);
    co_await engine::Done(operation);
    const LoadedAssetBundle* bundle = operation->GetAssetBundle();
    m_Info = std::make_shared<ResourcesInfo>(m_BundleName, bundle ? bundle->m_AssetBundle.Get() : nullptr, m_Args);
    m_Info->onUnloaded = ResourcesInfo::OnUnloadedHandler::To<&AssetResLoader::OnInfoUnloaded>(this);
    // In another state the requests were already answered by UnloadAllAssetBundle, so the failure
    // isn't logged.
    if (!bundle && m_State == LoadState::State_Loading) engine::Log::Error("加载资源发生错误 {}", operation->Error());
    co_return bundle != nullptr;
}

void AssetResLoader::OnInfoUnloaded(ResourcesInfo&)
{
    m_Info.reset();
    // State_None makes NeedsLoad true, so the next request loads the bundle anew.
    m_State = LoadState::State_None;
    AssetBundleManager::UnloadAssetBundle(m_BundleName);
}

engine::Task<bool> SceneLoader::LoadFromPackage(engine::TaskOwner& owner)
{
    // Taking the handlers out ties them to this load; those of later requests go into an empty
    // list.
    const auto tell = [progress = std::exchange(m_OnProgress, {})](float value) { progress(value); };
    return LoadSceneFromBundle(owner, m_ScenePath, m_Additive, tell);
}

}  // namespace resources
