#include "app/Options.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <functional>

#include "engine/base/Clock.h"
#include "engine/base/DateTime.h"

namespace app {
namespace {

template <class T>
std::optional<T> Number(const std::string& text)
{
    T value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return value;
}

std::optional<double> Seconds(const std::string& text)
{
    const auto value = Number<double>(text);
    return value && std::isfinite(*value) && *value >= 0 ? value : std::nullopt;
}

bool ReadSize(const std::string& text, Options& options)
{
    const auto cross = text.find('x');
    if (cross == std::string::npos) return false;
    const auto width = Number<int>(text.substr(0, cross)), height = Number<int>(text.substr(cross + 1));
    constexpr int kLargest = 8192;  // that every graphics driver can draw
    if (!width || !height || std::min(*width, *height) < 1 || std::max(*width, *height) > kLargest) return false;
    options.size = glm::ivec2(*width, *height);
    return true;
}

bool ReadClock(const std::string& text, Options& options)
{
    for (const char* pattern : {"yyyy-MM-dd HH:mm:ss", "yyyy-MM-dd HH:mm", "yyyy-MM-dd"}) {
        const auto time = engine::ParseDateTime(text, pattern);
        if (!time) continue;
        const std::int64_t local = time->UnixMilliseconds();
        // Near a change to or from summer time, the zone of this hour in UTC isn't that of the same local hour.
        options.clock = local - engine::Clock::ZoneOfDevice(local - engine::Clock::ZoneOfDevice(local));
        return true;
    }
    return false;
}

bool ReadOrder(const std::string& text, Options& options)
{
    const auto blank = text.find(' ');
    if (blank == std::string::npos) return false;
    const auto second = Seconds(text.substr(0, blank));
    if (!second) return false;
    options.orders.push_back({*second, text.substr(blank + 1)});
    return true;
}

struct Switch {
    const char* name;
    const char* value;  ///< empty if it takes none
    const char* help;
    std::function<bool(const std::string&, Options&)> read;
};

const std::vector<Switch>& Switches()
{
    static const std::vector<Switch> switches{
        {"--headless", "", "plays without a window, as fast as it can",
         [](auto&, Options& options) { return options.headless = true; }},
        {"--seconds", "N", "ends after N seconds of the program's time",
         [](const std::string& text, Options& options) { return (options.seconds = Seconds(text)).has_value(); }},
        {"--seed", "S", "a number that all chance follows from",
         [](const std::string& text, Options& options) {
             return (options.seed = Number<std::uint64_t>(text)).has_value();
         }},
        {"--speed", "X", "runs X times as many frames",
         [](const std::string& text, Options& options) {
             const auto speed = Number<int>(text);
             if (speed) options.speed = *speed;
             return speed && *speed >= 1;
         }},
        {"--data", "DIR", "keeps saves and preferences in this folder",
         [](const std::string& text, Options& options) { return !(options.data = text).empty(); }},
        {"--screenshot", "FILE", "saves the last picture of the run as PNG; without --seconds the first complete one",
         [](const std::string& text, Options& options) { return !(options.screenshot = text).empty(); }},
        {"--sound", "FILE", "saves all that one would hear as WAV, in place of playing it",
         [](const std::string& text, Options& options) { return !(options.sound = text).empty(); }},
        {"--autoplay", "", "plays by itself", [](auto&, Options& options) { return options.autoplay = true; }},
        {"--help", "", "prints this", [](auto&, Options& options) { return options.help = true; }},
        {"--size", "WIDTHxHEIGHT", "size of the window or of the picture, in pixels", ReadSize},
        {"--clock", "TIME", "the device's clock at the start, as \"2026-05-01 12:00\"", ReadClock},
        {"--template", "NAME", "shows only this template, such as UI/MainMenu/LoadingUI",
         [](const std::string& text, Options& options) { return !(options.templateName = text).empty(); }},
        {"--packages", "V1|V2", "plays from asset packages; a newer one serves at the next start (V1) or at once (V2)",
         [](const std::string& text, Options& options) {
             options.packages = text;
             return text == "V1" || text == "V2";
         }},
        {"--do", "\"SECOND NAME ARGUMENTS\"", "an action at a time; as often as needed", ReadOrder},
    };
    return switches;
}

}  // namespace

ParsedOptions ParseOptions(const std::vector<std::string>& arguments)
{
    ParsedOptions parsed;
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        const Switch* known = nullptr;
        for (const Switch& each : Switches())
            if (arguments[i] == each.name) known = &each;
        if (!known) return {{}, fmt::format("There is no option \"{}\".", arguments[i])};
        const bool takesValue = *known->value;
        if (takesValue && i + 1 == arguments.size())
            return {{}, fmt::format("{} needs {}.", known->name, known->value)};
        const std::string value = takesValue ? arguments[++i] : "";
        if (!known->read(value, parsed.options))
            return {{}, fmt::format("{} takes {}, not \"{}\".", known->name, known->value, value)};
    }
    std::stable_sort(parsed.options.orders.begin(), parsed.options.orders.end(),
                     [](const auto& a, const auto& b) { return a.second < b.second; });
    return parsed;
}

std::string OptionsHelp()
{
    std::string text;
    for (const Switch& each : Switches())
        text += fmt::format("  {:<34} {}\n", fmt::format("{} {}", each.name, each.value), each.help);
    return text;
}

}  // namespace app
