/*
 * Fills the records that say where bundles and plain files lie, and logs them as they are made.
 * Both RawAssetInfo constructors log, as the short one delegates to the long one.
 */
#include "resources/bundles/IBundleServices.h"

#include <fmt/format.h>

#include "core/log/CLog.h"

namespace resources {

using core::CLog;

BundleAssetInfo::BundleAssetInfo(std::string name, std::string localPath, std::string remoteUrl, int version,
                                 bool isEncrypted, std::string obfuscatorName, std::string randomSeed, bool isInApp)
    : BundleName(std::move(name)),
      ObfuscatorName(std::move(obfuscatorName)),
      LocalPath(std::move(localPath)),
      RemoteURL(std::move(remoteUrl)),
      Version(version),
      IsEncrypAB(isEncrypted),
      RandomSeed(std::move(randomSeed)),
      IsInApp(isInApp)
{
    // Reads the members, because the string parameters have been moved from. Size and MD5 aren't
    // set yet; whoever makes the record adds them.
    CLog::Log(core::LogTAG::AssetBundlesDetailed,
              fmt::format("CreateBundleAssetInfo:BundleName=[{}] LocalPath=[{}] RemoteURL=[{}] Version=[{}]  "
                          "IsEncrypAB=[{}] obfuscatorName[{}] randomSeed[{}] isInApp[{}]",
                          BundleName, LocalPath, RemoteURL, Version, IsEncrypAB, ObfuscatorName, RandomSeed, IsInApp));
}

// Counts as part of the program with version 0, so a missing file is known by its empty LocalPath
// and not by IsInAPP.
RawAssetInfo::RawAssetInfo(std::string name, std::string localPath)
    : RawAssetInfo(std::move(name), std::move(localPath), "", 0, true)
{
}

RawAssetInfo::RawAssetInfo(std::string name, std::string localPath, std::string remoteUrl, int version, bool isInApp)
    : AssetName(std::move(name)),
      LocalPath(std::move(localPath)),
      RemoteURL(std::move(remoteUrl)),
      Version(version),
      IsInAPP(isInApp)
{
    CLog::AssetBundlesLog(fmt::format("CreateRawAssetInfo:AssetName=[{}] LocalPath=[{}] RemoteURL=[{}] Version=[{}]",
                                      AssetName, LocalPath, RemoteURL, Version));
}

}  // namespace resources
