#include "resources/packages/PackageServices.h"

#include "core/files/EncryptFileHelper.h"
#include "engine/base/Files.h"
#include "resources/packages/BundleStream.h"

namespace resources {

std::string PackageDecryptionServices::LoadFromMemory(const FileInfo& info) const
{
    return core::EncryptFileHelper::DecryptFileBytes(info.path);
}

std::unique_ptr<std::istream> PackageDecryptionServices::LoadFromStream(const FileInfo& info) const
{
    return std::make_unique<BundleStream>(info.path);
}

bool GameQueryServices::Query(const PackageBundle& bundle) const
{
    const PackageBundle* listed = manifest ? manifest->Find(bundle.name) : nullptr;
    return listed && listed->digest == bundle.digest && engine::Files::Exists(folder + bundle.name);
}

}  // namespace resources
