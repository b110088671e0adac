#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// A date and time of day as a calendar and a clock on the wall show them, without a time zone, to the millisecond.
/// The default is midnight of January 1 in the year 1.
class DateTime {
public:
    constexpr DateTime() = default;
    /// Throws if there is no such day or time.
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, int millisecond = 0);

    /// Counted from 1970-01-01 00:00:00 on the same clock.
    static constexpr DateTime FromUnixMilliseconds(std::int64_t time) { return DateTime(time + kUnixStart); }
    constexpr std::int64_t UnixMilliseconds() const { return time - kUnixStart; }

    struct Parts {
        int year, month, day, hour, minute, second, millisecond;
        int weekday;  ///< Sunday is 0
    };
    Parts GetParts() const;
    constexpr DateTime Date() const { return DateTime(time - time % kDay); }

    constexpr DateTime AddMilliseconds(std::int64_t amount) const { return DateTime(time + amount); }
    constexpr DateTime AddSeconds(double amount) const
    {
        return AddMilliseconds(static_cast<std::int64_t>(amount * 1000));
    }
    constexpr DateTime AddDays(double amount) const { return AddSeconds(amount * 86400); }
    /// In milliseconds.
    friend constexpr std::int64_t operator-(DateTime a, DateTime b) { return a.time - b.time; }
    friend constexpr auto operator<=>(DateTime, DateTime) = default;

private:
    static constexpr std::int64_t kDay = 86'400'000;
    static constexpr std::int64_t kUnixStart = 719'162 * kDay;
    constexpr explicit DateTime(std::int64_t time) : time(time) {}
    std::int64_t time = 0;
};

/// With a pattern such as "yyyy-MM-dd HH:mm:ss:fff", or one of the letters
///     d "1/31/2025"   D "Friday, January 31, 2025"   t "9:05 AM"   T "9:05:07 AM"
///     F "Friday, January 31, 2025 9:05:07 AM"        G "1/31/2025 9:05:07 AM", as without any
/// In a pattern, text between ' ' stands for itself.
std::string ToText(DateTime date, std::string_view format = {});

/// Reads a text that has exactly the form of the pattern. Parts that the pattern lacks are those of the default date.
std::optional<DateTime> ParseDateTime(std::string_view text, std::string_view pattern);

}  // namespace engine
