#pragma once

#include <cstdint>
#include <vector>

#include "core/messages/MessageListeners.h"
#include "engine/scene/Component.h"

namespace game::statistics {

/// Calls handlers when a full hour has come round again, such as midnight every day. It looks once a second, and what
/// came round several times while the game was closed is one call. Times are milliseconds as `core::TimeHelper` counts
/// them.
class TimeToRefreshControl : public engine::Component {
public:
    /// Told the full hour, which may be long past.
    using RefreshDelegate = engine::Callback<void(std::int64_t time)>;
    /// Told every second how long it is until the next refresh.
    using CountdownDelegate = engine::Callback<void(std::int64_t remaining)>;

    static void Describe(engine::TypeBuilder<TimeToRefreshControl>& type);
    /// Lives until the message "ExitGame", which ends all registrations.
    static TimeToRefreshControl& I();
    /// The server's time, or the device's if the server's isn't known.
    static std::int64_t Now();
    /// When it last struck this hour.
    static std::int64_t LastTimeAt(int hour, std::int64_t now = Now());

    /// The first refresh is due `seconds` after the last one.
    void AddRefreshHandle(int hour, std::int64_t lastRefresh, RefreshDelegate refresh, CountdownDelegate countdown,
                          int seconds);
    void RemoveRefreshHandle(int hour, const RefreshDelegate& refresh);

    void OnCreated() override;
    void Update() override;

private:
    struct RefreshEntry {
        int hour;
        std::int64_t interval;
        std::int64_t lastRefreshTime;
        RefreshDelegate refresh;
        CountdownDelegate countdown;
    };
    void OnExitGame();

    core::MessageListeners listeners;
    std::vector<RefreshEntry> entries;
    float sinceTick = 0;
};

}  // namespace game::statistics
