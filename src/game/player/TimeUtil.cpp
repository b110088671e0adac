/*
 * Tells the time for the game and turns durations into text. GetTimeTicks chooses between the
 * server's clock and the device's, and the interval and day checks build on it, so they follow the
 * same source. Days are cut by UntilMidnight at a fixed shift from UTC, whatever zone the device
 * is in. The duration texts differ in padding and in the units they drop.
 */
#include "game/player/TimeUtil.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>

#include "core/log/CLog.h"
#include "engine/base/Clock.h"
#include "engine/base/DateTime.h"
#include "game/player/PlayerDataControl.h"
#include "sdk/SDKToolManager.h"

namespace game {
namespace {

constexpr std::int64_t kDay = 86400;
constexpr std::int64_t kMidnight = 57600;  // of UTC+8, seen from UTC

// Runs from 1 to 86400 for times from kMidnight on. Midnight itself gives the whole day and not 0.
std::int64_t UntilMidnight(std::int64_t time) { return kDay - (time - kMidnight) % kDay; }

}  // namespace

std::int64_t TimeUtil::GetTimeTicks()
{
    const std::int64_t local = std::max<std::int64_t>(engine::Clock::UtcMilliseconds() / 1000, 1);
    if (!PlayerDataControl::I().IsFromServer()) {
        core::CLog::Log("本地时间:", local);
        return local;
    }
    // A server time of 0 counts as unknown and falls through to the device's.
    if (const std::int64_t server = sdk::SDKToolManager::GetServerTimeByServerTimeZone() / 1000) return server;
    core::CLog::Log("服务器时间获取失败！改用本地时间：", local);
    return local;
}

bool TimeUtil::CheckAcrossInterval(std::int64_t start, int interval, int& remaining)
{
    const std::int64_t now = GetTimeTicks();
    // A start that lies ahead leaves more than the interval: start 1000, now 900 and interval 300
    // leave 400.
    remaining = now - start >= interval ? 0 : static_cast<int>(start + interval - now);
    return remaining == 0;
}

int TimeUtil::CheckAcrossDays(std::int64_t start, std::int64_t end)
{
    if (end == 0) end = GetTimeTicks();
    // Seconds past the first midnight after the start. From an hour before it to two hours after,
    // 10800 - 3600 = 7200 makes one day; to 25 hours after, 90000 makes two. Below 0 that midnight
    // hasn't come.
    const std::int64_t rest = end - start - UntilMidnight(start);
    return rest < 0 ? 0 : static_cast<int>(1 + rest / kDay);
}

int TimeUtil::RestTimeTodayFromNow() { return static_cast<int>(UntilMidnight(GetTimeTicks())); }

std::string TimeUtil::ParseTimeSceond(int seconds)
{
    if (std::abs(seconds) < 60) return fmt::format("{:02}s", seconds);
    if (seconds % 60 == 0) return fmt::format("{:02}m", seconds / 60);
    return fmt::format("{:02}m{:02}s", seconds / 60, seconds % 60);
}

std::string TimeUtil::ParseTimeSceondNoPadding(int seconds)
{
    if (std::abs(seconds) < 60) return fmt::format("{}s", seconds);
    if (seconds % 60 == 0) return fmt::format("{}m", seconds / 60);
    return fmt::format("{}m{}s", seconds / 60, seconds % 60);
}

std::string TimeUtil::ParseTimeMinute(int seconds)
{
    return fmt::format("{:02}h{:02}m", seconds / 3600, seconds % 3600 / 60);
}

std::string TimeUtil::ParseTime2(int seconds)
{
    return std::abs(seconds) >= 3600 ? ParseTimeMinute(seconds) : ParseTimeSceond(seconds);
}

std::string TimeUtil::ParseTime(int seconds)
{
    return fmt::format("{:02}h{:02}m{:02}s", seconds / 3600, seconds % 3600 / 60, seconds % 60);
}

std::string TimeUtil::ParseActivityTimeSceondNoPadding(int seconds)
{
    if (seconds < 3600) return ParseTimeSceondNoPadding(seconds);
    const bool days = seconds >= kDay;
    const int large = days ? seconds / static_cast<int>(kDay) : seconds / 3600;
    // Only two units are shown and the rest is cut off: 88200 seconds, a day and half an hour,
    // give "1d".
    const int small = days ? seconds % static_cast<int>(kDay) / 3600 : seconds % 3600 / 60;
    const std::string text = fmt::format("{}{}", large, days ? "d" : "h");
    return small == 0 ? text : text + fmt::format("{}{}", small, days ? "h" : "m");
}

std::string TimeUtil::GetDateTimeByTicks(std::int64_t seconds)
{
    const std::int64_t utc = seconds * 1000;
    // The offset is asked for that moment and not for now, as it can change over the year.
    const auto local = engine::DateTime::FromUnixMilliseconds(utc + engine::Clock::ZoneOfDevice(utc));
    return engine::ToText(local, "d") + "-" + engine::ToText(local, "t");
}

}  // namespace game
