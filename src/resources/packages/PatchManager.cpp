#include "resources/packages/PatchManager.h"

#include "core/frame/GameFrameEntry.h"
#include "core/frame/UpdateManager.h"
#include "core/log/CLog.h"
#include "engine/base/FrameworkException.h"

namespace resources {
namespace {

using core::CLog;
using engine::FrameworkException;

constexpr auto kTag = core::LogTAG::GameTAG1;

PackageResourcesModule& Module() { return core::GameFrameEntry::GetModule<PackageResourcesModule>(); }
bool HasNet() { return Module().Mode() == PlayMode::Host && Module().Package(); }

}  // namespace

// --- the newest version ----------------------------------------------------------------------------------------

void PatchManager::StartPatch(std::function<void()> completed)
{
    Patch(core::UpdateManager::Instance(), *this, std::move(completed));
}

engine::Task<> PatchManager::Patch(engine::TaskOwner& owner, PatchManager self, std::function<void()> completed)
{
    const auto complete = [&] {
        if (const auto callBack = std::exchange(completed, nullptr)) callBack();
    };
    try {
        co_await self.Renew(owner, complete);
    } catch (const FrameworkException& failure) {
        CLog::Warning(failure.what());
    }
    complete();
}

engine::Task<> PatchManager::Renew(engine::TaskOwner& owner, std::function<void()> begun) const
{
    if (!HasNet()) co_return CLog::Log(kTag, " 当前为单机模式跳过热更过程");
    ResourcePackage& package = *Module().Package();
    const HostRemoteServices remote = Module().Remote();
    const FetchLimits limits;
    const PackageVersion version = co_await FetchVersion(owner, remote, limits.timeOut);
    if (package.Manifest().version >= version.Value()) co_return CLog::Log(kTag, "本地版本号超前 跳过热更");

    const auto manifest = co_await FetchManifest(owner, remote, package.Files(), version, limits.timeOut);
    PackageDownloader downloader(package.Files(), remote, package.Files().Missing(*manifest), limits);
    if (downloader.TotalDownloadCount() > 0) {
        if (process == PatchProcess::V1) begun();
        co_await downloader.Download(callbacks);
        if (!downloader.Error().empty()) throw FrameworkException(downloader.Error());
        if (process == PatchProcess::V1) co_return;
    }
    if (!package.Switch(version)) throw FrameworkException("can't switch to version " + version.number);
}

// --- what carries a tag ----------------------------------------------------------------------------------------

void TagPatchManager::StartPatch(std::vector<std::string> tags, std::function<void()> nothingToDo)
{
    Patch(core::UpdateManager::Instance(), *this, std::move(tags), std::move(nothingToDo));
}

engine::Task<> TagPatchManager::Patch(engine::TaskOwner&, TagPatchManager self, std::vector<std::string> tags,
                                      std::function<void()> nothingToDo)
{
    if (!HasNet()) {
        const char* refusal = "当前为单机模式 无法使用下载功能";
        CLog::Error(refusal);
        self.ErrorAction(refusal);
        co_return;
    }
    const PackageFiles& files = Module().Package()->Files();
    std::vector<PackageBundle> wanted = files.Missing(Module().Package()->Manifest());
    std::erase_if(wanted, [&](const PackageBundle& bundle) { return !bundle.HasTag(tags); });
    PackageDownloader downloader(files, Module().Remote(), std::move(wanted), {});
    if (downloader.TotalDownloadCount() == 0) {
        if (nothingToDo) nothingToDo();
        co_return;
    }
    co_await downloader.Download(self.callbacks);
    if (!downloader.Error().empty()) CLog::Warning(downloader.Error());
    self.OnDownloadOverCallback(downloader.Error().empty());
}

}  // namespace resources
