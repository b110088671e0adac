#pragma once

#include <cstdint>

#include "engine/base/Clock.h"

namespace sdk {

/// What the platform knows of time. Here that is the device.
class SDKToolManager {
public:
    static std::int64_t GetServerTimeByServerTimeZone() { return engine::Clock::UtcMilliseconds(); }
    static float GetDurationTimeStatic() { return static_cast<float>(engine::Clock::Real()); }  ///< since the start
};

}  // namespace sdk
