#include "core/time/TimeHelper.h"

#include <fmt/format.h>

#include <chrono>

#include "core/frame/UpdateManager.h"
#include "core/time/TimeModule.h"
#include "engine/base/Clock.h"
#include "engine/base/MainThread.h"
#include "engine/tasks/Wait.h"

namespace core {
namespace {

constexpr int kMinute = 60;
constexpr int kHour = 60 * kMinute;
constexpr int kDay = 24 * kHour;

engine::Task<> CallLater(UpdateManager&, float seconds, std::function<void()> action)
{
    co_await engine::Seconds(seconds);
    action();
}

}  // namespace

engine::DateTime TimeHelper::Now()
{
    using namespace std::chrono;
    if (engine::MainThread::IsCurrent() && engine::Clock::Find())
        return engine::DateTime::FromUnixMilliseconds(engine::Clock::LocalMilliseconds());
    const std::int64_t utc = duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
    return engine::DateTime::FromUnixMilliseconds(utc + engine::Clock::ZoneOfDevice(utc));
}

// --- timestamps ------------------------------------------------------------------------------------------------

int TimeHelper::ToTimestamp(engine::DateTime date) { return static_cast<int>(ToTimestampLong(date) / 1000); }
std::int64_t TimeHelper::ToTimestampLong(engine::DateTime date) { return date - TimeModule::Epoch; }
engine::DateTime TimeHelper::ToDateTime(int seconds) { return ToDateTime(std::int64_t{seconds} * 1000); }
engine::DateTime TimeHelper::ToDateTime(std::int64_t milliseconds)
{
    return TimeModule::Epoch.AddMilliseconds(milliseconds);
}

// --- durations -------------------------------------------------------------------------------------------------

std::string TimeHelper::ToHHMMSS(int seconds)
{
    return fmt::format("{}:{:0>2}:{:0>2}", seconds / kHour, seconds % kHour / kMinute, seconds % kMinute);
}

std::string TimeHelper::ToDDHHMMSS(int seconds)
{
    const int days = seconds / kDay;
    const int hours = seconds % kDay / kHour;
    const int minutes = seconds % kHour / kMinute;
    if (days > 0) return fmt::format("{}d{:0>2}h{:0>2}m", days, hours, minutes);
    return fmt::format("{:0>2}h{:0>2}m{:0>2}s", hours, minutes, seconds % kMinute);
}

const std::array<int, 4>& TimeHelper::ToDDHHMMSSByArray(int seconds)
{
    static std::array<int, 4> parts;
    return parts = {seconds / kDay, seconds % kDay / kHour, seconds % kHour / kMinute, seconds % kMinute};
}

std::string TimeHelper::ToMMSS(std::span<const int> parts)
{
    return parts.size() < 2 ? "" : fmt::format("{:0>2}:{:0>2}", parts[0], parts[1]);
}

std::string TimeHelper::MSecondToString(int milliseconds)
{
    const int minutes = milliseconds / 60'000;
    const int seconds = milliseconds % 60'000 / 1000;
    const int rest = milliseconds % 1000;
    if (milliseconds < 60'000) return fmt::format("{}.{:0>3}", seconds, rest);
    return fmt::format("{}:{:0>2}.{:0>3}", minutes, seconds, rest);
}

// --- notifications ---------------------------------------------------------------------------------------------

std::string TimeHelper::ToSDKNotificationData(float days, float hours, float minutes, float seconds)
{
    const double ahead = std::max(days, 0.f) * double{kDay} + std::max(hours, 0.f) * double{kHour} +
                         std::max(minutes, 0.f) * double{kMinute} + std::max(seconds, 0.f);
    return ToSDKNotificationformat(Now().AddSeconds(ahead));
}

std::string TimeHelper::ToSDKNotificationFixedData(int daysAhead, int hour, int minute, int second)
{
    const auto day = Now().AddDays(std::max(daysAhead, 0)).GetParts();
    return ToSDKNotificationformat(engine::DateTime(day.year, day.month, day.day, hour, minute, second));
}

std::string TimeHelper::ToSDKNotificationformat(engine::DateTime date) { return ToText(date, "yyyy-MM-dd HH:mm"); }

void TimeHelper::Delay(float seconds, std::function<void()> action)
{
    CallLater(UpdateManager::Instance(), seconds, std::move(action));
}

}  // namespace core
