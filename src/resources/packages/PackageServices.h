#pragma once

#include <cstdint>
#include <istream>
#include <memory>
#include <string>

#include "resources/packages/PackageManifest.h"

namespace resources {

// What a package is given to work with.

/// Undoes what an `IEncryptionServices` has done: one way for each `LoadMethod`.
class PackageDecryptionServices {
public:
    struct FileInfo {
        std::string bundleName;
        std::string path;
    };
    std::uint64_t LoadFromFileOffset(const FileInfo& info) const { return info.bundleName.size(); }
    /// Throws if the file can't be read or decrypted.
    std::string LoadFromMemory(const FileInfo& info) const;
    std::unique_ptr<std::istream> LoadFromStream(const FileInfo& info) const;
};

/// Knows which files came with the program.
class GameQueryServices {
public:
    GameQueryServices(std::string folder, std::shared_ptr<const PackageManifest> manifest)
        : folder(std::move(folder)), manifest(std::move(manifest))
    {
    }
    bool Query(const PackageBundle& bundle) const;

private:
    std::string folder;
    std::shared_ptr<const PackageManifest> manifest;
};

/// Where the files of a package lie on the net.
class HostRemoteServices {
public:
    HostRemoteServices(std::string main, std::string fallback) : main(std::move(main)), fallback(std::move(fallback)) {}
    std::string GetRemoteMainURL(const std::string& file) const { return main + "/" + file; }
    std::string GetRemoteFallbackURL(const std::string& file) const { return fallback + "/" + file; }

private:
    std::string main, fallback;
};

}  // namespace resources
