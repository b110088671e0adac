#pragma once

#include <memory>
#include <string>

#include "engine/assets/Bundle.h"
#include "engine/assets/Scenes.h"

namespace resources {

/// An open bundle and how many need it.
struct LoadedAssetBundle : engine::Tracked {
    std::string m_assetBundleName;
    engine::Ref<engine::Bundle> m_AssetBundle;
    int m_ReferencedCount = 0;
    float m_retrieveStartTime = 0;  ///< seconds until it is unloaded; they run while nobody needs it
    float m_SpawnTime = 0;          ///< seconds since the start
};

/// Something that needs a bundle. It always ends: with a result, or with an error that whoever asked has to report.
///
///     const auto operation = AssetBundleManager::LoadAssetBundleAsync(name);
///     co_await engine::Done(operation);
class AssetBundleLoadOperation {
public:
    virtual ~AssetBundleLoadOperation() = default;

    bool IsDone() const { return !m_DownloadingError.empty() || (m_HasBundle && (!m_Request || m_Request->Done())); }
    bool Done() const { return IsDone(); }
    /// 0…1, of what follows once the bundle is there.
    float Progress() const { return m_Request ? m_Request->Progress() : m_HasBundle ? 1.0f : 0.0f; }
    /// What went wrong, with the name of the bundle at fault; empty after a success.
    virtual std::string Error() const { return m_DownloadingError; }

protected:
    /// The bundle and all that it depends on is loaded.
    virtual void OnBundle(LoadedAssetBundle& bundle) = 0;

    std::shared_ptr<engine::Load> m_Request;  ///< the engine's own load from the bundle
    std::string m_DownloadingError;

private:
    friend class AssetBundleManager;
    bool m_HasBundle = false;
};

class AssetBundleLoadBundleOperation : public AssetBundleLoadOperation {
public:
    LoadedAssetBundle* GetAssetBundle() const { return m_Bundle.Get(); }

private:
    void OnBundle(LoadedAssetBundle& bundle) override { m_Bundle = bundle; }
    engine::Ref<LoadedAssetBundle> m_Bundle;
};

class AssetBundleLoadAssetOperation : public AssetBundleLoadOperation {
public:
    AssetBundleLoadAssetOperation(std::string asset, const engine::Type& type)
        : m_AssetName(std::move(asset)), m_Type(type)
    {
    }
    template <class T>
    std::shared_ptr<T> GetAsset() const
    {
        const auto load = std::static_pointer_cast<engine::AssetLoad>(m_Request);
        return load && load->Done() ? load->Get<T>() : nullptr;
    }

private:
    void OnBundle(LoadedAssetBundle& bundle) override;
    std::string m_AssetName;
    const engine::Type& m_Type;
};

class AssetBundleLoadLevelOperation : public AssetBundleLoadOperation {
public:
    AssetBundleLoadLevelOperation(std::string level, bool isAdditive)
        : m_LevelName(std::move(level)), m_IsAdditive(isAdditive)
    {
    }
    std::string Error() const override;

private:
    void OnBundle(LoadedAssetBundle& bundle) override;
    std::string m_LevelName;
    bool m_IsAdditive;
};

/// Ends once the manager knows which bundles there are.
class AssetBundleLoadManifestOperation : public AssetBundleLoadOperation {
    void OnBundle(LoadedAssetBundle& bundle) override;
};

}  // namespace resources
