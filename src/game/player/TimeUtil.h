#pragma once

#include <cstdint>
#include <string>

namespace game {

/// The game's clock, in seconds since 1970 (UTC), and texts for durations. A day ends at midnight in UTC+8.
class TimeUtil {
public:
    /// The server's time if the player's data follows it and it is known, else the device's. At least 1: in saves a
    /// moment of 0 means never.
    static std::int64_t GetTimeTicks();

    /// Whether so many seconds have passed since the start, and how many are left.
    static bool CheckAcrossInterval(std::int64_t start, int interval, int& remaining);
    /// How many days have ended between the two; an end of 0 is now.
    static int CheckAcrossDays(std::int64_t start, std::int64_t end = 0);
    static int RestTimeTodayFromNow();  ///< seconds until the day ends

    static std::string ParseTimeSceond(int seconds);                   ///< "02m05s", "02m", "05s"
    static std::string ParseTimeSceondNoPadding(int seconds);          ///< "2m5s", "2m", "5s"
    static std::string ParseTimeMinute(int seconds);                   ///< "01h02m"
    static std::string ParseTime2(int seconds);                        ///< "01h02m", below an hour "59m59s"
    static std::string ParseTime(int seconds);                         ///< "01h02m05s"
    static std::string ParseActivityTimeSceondNoPadding(int seconds);  ///< "1d1h", "1h1m", "1m1s"
    static std::string GetDateTimeByTicks(std::int64_t seconds);       ///< local date and time
};

}  // namespace game
