#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/Ports.h"
#include "resources/bundles/IBundleServices.h"
#include "resources/bundles/PatchManifest.h"

namespace resources {

/// Answers from a bundle list, for files that all lie in one folder.
class ListedBundleServices : public IBundleServices {
public:
    bool CheckContentIntegrity(const std::string& name) override { return true; }
    BundleAssetInfo GetAssetBundleInfo(const std::string& name) override;
    RawAssetInfo GetRawAssetInfo(const std::string& name) override;

protected:
    ListedBundleServices(bool bundlesInApp, bool rawInApp) : bundlesInApp(bundlesInApp), rawInApp(rawInApp) {}
    virtual std::string Folder() const = 0;  ///< with a slash at its end

    std::optional<PatchManifest> manifest;

private:
    const PatchElement* Find(const std::string& name) const;
    const bool bundlesInApp, rawInApp;
};

/// Files that came with the program.
class StreamingBundleServices final : public ListedBundleServices {
public:
    StreamingBundleServices() : ListedBundleServices(true, true) {}
    /// Throws if the list can't be read.
    void ReadStreamingPatchManifest(std::string_view list) { manifest.emplace(list); }
    bool CheckHaveLocalAsset(const std::string& name) override;

private:
    std::string Folder() const override;
};

/// Files of a pack that the store has delivered.
class AssetPackBundleServices final : public ListedBundleServices {
public:
    /// Throws if the list can't be read.
    AssetPackBundleServices(std::string_view list, const std::string& packFolder, core::GPAssetPackType kind)
        : ListedBundleServices(kind == core::GPAssetPackType::InstallTime, false), folder(packFolder + "/")
    {
        manifest.emplace(list);
    }
    bool CheckHaveLocalAsset(const std::string& name) override { return true; }

private:
    std::string Folder() const override { return folder; }
    const std::string folder;
};

}  // namespace resources
