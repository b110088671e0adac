/*
 * Writes the asset package through the `FileTree`. Bundles and sounds are added first, each
 * returning the entry that describes it; then `Finish` takes the entries of the whole version,
 * including those kept from earlier runs, and writes the manifest and the version file. Only after
 * that does it delete what is no longer named.
 */
#include "packer/PackageTree.h"

#include <algorithm>
#include <set>

#include "core/files/MD5Utils.h"
#include "core/settings/AppSetting.h"
#include "engine/assets/Bundle.h"
#include "engine/base/Files.h"

namespace packer {
namespace {

using engine::Files;
using resources::PackageBundle;
using resources::PackageManifest;
using resources::PackageVersion;

/// "data_config_9f….zentra3d" for "data/config.zentra3d".
std::string NameOf(std::string_view path, std::string_view ending, std::string_view bytes)
{
    // Only the length of the ending counts here, so the path must really end with it. The slashes
    // go because all files lie in one folder.
    std::string name =
        fmt::format("{}_{}{}", path.substr(0, path.size() - ending.size()), core::MD5Utils::MD5ByteFile(bytes), ending);
    std::replace(name.begin(), name.end(), '/', '_');
    return name;
}

}  // namespace

// Without `settings.package` there is no encryption and there are no tags, so nothing but the
// constructor may be used then.
PackageTree::PackageTree(FileTree& tree, const PackSettings& settings)
    : tree(tree),
      settings(settings),
      folder(fmt::format("{}/{}/DefaultPackage/", core::AppSetting::PlatformName(), kFolder)),
      encryption(settings.package ? resources::IEncryptionServices::Make(settings.package->encryption) : nullptr)
{
}

void PackageTree::Add(PackageBundle& bundle, const std::string& bytes)
{
    // Size and digest are those of the bytes as stored, while the name holds the digest of the
    // plain ones.
    bundle.size = static_cast<std::int64_t>(bytes.size());
    bundle.digest = core::MD5Utils::MD5ByteFile(bytes);
    tree.Write(folder + bundle.name, bytes);
}

PackageBundle PackageTree::AddBundle(std::string_view path, std::string_view bytes, std::vector<std::string> assets)
{
    PackageBundle bundle{.name = NameOf(path, engine::Bundle::kEnding, bytes), .assets = std::move(assets)};
    auto [method, stored] = encryption->Encrypt(bundle.name, bytes);
    bundle.method = method;
    Add(bundle, stored);
    return bundle;
}

PackageBundle PackageTree::AddSound(std::string path, const std::string& bytes)
{
    // "audio/once/coin.wav" becomes "audio/onceraw/coin.wav", which keeps the plain sound apart
    // from the one in the bundle. The path needs a slash and an ending.
    path.insert(path.rfind('/'), "raw");
    PackageBundle sound{.name = NameOf(path, path.substr(path.rfind('.')), bytes), .assets = {path}};
    Add(sound, bytes);
    return sound;
}

bool PackageTree::Has(const PackageBundle& bundle) const
{
    const std::string path = tree.Root() + folder + bundle.name;
    return Files::Exists(path) && Files::Size(path) == bundle.size;
}

std::vector<std::string> PackageTree::TagsOf(const PackageBundle& bundle) const
{
    std::vector<std::string> tags;
    // The first asset decides for the whole bundle, so a bundle must have one.
    for (const auto& [tag, paths] : settings.package->tags)
        if (std::any_of(paths.begin(), paths.end(),
                        [&](auto& path) { return bundle.assets.front().starts_with(path); }))
            tags.push_back(tag);
    return tags;
}

void PackageTree::Finish(std::vector<PackageBundle> bundles)
{
    for (PackageBundle& bundle : bundles) bundle.tags = TagsOf(bundle);
    // Has to come before the version file is replaced, for that file leads to the last manifest.
    std::set<std::string> kept = FilesOfLast();
    for (const PackageBundle& bundle : bundles) kept.insert(bundle.name);
    PackageManifest manifest;
    manifest.version = settings.version;
    manifest.bundles = std::move(bundles);
    const std::string text = manifest.Write();
    const PackageVersion version{fmt::to_string(settings.version), core::MD5Utils::MD5ByteFile(text)};
    // The manifest goes before the version file, so whoever reads the new version finds its
    // manifest.
    tree.Write(folder + version.ManifestFile(), text);
    tree.Write(folder + PackageVersion::kFile, version.Write());

    kept.insert({PackageVersion::kFile, version.ManifestFile()});
    for (const std::string& file : Files::List(tree.Root() + folder.substr(0, folder.size() - 1)))
        if (!kept.contains(file.substr(file.rfind('/') + 1))) Files::Delete(file);
}

/// A game that runs meanwhile may still read them.
std::set<std::string> PackageTree::FilesOfLast() const
{
    const auto read = [&](const std::string& file) { return Files::Read(tree.Root() + folder + file).value_or(""); };
    const PackageVersion last = PackageVersion::Read(read(PackageVersion::kFile));
    const auto manifest = last.Value() ? last.ReadManifest(read(last.ManifestFile())) : nullptr;
    std::set<std::string> files;
    // Without a readable manifest nothing of the last version is kept.
    if (manifest)
        for (const PackageBundle& bundle : manifest->bundles) files.insert(bundle.name);
    return files;
}

}  // namespace packer
