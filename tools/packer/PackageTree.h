#pragma once

#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "packer/FileTree.h"
#include "resources/packages/BundleEncryption.h"

namespace packer {

/// The bundles once more as an asset package, which can be renewed over the net:
///
///     Android/ResPackage/DefaultPackage/version.txt   leads to the manifest
///     …/VERSION.manifest                              what belongs to that version
///     …/data_config_9f….zentra3d                      bundles, named after their paths and their plain bytes
///     …/audio_onceraw_coin_31….wav                    short sounds as plain files
///
/// Copied to a content network as it is, it brings its version to the players. No version writes over a bundle of
/// another one; what neither this one nor the last one has is deleted here.
class PackageTree {
public:
    PackageTree(FileTree& tree, const PackSettings& settings);

    /// A bundle by its path, "data/config.zentra3d".
    resources::PackageBundle AddBundle(std::string_view path, std::string_view bytes, std::vector<std::string> assets);
    /// "audio/once/coin.wav" as it is.
    resources::PackageBundle AddSound(std::string path, const std::string& bytes);
    bool Has(const resources::PackageBundle& bundle) const;
    void Finish(std::vector<resources::PackageBundle> bundles);

    static constexpr const char* kFolder = "ResPackage";

private:
    void Add(resources::PackageBundle& bundle, const std::string& bytes);
    std::vector<std::string> TagsOf(const resources::PackageBundle& bundle) const;
    std::set<std::string> FilesOfLast() const;

    FileTree& tree;
    const PackSettings& settings;
    const std::string folder;
    const std::unique_ptr<resources::IEncryptionServices> encryption;
};

}  // namespace packer
