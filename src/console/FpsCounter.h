/*
 * Counts calls and the seconds passed to them, and turns both into a rate whenever the interval
 * runs out.
 */
#pragma once

namespace console {

/// Frames a second, measured anew in every interval.
class FpsCounter {
public:
    explicit FpsCounter(float interval) : interval(interval) {}

    void Update(float passed)
    {
        ++frames;
        sum += passed;
        left -= passed;
        if (left > 0) return;
        currentFps = sum > 0 ? static_cast<float>(frames) / sum : 0;
        frames = 0;
        sum = 0;
        // Added rather than assigned, so a late frame shortens the next interval.
        left += interval;
    }
    float CurrentFps() const { return currentFps; }

private:
    float interval, left = 0, sum = 0, currentFps = 0;
    int frames = 0;
};

}  // namespace console
