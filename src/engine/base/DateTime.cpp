/*
 * Turns times into text and back by patterns such as "M/d/yyyy h:mm:ss tt", and calendar parts
 * into milliseconds and back. Writing and reading cut the pattern into the same tokens; one makes
 * text for each token, the other takes it off the front of the input. Reading gathers the parts
 * first and checks them as a whole at the end, by the same test that the constructor uses. Names
 * are English, whatever the device's language.
 */
#include "engine/base/DateTime.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <span>

#include "engine/base/FrameworkException.h"

namespace engine {
namespace {

constexpr std::string_view kMonths[] = {"January", "February", "March",     "April",   "May",      "June",
                                        "July",    "August",   "September", "October", "November", "December"};
// Begins with Sunday, since the weekday in the parts is an index into it with 0 for Sunday.
constexpr std::string_view kDays[] = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};
constexpr std::size_t kShortName = 3;

// A single letter can stand for a whole pattern: "d" is a full date, not a bare day. One that
// isn't listed is a pattern itself, so "M" gives the number of the month.
std::string_view PatternOf(std::string_view format)
{
    if (format.empty()) return "M/d/yyyy h:mm:ss tt";
    if (format.size() > 1) return format;
    switch (format[0]) {
        case 'd':
            return "M/d/yyyy";
        case 'D':
            return "dddd, MMMM d, yyyy";
        case 't':
            return "h:mm tt";
        case 'T':
            return "h:mm:ss tt";
        case 'F':
            return "dddd, MMMM d, yyyy h:mm:ss tt";
        case 'G':
            return "M/d/yyyy h:mm:ss tt";
        default:
            return format;
    }
}

/// The next piece of a pattern: a run of one letter ("yyyy"), a quoted text or a single other character.
struct Token {
    char letter = 0;  ///< 0 for text
    std::string_view text;
};

// The pattern must not be empty. Each call cuts at least one character off it, which is what ends
// the callers' loops.
Token TakeToken(std::string_view& pattern)
{
    Token token;
    if (pattern[0] == '\'') {
        // Without a closing quote the text runs to the end. From "'at' h" it takes "at" and leaves
        // " h".
        const auto end = std::min(pattern.find('\'', 1), pattern.size());
        token.text = pattern.substr(1, end - 1);
        pattern.remove_prefix(std::min(end + 1, pattern.size()));
        return token;
    }
    const bool isPart = std::string_view("yMdHhmsft").find(pattern[0]) != std::string_view::npos;
    const auto length = isPart ? std::min(pattern.find_first_not_of(pattern[0]), pattern.size()) : 1;
    token.letter = isPart ? pattern[0] : '\0';
    token.text = pattern.substr(0, length);
    pattern.remove_prefix(length);
    return token;
}

// 0 and 12 give 12, 13 gives 1.
int HourOfTwelve(int hour) { return hour % 12 == 0 ? 12 : hour % 12; }

int PowerOfTen(std::size_t exponent)
{
    int power = 1;
    while (exponent-- > 0) power *= 10;
    return power;
}

std::string PartText(const DateTime::Parts& parts, Token token)
{
    const auto length = token.text.size();
    // Fills up with zeros to the length of the run but never cuts: 7 as "dd" is "07", 2024 as "y"
    // is "2024".
    const auto number = [&](int value) { return fmt::format("{:0{}}", value, length); };
    switch (token.letter) {
        case 'y':
            return length == 2 ? number(parts.year % 100) : number(parts.year);
        case 'M':
            if (length < 3) return number(parts.month);
            return std::string(kMonths[parts.month - 1].substr(0, length == 3 ? kShortName : std::string_view::npos));
        case 'd':
            if (length < 3) return number(parts.day);
            return std::string(kDays[parts.weekday].substr(0, length == 3 ? kShortName : std::string_view::npos));
        case 'H':
            return number(parts.hour);
        case 'h':
            return number(HourOfTwelve(parts.hour));
        case 'm':
            return number(parts.minute);
        case 's':
            return number(parts.second);
        case 'f':
            // These are digits after a decimal point, so zeros are added behind and surplus digits
            // are cut, not rounded: 45 ms is "04" as "ff" and "04500" as "fffff".
            return fmt::format("{:03}", parts.millisecond).append(length, '0').substr(0, length);
        case 't':
            return std::string(parts.hour < 12 ? "AM" : "PM").substr(0, length);
        default:
            return std::string(token.text);
    }
}

/// Takes digits from the text: exactly as many as the pattern has letters, or one or two for a single letter.
std::optional<int> TakeNumber(std::string_view& text, std::size_t length)
{
    const auto digits = std::min(text.find_first_not_of("0123456789"), text.size());
    // A single letter is content with fewer digits but stops at two: from "123" it takes 12 and
    // leaves "3".
    const auto taken = length == 1 ? std::min<std::size_t>(digits, 2) : length;
    // "yyyy" refuses "987", which is too short. More than nine digits are refused too, so the sum
    // below can't overflow.
    if (taken == 0 || taken > digits || taken > 9) return std::nullopt;
    int number = 0;
    for (const char digit : text.substr(0, taken)) number = number * 10 + (digit - '0');
    text.remove_prefix(taken);
    return number;
}

/// The index of the name with which the text begins.
std::optional<int> TakeName(std::string_view& text, std::span<const std::string_view> names, bool isShort)
{
    // Case counts. None of the names in a list begins another, long or short, so the first match
    // is the only one.
    for (std::size_t i = 0; i < names.size(); ++i) {
        const auto name = isShort ? names[i].substr(0, kShortName) : names[i];
        if (!text.starts_with(name)) continue;
        text.remove_prefix(name.size());
        return static_cast<int>(i);
    }
    return std::nullopt;
}

// What the pattern doesn't mention keeps these values: midnight on January 1 of the year 1. The
// half of the day is kept apart, since it may be read before the hour that it changes.
struct ParsedParts {
    DateTime::Parts parts{1, 1, 1, 0, 0, 0, 0, 0};
    std::optional<bool> afternoon;
};

// Takes one token's text off the front. After false, the text and the parts may be half changed,
// so the caller has to give up.
bool TakePart(std::string_view& text, Token token, ParsedParts& parsed)
{
    static constexpr std::string_view kHalves[] = {"AM", "PM"};
    const auto length = token.text.size();
    DateTime::Parts& parts = parsed.parts;
    const auto number = [&](int& part) {
        const auto value = TakeNumber(text, length);
        if (value) part = *value;
        return value.has_value();
    };
    switch (token.letter) {
        case 'y': {
            if (!number(parts.year)) return false;
            // Two digits mean 1950 to 2049: "49" is 2049, "50" is 1950.
            if (length == 2) parts.year += parts.year < 50 ? 2000 : 1900;
            return true;
        }
        case 'M': {
            if (length < 3) return number(parts.month);
            const auto month = TakeName(text, kMonths, length == 3);
            parts.month = month.value_or(-1) + 1;
            return month.has_value();
        }
        case 'd':
            // A weekday's name must be there, but it sets nothing: the date alone decides the
            // weekday.
            return length < 3 ? number(parts.day) : TakeName(text, kDays, length == 3).has_value();
        case 'H':
        case 'h':
            return number(parts.hour);
        case 'm':
            return number(parts.minute);
        case 's':
            return number(parts.second);
        case 'f': {
            const auto value = TakeNumber(text, length);
            // For a single letter one or two digits may have been taken, so tenths and hundredths
            // couldn't be told apart.
            if (!value || length == 1) return false;
            // Scaled to thousandths: "25" as "ff" is 25 * 10 = 250 ms, "123456" as "ffffff" is
            // 123456 / 1000 = 123 ms.
            parts.millisecond = length <= 3 ? *value * PowerOfTen(3 - length) : *value / PowerOfTen(length - 3);
            return true;
        }
        case 't': {
            const auto half = TakeName(text, kHalves, false);
            parsed.afternoon = half == 1;
            return half.has_value();
        }
        default:
            if (!text.starts_with(token.text)) return false;
            text.remove_prefix(token.text.size());
            return true;
    }
}

// None if there is no such time. The weekday is ignored. `ok` knows the lengths of the months, so
// February 30 fails, and February 29 passes only in leap years.
std::optional<std::int64_t> UnixTime(const DateTime::Parts& parts)
{
    using namespace std::chrono;
    const year_month_day date(year(parts.year), month(parts.month), day(parts.day));
    const auto within = [](int value, int end) { return value >= 0 && value < end; };
    if (parts.year < 1 || parts.year > 9999 || parts.month < 1 || parts.month > 12 || parts.day < 1 || !date.ok() ||
        !within(parts.hour, 24) || !within(parts.minute, 60) || !within(parts.second, 60) ||
        !within(parts.millisecond, 1000))
        return std::nullopt;
    // The sum has the finest unit in it, milliseconds, and is negative before 1970.
    const auto time = sys_days(date) + hours(parts.hour) + minutes(parts.minute) + seconds(parts.second) +
                      milliseconds(parts.millisecond);
    return time.time_since_epoch().count();
}

}  // namespace

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, int millisecond)
{
    const auto unix = UnixTime({year, month, day, hour, minute, second, millisecond, 0});
    if (!unix)
        throw FrameworkException(
            fmt::format("There is no time {}-{}-{} {}:{}:{}.{}.", year, month, day, hour, minute, second, millisecond));
    time = *unix + kUnixStart;
}

