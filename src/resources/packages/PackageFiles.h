#pragma once

#include <memory>
#include <string>
#include <vector>

#include "resources/packages/PackageServices.h"

namespace resources {

/// The files of a package: those that came with the program, and beside them those that were downloaded. Both places
/// have a "version.txt" that leads to a manifest.
///
/// Downloaded bundles lie under their digests, so versions can stand side by side until the new one is whole. The
/// downloaded "version.txt" is replaced last, and in one step.
class PackageFiles {
public:
    using Manifest = std::shared_ptr<const PackageManifest>;

    /// The second folder may not be there yet. If it is empty, only what came with the program counts.
    PackageFiles(std::string builtIn, std::string downloaded);

    /// The newest version that is there as a whole; none if there is no package.
    Manifest FindNewest();
    /// Where a bundle lies; empty if it isn't on this device.
    std::string PathOf(const PackageBundle& bundle) const;
    /// What of a version isn't on this device, or was damaged since it was downloaded: all of that is read here.
    std::vector<PackageBundle> Missing(const PackageManifest& manifest) const;

    // Each says whether it worked.
    bool Store(const PackageBundle& bundle, std::string_view bytes) const;
    /// One that turned out to be damaged: it is fetched again.
    void Drop(const PackageBundle& bundle) const;
    /// For the next start: what was downloaded of it stays until then.
    bool StoreManifest(const PackageVersion& version, std::string_view text) const;
    Manifest ReadDownloaded(const PackageVersion& version) const;  ///< none if it isn't there, or is damaged
    bool Switch(const PackageVersion& version) const;

    /// Deletes what neither this version needs nor one that is on its way.
    void Tidy(const PackageManifest& active) const;

private:
    static Manifest ReadManifest(const std::string& folder, const PackageVersion& version);
    std::string Downloaded(const PackageBundle& bundle) const { return downloaded + bundle.digest; }

    const std::string builtIn, downloaded;  // with a slash at the end
    GameQueryServices query;
};

}  // namespace resources
