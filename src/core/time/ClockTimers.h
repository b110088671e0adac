#pragma once

#include <optional>

#include "core/time/TimerList.h"
#include "engine/base/Callback.h"

namespace core {

// Both follow the module's clock, in milliseconds.

/// Ends once, at a time of the clock.
struct ClockTimer : TimerBase {
    engine::Callback<void(int id)> complete;
    double endTime = 0;

    void Clear() { *this = {}; }
    static void Describe(engine::TypeBuilder<ClockTimer>& type) { type.Name("GameFrame.ClockTimer"); }
};

/// Tells every few seconds, milliseconds or minutes what is left of a countdown; 0 without one.
struct EveryRecord : TimerBase {
    engine::Callback<void(int id, int remaining)> handle;
    int maxTime = 1;
    double curTime = 0;
    std::optional<double> endTime;

    /// What is over a period is dropped.
    void Call(int remaining, double elapsed)
    {
        curTime += elapsed;
        if (curTime < maxTime) return;
        curTime = 0;
        handle(id, remaining);
    }
    void Clear() { *this = {}; }
    static void Describe(engine::TypeBuilder<EveryRecord>& type) { type.Name("GameFrame.EveryRecord"); }
};

}  // namespace core
