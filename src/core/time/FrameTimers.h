#pragma once

#include "core/time/TimerList.h"
#include "engine/base/Callback.h"

namespace core {

/// The times of one frame, in seconds.
struct FrameTimes {
    float scaled;
    float unscaled;

    /// What counts for a timer. The long frame after a return from the background counts for none that ignores the
    /// time scale.
    float For(bool useTimeScale) const
    {
        if (useTimeScale) return scaled;
        return unscaled > 1 ? 0 : unscaled;
    }
};

/// Calls its handler again and again with the length of the step.
struct LoopTimer : TimerBase {
    engine::Callback<void(float seconds)> handler;
    float step = 0;
    bool UseGamePause = false;  ///< hands over what it has counted when the game is paused
    bool UseTimeScale = false;
    bool IsPaused = false;
    double Elapsed = 0;  ///< since the last step
    double TotalTime = 0;

    void AddTimes(const FrameTimes& times)
    {
        if (IsPaused) return;
        const float passed = times.For(UseTimeScale);
        Elapsed += passed;
        TotalTime += passed;
    }
    /// One step at most; what is over it is dropped.
    void Check()
    {
        if (Elapsed < step) return;
        Elapsed = 0;
        handler(step);
    }
    void GamePause()
    {
        if (UseGamePause) handler(static_cast<float>(std::exchange(Elapsed, 0)));
    }
    void ResetTimer(bool resetTotal)
    {
        Elapsed = 0;
        if (resetTotal) TotalTime = 0;
    }
    void Clear() { *this = {}; }
    static void Describe(engine::TypeBuilder<LoopTimer>& type) { type.Name("GameFrame.LoopTimer"); }
};

/// Ends once and tells of its progress on the way, or repeats and keeps what is over a period.
struct FrameTimer : TimerBase {
    engine::Callback<void()> OnComplete;
    engine::Callback<void(float elapsed)> OnProgress;
    float Duration = 0;
    double Elapsed = 0;
    bool UseTimeScale = false;
    bool IsRepeat = false;
    bool isComplete = false;

    void AddTimer(const FrameTimes& times)
    {
        if (isComplete) return;
        if (!UseTimeScale && times.unscaled > 1) return;
        Elapsed += times.For(UseTimeScale);
        OnProgress(static_cast<float>(Elapsed));
        if (Elapsed < Duration) return;
        if (IsRepeat)
            Elapsed -= Duration;
        else
            isComplete = true;
        OnComplete();
    }
    void Clear() { *this = {}; }
    static void Describe(engine::TypeBuilder<FrameTimer>& type) { type.Name("GameFrame.FrameTimer"); }
};

}  // namespace core
