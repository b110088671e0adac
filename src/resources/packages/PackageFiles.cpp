#include "resources/packages/PackageFiles.h"

#include <algorithm>
#include <set>

#include "core/log/CLog.h"
#include "engine/base/Files.h"
#include "engine/base/Locator.h"

namespace resources {

using core::CLog;
using engine::Files;

PackageFiles::PackageFiles(std::string builtIn, std::string downloaded)
    : builtIn(engine::Locate(builtIn).value_or(builtIn)), downloaded(std::move(downloaded)), query({}, {})
{
}

// --- versions --------------------------------------------------------------------------------------------------

PackageFiles::Manifest PackageFiles::ReadManifest(const std::string& folder, const PackageVersion& version)
{
    const std::string file = folder + version.ManifestFile();
    const auto text = Files::Read(file);
    if (!text) return nullptr;
    auto manifest = version.ReadManifest(*text);
    if (!manifest) CLog::Warning(file + " is damaged");
    return manifest;
}

PackageFiles::Manifest PackageFiles::ReadDownloaded(const PackageVersion& version) const
{
    return ReadManifest(downloaded, version);
}

PackageFiles::Manifest PackageFiles::FindNewest()
{
    const auto read = [](const std::string& folder) {
        const auto text = Files::Read(folder + PackageVersion::kFile);
        return text ? ReadManifest(folder, PackageVersion::Read(*text)) : nullptr;
    };
    const Manifest first = read(builtIn), renewed = downloaded.empty() ? nullptr : read(downloaded);
    query = GameQueryServices(builtIn, first);
    if (!renewed || (first && first->version >= renewed->version)) return first;
    const auto missing = Missing(*renewed);
    if (missing.empty()) return renewed;
    CLog::Warning(
        fmt::format("version {} isn't whole: {} is missing or damaged", renewed->version, missing.front().name));
    return first;
}

bool PackageFiles::StoreManifest(const PackageVersion& version, std::string_view text) const
{
    return Files::CreateFolders(downloaded) && Files::Replace(downloaded + version.ManifestFile(), text);
}

bool PackageFiles::Switch(const PackageVersion& version) const
{
    return Files::Replace(downloaded + PackageVersion::kFile, version.Write());
}

// --- bundles ---------------------------------------------------------------------------------------------------

std::string PackageFiles::PathOf(const PackageBundle& bundle) const
{
    if (query.Query(bundle)) return builtIn + bundle.name;
    const std::string path = Downloaded(bundle);
    return !downloaded.empty() && Files::Exists(path) && Files::Size(path) == bundle.size ? path : "";
}

std::vector<PackageBundle> PackageFiles::Missing(const PackageManifest& manifest) const
{
    const auto isWhole = [this](const PackageBundle& bundle) {
        return query.Query(bundle) || bundle.Fits(Files::Read(PathOf(bundle)).value_or(""));
    };
    std::vector<PackageBundle> missing;
    for (const PackageBundle& bundle : manifest.bundles)
        if (!isWhole(bundle)) missing.push_back(bundle);
    return missing;
}

bool PackageFiles::Store(const PackageBundle& bundle, std::string_view bytes) const
{
    return Files::CreateFolders(downloaded) && Files::Replace(Downloaded(bundle), bytes);
}

void PackageFiles::Drop(const PackageBundle& bundle) const
{
    if (!query.Query(bundle)) Files::Delete(Downloaded(bundle));
}

void PackageFiles::Tidy(const PackageManifest& active) const
{
    if (downloaded.empty()) return;
    std::set<std::string> kept{downloaded + PackageVersion::kFile};
    const auto keep = [&](const PackageManifest& manifest) {
        for (const PackageBundle& bundle : manifest.bundles)
            if (!query.Query(bundle)) kept.insert(Downloaded(bundle));
    };
    keep(active);
    for (const std::string& file : Files::List(downloaded, ".manifest")) {
        const auto manifest = PackageManifest::Read(Files::Read(file).value_or(""));
        if (!manifest || manifest->version < active.version) continue;
        kept.insert(file);
        keep(*manifest);
    }
    for (const std::string& file : Files::List(downloaded))
        if (!kept.contains(file)) Files::Delete(file);
}

}  // namespace resources
