#pragma once

#include <cstdint>
#include <string>

namespace resources {

/// Where a bundle lies and how it is stored.
struct BundleAssetInfo {
    BundleAssetInfo(std::string name, std::string localPath)
        : BundleName(std::move(name)), LocalPath(std::move(localPath)), IsInApp(true)
    {
    }
    BundleAssetInfo(std::string name, std::string localPath, std::string remoteUrl, int version, bool isEncrypted,
                    std::string obfuscatorName, std::string randomSeed, bool isInApp);

    std::string BundleName;
    std::string ObfuscatorName;  ///< of the stored file
    std::string LocalPath;       ///< empty: there is no such bundle
    std::string RemoteURL;
    int Version = 0;
    bool IsEncrypAB = false;
    std::string RandomSeed;  ///< the key of encrypted bundles
    bool IsInApp = false;    ///< came with the program
    // Of the stored file, for who downloads it.
    std::uint64_t Size = 0;
    std::string MD5;
};

/// Where a plain file lies, such as a short sound.
struct RawAssetInfo {
    RawAssetInfo(std::string name, std::string localPath);
    RawAssetInfo(std::string name, std::string localPath, std::string remoteUrl, int version, bool isInApp);

    std::string AssetName;
    std::string LocalPath;  ///< empty: there is no such file
    std::string RemoteURL;
    int Version = 0;
    bool IsInAPP = false;
};

/// Knows the stored files of a game: one kind for each place where they can lie.
class IBundleServices {
public:
    virtual ~IBundleServices() = default;
    virtual bool CheckContentIntegrity(const std::string& name) = 0;
    virtual BundleAssetInfo GetAssetBundleInfo(const std::string& name) = 0;
    virtual RawAssetInfo GetRawAssetInfo(const std::string& name) = 0;
    virtual bool CheckHaveLocalAsset(const std::string& name) = 0;
};

}  // namespace resources
