/*
 * Gives each kind of operation its work for the moment when AssetBundleManager has the bundle with
 * its dependencies. An asset or a scene starts an engine load, and m_Request then decides when the
 * operation is done; the manifest is read on the spot.
 */
#include "resources/bundles/AssetBundleLoadOperation.h"

#include <fmt/format.h>

#include "engine/assets/Manifest.h"
#include "resources/bundles/AssetBundleManager.h"

namespace resources {

void AssetBundleLoadAssetOperation::OnBundle(LoadedAssetBundle& bundle)
{
    m_Request = bundle.m_AssetBundle->LoadAssetAsync(m_AssetName, m_Type);
}

void AssetBundleLoadLevelOperation::OnBundle(LoadedAssetBundle& bundle)
{
    if (bundle.m_AssetBundle->LoadAsset<engine::SceneTemplate>(m_LevelName))
        m_Request = engine::Scenes::Get().LoadAsync(
            *bundle.m_AssetBundle, m_LevelName, m_IsAdditive ? engine::SceneMode::Beside : engine::SceneMode::Replace);
    else
        m_DownloadingError = fmt::format("{} has no scene {}", bundle.m_assetBundleName, m_LevelName);
}

std::string AssetBundleLoadLevelOperation::Error() const
{
    // The cast holds because OnBundle puts nothing but a scene load into m_Request; before that,
    // and without such a scene, it is null.
    const auto scene = std::static_pointer_cast<engine::SceneLoad>(m_Request);
    return scene && scene->Failed() ? m_LevelName + " was unloaded before it appeared" : m_DownloadingError;
}

void AssetBundleLoadManifestOperation::OnBundle(LoadedAssetBundle& bundle)
{
    // Read within this call: m_Request stays null, so m_HasBundle is enough to end the operation.
    const auto manifest = bundle.m_AssetBundle->LoadAsset<engine::Manifest>(engine::Manifest::kName);
    if (manifest)
        AssetBundleManager::AssetBundleManifestObject = manifest;
    else
        m_DownloadingError = bundle.m_assetBundleName + " has no manifest";
}

}  // namespace resources
