/*
 * Turns written keys into smooth curves and measures the clips made of them. A track works out a
 * slope for each key when it is built, and At blends the two keys around a time by their values
 * and slopes. Reading builds a whole new track and replaces the old one only if all the text was
 * good.
 */
#include "engine/motion/AnimationClip.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include <fmt/format.h>

namespace engine {

namespace {

/// The slope through a key: flat where the value turns round, so that nothing swings beyond its keys.
float SlopeBetween(float before, float after)
{
    // The harmonic mean, which leans to the gentler side: slopes 2 and 6 give 24 / 8 = 3, while 2
    // and -6 give 0. The test also catches two flat sides, which would divide by 0.
    return before * after <= 0 ? 0 : 2 * before * after / (before + after);
}

glm::vec3 SlopeThrough(const glm::vec3& before, const glm::vec3& after)
{
    return {SlopeBetween(before.x, after.x), SlopeBetween(before.y, after.y), SlopeBetween(before.z, after.z)};
}

glm::vec3 SlopeFrom(const Track::Key& from, const Track::Key& to)
{
    // The two times must differ; Read sees to that, but the constructor takes its keys unchecked.
    return (to.value - from.value) / (to.time - from.time);
}

/// Reads a number from the front of the text.
bool TakeNumber(std::string_view& text, float& number)
{
    text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // from_chars also accepts "inf" and "nan", which would spoil every blend.
    if (error != std::errc() || !std::isfinite(number)) return false;
    text.remove_prefix(end - text.data());
    return true;
}

bool ReadKey(std::string_view text, Track::Key& key)
{
    if (!TakeNumber(text, key.time) || !text.starts_with(':')) return false;
    text.remove_prefix(1);
    if (!TakeNumber(text, key.value.x)) return false;
    // "0: 2" means 2 for x, y and z; if anything follows, both other numbers have to be there.
    key.value = glm::vec3(key.value.x);
    const bool one = text.find_first_not_of(' ') == text.npos;
    if (!one && !(TakeNumber(text, key.value.y) && TakeNumber(text, key.value.z))) return false;
    return text.find_first_not_of(' ') == text.npos;
}

}  // namespace

// The slopes take their count from the member keys, which must therefore stay declared before
// them.
Track::Track(std::vector<Key> given) : keys(std::move(given)), slopes(keys.size())
{
    if (keys.size() < 2) return;
    const std::size_t last = keys.size() - 1;
    slopes.front() = SlopeFrom(keys[0], keys[1]);
    slopes.back() = SlopeFrom(keys[last - 1], keys[last]);
    for (std::size_t i = 1; i < last; ++i)
        slopes[i] = SlopeThrough(SlopeFrom(keys[i - 1], keys[i]), SlopeFrom(keys[i], keys[i + 1]));
    seamSlope = SlopeThrough(slopes.back(), slopes.front());
}

/// In a loop whose ends meet, the first and the last key are one.
glm::vec3 Track::SlopeAt(std::size_t key, bool loops) const
{
    const bool isEnd = key == 0 || key == keys.size() - 1;
    return isEnd && loops && keys.front().value == keys.back().value ? seamSlope : slopes[key];
}

glm::vec3 Track::At(float time, bool loops) const
{
    // Needs at least one key. Past these two checks the time lies strictly between the ends, so
    // there is a key on either side.
    if (time <= keys.front().time) return keys.front().value;
    if (time >= keys.back().time) return keys.back().value;
    const auto next =
        std::upper_bound(keys.begin(), keys.end(), time, [](float at, const Key& key) { return at < key.time; });
    const std::size_t to = next - keys.begin();
    const Key& a = keys[to - 1];
    const Key& b = keys[to];
    const float span = b.time - a.time;
    const float x = (time - a.time) / span;
    const float rest = 1 - x;
    // A cubic Hermite curve. Halfway, each value weighs 0.5 and the slopes add 0.125 * span times
    // their difference.
    return rest * rest * ((1 + 2 * x) * a.value + x * span * SlopeAt(to - 1, loops)) +
           x * x * ((3 - 2 * x) * b.value - rest * span * SlopeAt(to, loops));
}

std::string CustomText<Track>::Write(const Track& track)
{
    std::string text;
    for (const auto& [time, value] : track.Keys())
        text += fmt::format("{}{}: {} {} {}", text.empty() ? "" : ", ", time, value.x, value.y, value.z);
    return text;
}

bool CustomText<Track>::Read(Track& track, std::string_view text)
{
    std::vector<Track::Key> keys;
    // Empty text gives an empty track, while a comma at the end fails, as an empty key follows it.
    for (bool more = !text.empty(); more;) {
        const auto comma = text.find(',');
        more = comma != text.npos;
        Track::Key key{};
        // Times must rise: "0: 1, 0: 2" is refused.
        if (!ReadKey(text.substr(0, comma), key) || (!keys.empty() && key.time <= keys.back().time)) return false;
        keys.push_back(key);
        if (more) text.remove_prefix(comma + 1);
    }
    track = Track(std::move(keys));
    return true;
}

std::size_t AnimationClip::HeldBytes() const
{
    std::size_t keys = 0;
    for (const auto& [name, part] : parts)
        for (const Track* track : {&part.move, &part.turn, &part.scale}) keys += track->Keys().size();
    return keys * (sizeof(Track::Key) + sizeof(glm::vec3));  // with their slopes
}

float AnimationClip::Length() const
{
    // A given length holds even if keys or events lie beyond it.
    if (length) return *length;
    float last = 0;
    for (const Event& event : events) last = std::max(last, event.time);
    for (const auto& [name, part] : parts)
        last = std::max({last, part.move.Length(), part.turn.Length(), part.scale.Length()});
    return last;
}

}  // namespace engine
