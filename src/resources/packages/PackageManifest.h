#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/base/Type.h"

namespace resources {

/// How a bundle is stored, so that nobody reads it in passing.
enum class LoadMethod {
    Plain,       ///< as it is: no bundle at all, but a file for others
    FileOffset,  ///< behind as many bytes as its name is long
    Memory,      ///< encrypted as a whole
    Stream,      ///< each byte masked
};
std::span<const engine::EnumEntry> EnumNames(LoadMethod);

struct PackageBundle {
    std::string name;  ///< of its file; bundles that differ have different ones
    LoadMethod method = LoadMethod::Plain;
    // Of the file as it is stored.
    std::int64_t size = 0;
    std::string digest;
    std::vector<std::string> tags;
    std::vector<std::string> needs;   ///< all that have to be open with it
    std::vector<std::string> assets;  ///< their paths, with their case; the main one first

    bool HasTag(const std::vector<std::string>& wanted) const;
    bool Fits(std::string_view bytes) const;  ///< whether this is its file
    static void Describe(engine::TypeBuilder<PackageBundle>& type);
};

/// What belongs to one version of a package.
class PackageManifest {
public:
    /// None if it isn't whole or names a file that would leave its folder.
    static std::optional<PackageManifest> Read(std::string_view text);
    std::string Write() const;

    const PackageBundle* Find(const std::string& name) const;
    /// A path, whatever its case. Tables are also found by their bare names.
    struct Place {
        const PackageBundle* bundle = nullptr;  ///< none if there is nothing
        std::string asset;                      ///< as the bundle lists it
    };
    Place Locate(std::string_view location) const;

    std::int64_t version = 0;
    std::vector<PackageBundle> bundles;

    static void Describe(engine::TypeBuilder<PackageManifest>& type);

private:
    bool Index();

    struct Entry {
        std::size_t bundle, asset;
    };
    std::unordered_map<std::string, std::size_t> byName;
    std::unordered_map<std::string, Entry> byLocation;
};

/// The file "version.txt": which version there is, and the digest of its manifest.
struct PackageVersion {
    static constexpr const char* kFile = "version.txt";

    std::string number;  ///< decimal, or it can't be compared
    std::string digest;

    static PackageVersion Read(std::string_view text);
    std::string Write() const { return number + " " + digest; }
    std::optional<std::int64_t> Value() const;
    std::string ManifestFile() const { return number + ".manifest"; }
    /// None if it isn't the manifest of this version, or is damaged.
    std::shared_ptr<const PackageManifest> ReadManifest(std::string_view text) const;
};

}  // namespace resources
