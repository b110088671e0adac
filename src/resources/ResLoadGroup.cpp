/*
 * Starts loads under lower-case keys and counts how many are over; each load's callback recounts,
 * updates allDone and reports the share, 0.25 for one of four.
 */
#include "resources/ResLoadGroup.h"

#include "engine/base/Text.h"
#include "engine/tasks/Wait.h"

namespace resources {

void ResLoadGroup::AddResLoad(const std::string& name)
{
    const std::string location = engine::ToLower(name);
    if (!loads.Add(location, {location})) return;
    const auto load = UILoads::Get().LoadAsset(location, UILoads::Loaded::To<&ResLoadGroup::OnLoadComplete>(this));
    loads[location].loader = load;
}

engine::Task<> ResLoadGroup::WaiteComplete()
{
    // Counts afresh, since allDone may be older than the latest AddResLoad, and an empty group
    // gets no callback: 0 of 0 is done.
    Progress();
    co_await engine::Until([this] { return allDone; });
}

void ResLoadGroup::OnLoadComplete(const UILoads::Handle&)
{
    const float done = Progress();
    progress(done);
}

float ResLoadGroup::Progress()
{
    std::size_t complete = 0;
    for (const auto& [location, load] : loads) complete += load.isComplete();
    allDone = complete == loads.size();
    return static_cast<float>(complete) / static_cast<float>(loads.size());
}

}  // namespace resources
