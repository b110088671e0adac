/*
 * Tells where stored files lie: a name is looked up in the patch manifest, and the stored name is
 * joined to the folder that the subclass gives. An unlisted name, or a manifest that isn't set,
 * leads to a warning and an answer with an empty path.
 */
#include "resources/bundles/BundleServices.h"

#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"

namespace resources {

const PatchElement* ListedBundleServices::Find(const std::string& name) const
{
    const PatchElement* element = manifest ? manifest->Find(name) : nullptr;
    if (!element) core::CLog::Warning("Not found element in patch manifest : " + name);
    return element;
}

BundleAssetInfo ListedBundleServices::GetAssetBundleInfo(const std::string& name)
{
    const PatchElement* element = Find(name);
    if (!element) return BundleAssetInfo(name, "");
    // Find gets elements only out of the manifest, so it is certainly set here.
    BundleAssetInfo info(name, Folder() + element->ObfuscatorName, "", element->Version, manifest->IsEncrypAB,
                         element->ObfuscatorName, manifest->RandomSeed(), bundlesInApp);
    info.Size = element->Size;
    info.MD5 = element->MD5;
    return info;
}

RawAssetInfo ListedBundleServices::GetRawAssetInfo(const std::string& name)
{
    const PatchElement* element = Find(name);
    if (!element) return RawAssetInfo(name, "");
    return RawAssetInfo(name, Folder() + element->ObfuscatorName, "", element->Version, rawInApp);
}

bool StreamingBundleServices::CheckHaveLocalAsset(const std::string& name)
{
    // Asks the manifest directly, so a missing name logs no warning.
    return manifest && manifest->ContainsByBundleName(name);
}

std::string StreamingBundleServices::Folder() const { return core::AppSetting::ABStreamingAssetsPath(); }

}  // namespace resources
