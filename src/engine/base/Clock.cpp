/*
 * Moves all of the program's times together, once a frame. Scaled time stands during a TimeHold
 * and is capped for each frame, while unscaled time takes all that passed. Fixed steps are paid
 * out of the scaled time that has gathered.
 */
#include "engine/base/Clock.h"

#include <algorithm>
#include <ctime>

#include "engine/base/TimeHold.h"

namespace engine {

double Clock::Real()
{
    const Clock& clock = Get();
    return clock.realSource ? clock.realSource() : clock.unscaled;
}

std::int64_t Clock::ZoneOfDevice(std::int64_t utc)
{
    const std::time_t seconds = utc / 1000;
    std::tm local{};
    localtime_r(&seconds, &local);
    return local.tm_gmtoff * 1000;
}

std::int64_t Clock::ZoneMilliseconds()
{
    const Clock& clock = Get();
    return clock.zone == kZoneOfDevice ? ZoneOfDevice(clock.utc) : clock.zone;
}

void Clock::SetTimeScale(float scale) { Get().scale = std::max(scale, 0.0f); }

void Clock::Advance(double passed, std::int64_t utcNow)
{
    ++frame;
    unscaledDelta = static_cast<float>(passed);
    // At scale 0.5, 3 seconds make 1.5, which is cut to 1.
    const double step = TimeHold::Stands() ? 0 : std::min(passed * scale, double{kMaximumDelta});
    delta = static_cast<float>(step);
    unscaled += passed;
    awake += std::min(passed, double{kMaximumDelta});
    scaled += step;
    untilFixed += step;
    utc = utcNow;
}

bool Clock::TakeFixedStep()
{
    if (untilFixed < fixedStep) return false;
    // The rest is kept: 0.05 s at steps of 0.02 gives two steps, and about 0.01 waits.
    untilFixed -= fixedStep;
    return true;
}

}  // namespace engine
