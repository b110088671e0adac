/*
 * Keeps a list of handlers and checks it once a second in Update: an entry whose interval has run
 * out is moved to the latest full hour and its handler is called, then its countdown hears what is
 * left. One component serves everybody; I() creates it on demand, and ExitGame destroys it with
 * its entries.
 */
#include "game/player/statistics/TimeToRefreshControl.h"

#include "core/messages/GlobalEventType.h"
#include "core/time/TimeHelper.h"
#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "sdk/SDKToolManager.h"

namespace game::statistics {
namespace {

constexpr std::int64_t kHour = 3'600'000;

engine::Ref<TimeToRefreshControl> instance;

}  // namespace

void TimeToRefreshControl::Describe(engine::TypeBuilder<TimeToRefreshControl>& type)
{
    type.Name("Game.TimeToRefreshControl").Base<engine::Component>();
}

TimeToRefreshControl& TimeToRefreshControl::I()
{
    if (!instance) {
        engine::SceneObject& host = engine::SceneObject::Create("TimeToRefreshControl");
        engine::World::Get().KeepAcrossScenes(host);
        instance = host.AddComponent<TimeToRefreshControl>();
    }
    return *instance;
}

std::int64_t TimeToRefreshControl::Now()
{
    const std::int64_t server = sdk::SDKToolManager::GetServerTimeByServerTimeZone();
    return server > 0 ? server : core::TimeHelper::ToTimestampLong(core::TimeHelper::Now());
}

std::int64_t TimeToRefreshControl::LastTimeAt(int hour, std::int64_t now)
{
    const engine::DateTime time = core::TimeHelper::ToDateTime(now);
    const engine::DateTime today = time.Date().AddMilliseconds(hour * kHour);
    // For hour 5, at 03:00 this is 05:00 yesterday; at 05:00 sharp it is already today's.
    return core::TimeHelper::ToTimestampLong(time >= today ? today : today.AddDays(-1));
}

void TimeToRefreshControl::AddRefreshHandle(int hour, std::int64_t lastRefresh, RefreshDelegate refresh,
                                            CountdownDelegate countdown, int seconds)
{
    // Multiplied in 64 bits, as 30 days in milliseconds no longer fit a 32-bit int.
    entries.push_back({hour, seconds * std::int64_t{1000}, lastRefresh, std::move(refresh), std::move(countdown)});
}

void TimeToRefreshControl::RemoveRefreshHandle(int hour, const RefreshDelegate& refresh)
{
    std::erase_if(entries, [&](const RefreshEntry& each) { return each.hour == hour && each.refresh == refresh; });
}

void TimeToRefreshControl::Update()
{
    sinceTick += engine::Clock::Delta();
    if (sinceTick < 1) return;
    sinceTick -= 1;

    std::erase_if(entries, [](const RefreshEntry& each) { return !each.refresh; });  // their objects are gone
    const std::int64_t now = Now();
    // By index, since a handler may add entries and so move the vector's storage.
    for (std::size_t i = 0; i < entries.size(); ++i) {
        if (entries[i].lastRefreshTime > now)  // the clock was ahead once
            entries[i].lastRefreshTime = LastTimeAt(entries[i].hour, now);
        const bool isDue = now - entries[i].lastRefreshTime >= entries[i].interval;
        // An entry last refreshed three days ago moves to the latest full hour in one step, so it
        // fires once. That hour can lie almost a day back, so intervals have to be a day or
        // longer, or the entry would stay due.
        if (isDue) entries[i].lastRefreshTime = LastTimeAt(entries[i].hour, now);
        const RefreshEntry entry = entries[i];  // who is called may add and remove others
        if (isDue) entry.refresh(entry.lastRefreshTime);
        entry.countdown(entry.lastRefreshTime + entry.interval - now);
    }
}

// --- its life --------------------------------------------------------------------------------------------------

void TimeToRefreshControl::OnCreated()
{
    listeners.Add<&TimeToRefreshControl::OnExitGame>(this, core::GlobalEventType::ExitGame);
}

void TimeToRefreshControl::OnExitGame() { GetObject().Destroy(); }

}  // namespace game::statistics