DateTime::Parts DateTime::GetParts() const
{
    using namespace std::chrono;
    const sys_time<milliseconds> point{milliseconds(UnixMilliseconds())};
    // Rounds toward the past, where a plain cast would round toward zero: 1 ms before 1970 belongs
    // to December 31, 1969, and leaves 23:59:59.999 for the clock, not a negative time.
    const auto days = floor<std::chrono::days>(point);
    const year_month_day date(days);
    const hh_mm_ss clock(point - days);
    return {static_cast<int>(date.year()),
            static_cast<int>(static_cast<unsigned>(date.month())),
            static_cast<int>(static_cast<unsigned>(date.day())),
            static_cast<int>(clock.hours().count()),
            static_cast<int>(clock.minutes().count()),
            static_cast<int>(clock.seconds().count()),
            static_cast<int>(clock.subseconds().count()),
            static_cast<int>(weekday(days).c_encoding())};
}

std::string ToText(DateTime date, std::string_view format)
{
    const DateTime::Parts parts = date.GetParts();
    std::string text;
    // The loop has no step of its own, since TakeToken shortens the pattern.
    for (std::string_view pattern = PatternOf(format); !pattern.empty();) text += PartText(parts, TakeToken(pattern));
    return text;
}

std::optional<DateTime> ParseDateTime(std::string_view text, std::string_view pattern)
{
    ParsedParts parsed;
    for (pattern = PatternOf(pattern); !pattern.empty();)
        if (!TakePart(text, TakeToken(pattern), parsed)) return std::nullopt;
    // The pattern must account for the whole text, trailing blanks included.
    if (!text.empty()) return std::nullopt;
    // Only now are both the hour and its half known. The remainder makes 12 count as 0: 12 AM is
    // 0, 12 PM is 12, 3 PM is 15.
    if (parsed.afternoon) parsed.parts.hour = parsed.parts.hour % 12 + (*parsed.afternoon ? 12 : 0);
    const auto unix = UnixTime(parsed.parts);
    return unix ? std::optional(DateTime::FromUnixMilliseconds(*unix)) : std::nullopt;
}

}  // namespace engine
