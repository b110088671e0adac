#include "resources/bundles/VersionMondule.h"

#include "core/Ports.h"
#include "core/files/FileManager.h"
#include "core/frame/GameFrameEntry.h"
#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "core/settings/KeywordEncryption.h"
#include "engine/base/FrameworkException.h"
#include "engine/base/Log.h"
#include "engine/base/Paths.h"
#include "engine/tasks/Wait.h"
#include "engine/web/WebRequest.h"
#include "resources/bundles/ResourcesModule.h"

namespace resources {
namespace {

using core::AppSetting;
using core::CLog;
using core::GPAssetPackType;
using engine::FrameworkException;

constexpr const char* kEmptyPackList = "谷歌资源abfile文件为空";
constexpr const char* kBuiltInFailure = "加载ABFileStreaming错误：";

core::PlatformPort& Platform() { return core::Port<core::PlatformPort>::Get(); }

std::string ReplaceAll(std::string text, std::string_view what, std::string_view by)
{
    for (auto at = text.find(what); at != std::string::npos; at = text.find(what, at + by.size()))
        text.replace(at, what.size(), by);
    return text;
}

std::string BuiltInListAddress()
{
    const bool named = AppSetting::IsDYResMode_Web() && !AppSetting::DynamicABFile.empty();
    return AppSetting::StreamingAssetsURL() + (named ? AppSetting::DynamicABFile : AppSetting::ABFiles);
}

/// The text of a fetched list; throws if it can't be decrypted.
std::string ReadBuiltInList(const std::string& bytes)
{
    engine::Log::Info("{}", AppSetting::IsReleaseAB ? "ABFileStreaming正式：" : "ABFileStreaming测试：");
    return AppSetting::IsReleaseAB ? core::FileManager::Instance().DecryptString(bytes) : bytes;
}

}  // namespace

void VersionMondule::Init(Arguments)
{
    if (Initialized) return Ready();
    AppSetting::UseNewRes ? ReadSettings() : FindList();
}

/// Packages know by themselves where their files lie.
engine::Task<> VersionMondule::ReadSettings()
{
    co_await AppSetting::LoadProjectSetting();
    co_await engine::NextFrame();  // the other objects of the scene stand by then
    Ready();
}

engine::Task<> VersionMondule::FindList()
{
    co_await core::KeywordEncryption::LoadKeywords();
    co_await AppSetting::LoadProjectSetting();
    co_await Platform().AwaitLoadGameInfo();
    const std::string game = AppSetting::MineGameName();
    const auto kind = Platform().GetGameAssetType(game);
    try {
        const Services services =
            kind == GPAssetPackType::Disable ? co_await OpenBuiltIn(game) : co_await OpenPack(game, kind);
        core::GameFrameEntry::GetModule<ResourcesModule>().bundleServices = services;
    } catch (const FrameworkException& failure) {
        CLog::Error(failure.what());
        Platform().ShowToast(std::string("警告：") + failure.what());
        core::Port<core::WindowsPort>::Get().ShowMissing(AppSetting::ABFiles);
        co_return;
    }
    CLog::GFDefaultLog("初始化VersionMondule完成");
    Ready();
}

// --- from a pack -----------------------------------------------------------------------------------------------

engine::Task<VersionMondule::Services> VersionMondule::OpenPack(std::string game, GPAssetPackType kind)
{
    CLog::GFDefaultLog("资源进行了谷歌资源分包");
    co_await engine::Seconds(0.5);
    std::string folder = Platform().GetGoogleAssetPath(game);
    if (folder.empty()) throw FrameworkException("谷歌资源未下载完成");
    std::string list;
    if (kind == GPAssetPackType::InstallTime) {
        folder = ReplaceAll(folder, "assets", engine::Paths::Get().streamingAssets);
        list = co_await FetchPackList(folder);
    } else {
        CLog::GFDefaultLog("开始读取abfile文件Ondemand:" + folder + "/" + AppSetting::ABFiles);
        list = core::FileManager::Instance().ReadFilByEncrypt(folder + "/" + AppSetting::ABFiles);
    }
    if (list.empty()) throw FrameworkException(kEmptyPackList);
    co_return std::make_shared<AssetPackBundleServices>(list, folder, kind);
}

engine::Task<std::string> VersionMondule::FetchPackList(std::string folder)
{
    engine::WebRequest request(folder + "/" + AppSetting::ABFiles);
    CLog::GFDefaultLog("开始加载谷歌分包资源abfile文件:" + request.Address());
    request.Send();
    co_await engine::Done(&request);
    if (request.Error().empty()) co_return core::FileManager::Instance().DecryptString(request.Body());
    CLog::Error("加载谷歌资源abfile错误：" + request.Error());
    co_return std::string();
}

// --- built in --------------------------------------------------------------------------------------------------

engine::Task<VersionMondule::Services> VersionMondule::OpenBuiltIn(std::string game)
{
    co_await engine::NextFrame();
    if (const auto known = builtIn.find(game); known != builtIn.end()) co_return known->second;

    engine::WebRequest request(BuiltInListAddress());
    engine::Log::Info("StreamingABFiles{}", request.Address());
    request.Send();
    co_await engine::Done(&request);
    if (!request.Error().empty())
        throw FrameworkException(kBuiltInFailure + request.Address() + ": " + request.Error());
    const auto services = std::make_shared<StreamingBundleServices>();
    try {
        const std::string list = ReadBuiltInList(request.Body());
        if (list.empty()) throw FrameworkException("the list is empty");
        services->ReadStreamingPatchManifest(list);
    } catch (const FrameworkException& failure) {
        throw FrameworkException(kBuiltInFailure + request.Address() + ": " + failure.what());
    }
    if (!builtIn.emplace(game, services).second) CLog::Warning("已经缓存了ABFile文件，又重新加载了一遍");
    co_return services;
}

}  // namespace resources
