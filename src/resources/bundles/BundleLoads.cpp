/*
 * Gives loads out of bundles as handles that join an asset with the means to release it. Asset
 * loads run through ResLoadHelper; Take turns the finished ResourcesInfo into a result, and its
 * release function leads to LetGo, which counts down the users. Scene loads and FindLoaded look
 * the asset up in AssetBundleManager and count no user.
 */
#include "resources/bundles/BundleLoads.h"

#include "core/frame/GameFrameEntry.h"
#include "core/settings/AppSetting.h"
#include "core/settings/KeywordEncryption.h"
#include "resources/BundleNames.h"
#include "resources/bundles/AssetBundleManager.h"
#include "resources/bundles/ResLoadHelper.h"

namespace resources {
namespace {

/// Loads of the same bundle share its record: the last one that is released gives it back.
void LetGo(const std::shared_ptr<ResourcesInfo>& info)
{
    auto* module = core::GameFrameEntry::HaveModule<ResourcesModule>();
    // The count drops even if the module is gone. With two users the first release leaves 1 and
    // unloads nothing; the second reaches 0. The record is compared because the module may by then
    // keep another one under the same name.
    if (--info->users == 0 && module && module->GetBundleInfo(info->bundleName) == info)
        module->UnloadUnusedBundle(info);
}

// Without a main object the share is given up at once, since the empty result has no release
// function to do it later.
LoadHandle::Result Take(const std::shared_ptr<ResourcesInfo>& info)
{
    if (const auto asset = info->mainObject()) return {asset, info->MyAssetBundle(), [info] { LetGo(info); }};
    LetGo(info);  // the next load tries again
    return {};
}

// The handle exists before `begin` runs, so the completion may come within that call. If `begin`
// returns false, the handle ends with an empty result.
template <class Begin>
UILoads::Handle Load(UILoads::Loaded loaded, Begin begin)
{
    const auto load = std::make_shared<LoadHandle>(std::move(loaded));
    if (!begin([load](const auto& info) { LoadHandle::End(load, Take(info)); })) LoadHandle::End(load, {});
    return load;
}

// Never starts a load: a bundle that isn't loaded gives null.
std::shared_ptr<engine::Asset> Find(const std::string& bundleName, const std::string& asset)
{
    LoadedAssetBundle* loaded = AssetBundleManager::GetLoadedAssetBundle(bundleName);
    if (!loaded || !loaded->m_AssetBundle) return nullptr;
    loaded->m_retrieveStartTime = AssetBundleManager::AssetUnloadinterval;  // it is still wanted now and then
    return loaded->m_AssetBundle->LoadAsset<engine::Asset>(asset);
}

}  // namespace

UILoads::Handle BundleLoads::LoadAsset(const std::string& path, Loaded loaded)
{
    return Load(std::move(loaded), [&](auto complete) { return ResLoadHelper::LoadAsset(path, complete); });
}

UILoads::Handle BundleLoads::LoadAssetNow(const std::string& path, Loaded loaded)
{
    return Load(std::move(loaded), [&](auto complete) { return ResLoadHelper::LoadAssetNow(path, complete); });
}

UILoads::Handle BundleLoads::LoadScene(const std::string& name, Loaded loaded)
{
    const auto load = std::make_shared<LoadHandle>(std::move(loaded));
    // The name is copied, as the load may end after this call. The result has no release function,
    // so letting go of a scene changes no count.
    const auto end = [load, name](const auto&) {
        LoadHandle::End(load, {Find(SceneBundleName(name), LastPart(name)), {}, {}});
    };
    if (!ResLoadHelper::LoadScene(name, end)) LoadHandle::End(load, {});
    return load;
}

std::shared_ptr<engine::Asset> BundleLoads::FindLoaded(const std::string& path) { return Find(BundleName(path), path); }

std::string BundleLoads::GetPlainFile(const std::string& path)
{
    const auto* module = core::GameFrameEntry::HaveModule<ResourcesModule>();
    if (!module || !module->bundleServices) return {};
    const RawAssetInfo file = module->bundleServices->GetRawAssetInfo(path);
    // Outside the program the stored path is the answer. Inside it a relative one is built:
    // platform P, folder F and "Sound/a.wav" give "P/F/Sound/a.wav".
    if (!file.IsInAPP) return file.LocalPath;
    const std::string folder = core::KeywordEncryption::GetValue(core::AppSetting::MineGameName());
    return core::AppSetting::PlatformName() + "/" + folder + "/" + path;
}

core::DebugReport BundleLoads::GetDebugReport() { return AssetBundleManager::GetDebugReport(); }

}  // namespace resources
