#pragma once

#include <functional>
#include <string>
#include <vector>

#include "resources/packages/PackageDownloader.h"
#include "resources/packages/PackageResourcesModule.h"

namespace resources {

/// When the patcher calls back: as soon as the download has begun, and what it brings is for the next start; or once
/// the new version is whole.
enum class PatchProcess { V1, V2 };

/// Brings the package up to the newest version on the content network while the game starts. What is open stays as it
/// is until the game starts again (`ResourcePackage::IsOutdated`). Whatever fails costs a line in the log, and the game
/// goes on with what it has.
class PatchManager {
public:
    explicit PatchManager(PatchProcess process) : process(process) {}
    /// Calls back once, also after a failure.
    void StartPatch(std::function<void()> completed);
    DownloadCallbacks callbacks;

private:
    static engine::Task<> Patch(engine::TaskOwner& owner, PatchManager self, std::function<void()> completed);
    engine::Task<> Renew(engine::TaskOwner& owner, std::function<void()> begun) const;

    PatchProcess process;
};

/// Downloads what carries certain tags, for the version that is open.
class TagPatchManager {
public:
    /// Calls back only if there is nothing to download; else `OnDownloadOverCallback` tells the end.
    void StartPatch(std::vector<std::string> tags, std::function<void()> nothingToDo);

    DownloadCallbacks callbacks;
    engine::Callback<void(bool success)> OnDownloadOverCallback;
    engine::Callback<void(const std::string& text)> ErrorAction;  ///< there can't be a download

private:
    static engine::Task<> Patch(engine::TaskOwner& owner, TagPatchManager self, std::vector<std::string> tags,
                                std::function<void()> nothingToDo);
};

}  // namespace resources
