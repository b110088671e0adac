/*
 * Gathers unscaled frame time in two sums, the running step and the total, and hands both to the
 * callback as whole seconds.
 */
#include "sdk/reports/Timer.h"

#include "core/log/CLog.h"
#include "engine/base/Clock.h"

namespace sdk {
namespace {

constexpr float kStep = 30, kLongestFrame = 1;

}  // namespace

void Timer::Start()
{
    Reset();
    paused = false;
    started = true;
}

void Timer::Stop()
{
    if (!started) return;
    // Comes before total is cleared, because the callback is given the total as well.
    RunStep();
    paused = started = false;
    total = 0;
}

void Timer::Pause()
{
    if (!started) return;
    paused = true;
    RunStep();
}

void Timer::Update()
{
    const float passed = engine::Clock::UnscaledDelta();
    // A frame of 1.2 seconds is dropped whole, not cut to 1.
    if (!started || paused || passed > kLongestFrame) return;
    step += passed;
    total += passed;
    if (step >= kStep) RunStep();
}

void Timer::RunStep()
{
    const int seconds = StepTime();
    // The fraction is lost to the step but stays in total: at 30.4 the callback gets 30 and the
    // next step starts from 0.
    step = 0;
    if (seconds == 0) return core::CLog::Warning("上报：计时器步长为0，不触发回调");
    TriggerTimerStep(seconds, TotalTime());
}

}  // namespace sdk
