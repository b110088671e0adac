#pragma once

#include "engine/base/Callback.h"

namespace sdk {

/// Tells how long something has been played: every 30 seconds, and at each pause for the time so far. Time during which
/// the program was away doesn't count.
class Timer {
public:
    using Step = engine::Callback<void(int stepSeconds, int totalSeconds)>;
    explicit Timer(Step step) : TriggerTimerStep(std::move(step)) {}

    void Start();
    void Reset() { total = step = 0; }
    void Stop();
    void Pause();
    void Continue() { paused = false; }
    void Update();  ///< each frame

    int TotalTime() const { return static_cast<int>(total); }
    int StepTime() const { return static_cast<int>(step); }

private:
    void RunStep();

    float total = 0, step = 0;
    bool paused = false, started = false;
    Step TriggerTimerStep;
};

}  // namespace sdk
