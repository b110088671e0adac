#pragma once

#include <cstdint>

#include "engine/base/Single.h"

namespace engine {

/// Time as the program sees it. It moves at the start of a frame and stands during the frame; only the frame loop
/// moves it. Seconds, unless a name says otherwise.
class Clock : public Single<Clock> {
public:
    static std::int64_t Frame() { return Get().frame; }
    static float Delta() { return Get().delta; }  ///< scaled by the time scale
    /// A frame is never longer than that in scaled time. What a long stand-still leaves out is caught up by those who
    /// keep wall-clock times.
    static constexpr float kMaximumDelta = 1;
    static float UnscaledDelta() { return Get().unscaledDelta; }
    static float FixedDelta() { return Get().fixedStep; }
    static double Scaled() { return Get().scaled; }      ///< stands still at time scale 0
    static double Unscaled() { return Get().unscaled; }  ///< since the start
    static double Real();                                ///< since the start, also within a frame
    /// Unscaled, but no frame is longer than `kMaximumDelta`: for who waits for an answer, which nobody hears while the
    /// program stands still.
    static double Awake() { return Get().awake; }

    /// Milliseconds since 1970-01-01, as the device's clock has them; the local form has the time zone added.
    static std::int64_t UtcMilliseconds() { return Get().utc; }
    static std::int64_t LocalMilliseconds() { return Get().utc + ZoneMilliseconds(); }
    static std::int64_t ZoneMilliseconds();
    static std::int64_t ZoneOfDevice(std::int64_t utcMilliseconds);  ///< what local time is ahead of UTC then

    static float TimeScale() { return Get().scale; }
    static void SetTimeScale(float scale);
    static int FrameRate() { return Get().frameRate; }
    static void SetFrameRate(int framesPerSecond) { Get().frameRate = framesPerSecond; }
    static bool VerticalSync() { return Get().verticalSync; }
    static void SetVerticalSync(bool on) { Get().verticalSync = on; }
    static void SetFixedDelta(float seconds) { Get().fixedStep = seconds; }

    /// One frame: `passed` is the time since the last one, `utcNow` what the device's clock says.
    void Advance(double passed, std::int64_t utcNow);
    /// Whether another fixed step is due in this frame; each call takes one.
    bool TakeFixedStep();
    /// Where `Real` comes from between frames; without one it equals `Unscaled`.
    void SetRealSource(double (*secondsSinceStart)()) { realSource = secondsSinceStart; }
    void SetZone(std::int64_t milliseconds) { zone = milliseconds; }

private:
    std::int64_t frame = 0;
    float delta = 0, unscaledDelta = 0;
    double scaled = 0, unscaled = 0, awake = 0, untilFixed = 0;
    std::int64_t utc = 0;
    std::int64_t zone = kZoneOfDevice;
    float scale = 1;
    float fixedStep = 0.02f;
    int frameRate = 60;
    bool verticalSync = true;
    double (*realSource)() = nullptr;

    static constexpr std::int64_t kZoneOfDevice = INT64_MIN;
};

}  // namespace engine
