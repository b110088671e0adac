#pragma once

#include <memory>
#include <string>
#include <vector>

#include "resources/bundles/ResourcesInfo.h"
#include "resources/bundles/SceneLoading.h"

namespace resources {

/// Receives what was loaded: an empty record if the load has failed, and none for scenes.
using LoadAssetCompleteHandler = engine::Callback<void(const std::shared_ptr<ResourcesInfo>& info)>;

enum class LoadState { State_None, State_Loading, State_Error, State_Complete };

/// All requests for one bundle: they share one load, and all are answered when it ends. After an error the next
/// request tries again.
class ResLoader : public engine::Tracked {
public:
    explicit ResLoader(std::string bundle) : m_BundleName(std::move(bundle)) {}
    bool isComplete() const { return m_State == LoadState::State_Error || m_State == LoadState::State_Complete; }

protected:
    friend class ResourcesModule;
    /// Whether another request needs another load.
    virtual bool NeedsLoad() const = 0;
    /// False if it failed. Runs for its owner.
    virtual engine::Task<bool> LoadFromPackage(engine::TaskOwner& owner) = 0;
    virtual std::shared_ptr<ResourcesInfo> Info() const { return nullptr; }
    void Answer();

    const std::string m_BundleName;
    LoadState m_State = LoadState::State_None;
    std::vector<LoadAssetCompleteHandler> m_OnComplete;
};

class AssetResLoader : public ResLoader {
public:
    using ResLoader::ResLoader;

private:
    friend class ResourcesModule;
    bool NeedsLoad() const override { return m_State == LoadState::State_None || m_State == LoadState::State_Error; }
    engine::Task<bool> LoadFromPackage(engine::TaskOwner& owner) override;
    std::shared_ptr<ResourcesInfo> Info() const override;
    void OnInfoUnloaded(ResourcesInfo& info);

    ResourcesInfo::Arguments m_Args;
    std::shared_ptr<ResourcesInfo> m_Info;
};

/// Loads its scene anew for each request.
class SceneLoader : public ResLoader {
public:
    using ResLoader::ResLoader;

private:
    friend class ResourcesModule;
    bool NeedsLoad() const override { return true; }
    engine::Task<bool> LoadFromPackage(engine::TaskOwner& owner) override;

    std::string m_ScenePath;
    bool m_Additive = false;
    engine::CallbackList<void(float)> m_OnProgress;
};

}  // namespace resources
