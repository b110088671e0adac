#pragma once

#include <array>
#include <functional>
#include <span>
#include <string>

#include "engine/base/DateTime.h"

namespace core {

/// Dates and durations as numbers and texts. Timestamps count from the epoch of the `TimeModule`.
class TimeHelper {
public:
    /// The local time. On the main thread it stands during a frame; on others it is the device's. Any thread.
    static engine::DateTime Now();

    static int ToTimestamp(engine::DateTime date);               ///< seconds
    static std::int64_t ToTimestampLong(engine::DateTime date);  ///< milliseconds
    static engine::DateTime ToDateTime(int seconds);
    static engine::DateTime ToDateTime(std::int64_t milliseconds);

    /// "Thursday, January 1, 1970"; the long form with the time.
    template <class Timestamp>
    static std::string ToDateTimeString(Timestamp time)
    {
        return engine::ToText(ToDateTime(time), "D");
    }
    template <class Timestamp>
    static std::string ToLongTimeString(Timestamp time)
    {
        return engine::ToText(ToDateTime(time), "F");
    }

    static std::string ToHHMMSS(int seconds);    ///< "25:00:00"
    static std::string ToDDHHMMSS(int seconds);  ///< the three leading parts: "1d01h01m", "01h01m01s"
    /// Days, hours, minutes, seconds. One array for all: the next call overwrites it. Main thread only.
    static const std::array<int, 4>& ToDDHHMMSSByArray(int seconds);
    static std::string ToMMSS(std::span<const int> minutesAndSeconds);
    static std::string MSecondToString(int milliseconds);  ///< "59.999", "1:00.000"

    // "yyyy-MM-dd HH:mm", for notifications.
    static std::string ToSDKNotificationData(float days, float hours, float minutes, float seconds);  ///< from now
    static std::string ToSDKNotificationFixedData(int daysAhead, int hour, int minute, int second);
    static std::string ToSDKNotificationformat(engine::DateTime date);

    /// Calls the action once, after seconds of scaled game time.
    static void Delay(float seconds, std::function<void()> action);
};

}  // namespace core
