#include "resources/ResLoadGroup.h"

#include "engine/base/Text.h"
#include "engine/tasks/Wait.h"
#include "resources/ResLoadHelper.h"

namespace resources {

void ResLoadGroup::AddResLoad(const std::string& name)
{
    const std::string location = engine::ToLower(name);
    if (!loads.Add(location, {location})) return;
    const auto loaded = [this, location](const auto& info) { OnLoadComplete(location, info); };
    loads[location].loader = ResLoadHelper::LoadAsset(location, LoadAssetCompleteHandler(this, loaded));
}

engine::Task<> ResLoadGroup::WaiteComplete()
{
    Progress();
    co_await engine::Until([group = engine::Ref(this)] { return !group || group->allDone; });
}

void ResLoadGroup::OnLoadComplete(const std::string&, const std::shared_ptr<ResourcesInfo>&)
{
    const float done = Progress();
    if (progress) progress(done);
}

float ResLoadGroup::Progress()
{
    std::size_t complete = 0;
    for (const auto& [location, load] : loads) complete += load.isComplete();
    allDone = complete == loads.size();
    return static_cast<float>(complete) / static_cast<float>(loads.size());
}

}  // namespace resources
