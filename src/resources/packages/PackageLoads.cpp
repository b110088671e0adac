#include "resources/packages/PackageLoads.h"

#include "resources/packages/NewResLoadHelper.h"

namespace resources {

UILoads::Handle PackageLoads::LoadAsset(const std::string& path, Loaded loaded)
{
    return NewResLoadHelper::LoadAsset(path, std::move(loaded));
}

UILoads::Handle PackageLoads::LoadAssetNow(const std::string& path, Loaded loaded)
{
    const Handle load = NewResLoadHelper::LoadAssetSync(path);
    if (!load) return LoadHandle::Fail(std::move(loaded));
    loaded(load);
    return load;
}

UILoads::Handle PackageLoads::LoadScene(const std::string& name, Loaded loaded)
{
    return NewResLoadHelper::LoadScene(name, std::move(loaded));
}

void PackageLoads::UnloadUnused() { NewResLoadHelper::UnloadUnusedAssets(); }

}  // namespace resources
