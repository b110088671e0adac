/*
 * Opens one bundle and follows it until it has loaded or failed. Encrypted bundles whose names
 * begin with "data/" are downloaded and decrypted in memory; the others are opened where they lie.
 * IsDone also moves a finished download on to its load, so the request advances only while it is
 * polled.
 */
#include "resources/bundles/BundleRequest.h"

#include "core/files/EncryptFileHelper.h"
#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"

namespace resources {
namespace {

using core::AppSetting;
using core::CLog;

constexpr std::string_view kConfiguration = "data/";

}  // namespace

BundleRequest::BundleRequest(const BundleAssetInfo& info) : name(info.BundleName), key(info.RandomSeed)
{
    constexpr auto tag = core::LogTAG::AssetBundlesDetailed;
    if (info.IsEncrypAB && info.BundleName.starts_with(kConfiguration)) {
        const std::string address = info.IsInApp ? info.LocalPath : "file:///" + info.LocalPath;
        CLog::Log(tag, "配置表资源加载路径：" + address);
        download.emplace(address).Send();
        return;
    }
    CLog::Log(tag, "资源加载路径：" + info.LocalPath);
    load = AppSetting::IsDYResMode_Web()
               ? engine::Assets::Get().OpenRequest(info.LocalPath)
               : engine::Assets::Get().OpenFile(info.LocalPath, info.IsEncrypAB ? AppSetting::BundleOffset : 0);
    load->Expect(name);
}

bool BundleRequest::IsDone()
{
    if (download && download->Done()) {
        // Decrypt still reads the body and address of the download, so the reset must come after
        // it.
        Decrypt();
        download.reset();
    }
    // With neither load nor download left, the request has ended with an error.
    return load ? load->Done() : !download;
}

void BundleRequest::Decrypt()
{
    if (download->GetResult() != engine::WebRequest::Result::Success) {
        error = download->Address() + ": " + download->Error();
        return;
    }
    try {
        load = engine::Assets::Get().OpenBytes(core::EncryptFileHelper::DecryptBytes(download->Body(), key));
        load->Expect(name);
    } catch (const std::exception& failure) {
        error = download->Address() + ": " + failure.what();
    }
}

}  // namespace resources
