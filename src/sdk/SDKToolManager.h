#pragma once

#include <cstdint>

#include "engine/base/Clock.h"
#include "engine/tasks/Task.h"

namespace sdk {

/// What the platform knows of time and the network. Here that is the device.
class SDKToolManager {
public:
    static SDKToolManager& I()
    {
        static SDKToolManager one;
        return one;
    }
    engine::Task<bool> IsCanShowGM() { co_return true; }
    static std::int64_t GetServerTimeByServerTimeZone() { return engine::Clock::UtcMilliseconds(); }
    static int GetDurationTimeStatic() { return static_cast<int>(engine::Clock::Real()); }  ///< since the start
    static int GetNetworkingStateStatic() { return 1; }                                     ///< 0: none
    static int GetAppInfoPageVersion() { return 0; }  ///< 2: the platform shows the legal notices itself
};

}  // namespace sdk
