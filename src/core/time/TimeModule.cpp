#include "core/time/TimeModule.h"

#include <fmt/format.h>

#include "core/frame/GameFrameWorkMono.h"
#include "core/log/CLog.h"
#include "core/messages/GlobalEventType.h"
#include "core/time/TimeHelper.h"
#include "engine/base/Clock.h"
#include "engine/base/FrameworkException.h"

namespace core {
namespace {

constexpr double kSecond = 1000;
constexpr double kMinute = 60 * kSecond;

double ModuleTime(engine::DateTime local)
{
    return static_cast<double>(local - TimeModule::StartTime) + TimeModule::ServerOffsetMs;
}

int SecondsToMidnight(int days)
{
    const engine::DateTime midnight = TimeHelper::Now().Date().AddDays(days);
    return static_cast<int>((midnight - TimeModule::StartTime) / 1000);
}

/// Deadlines may lie further ahead than an int reaches.
int ToInt(double value)
{
    constexpr double kLargest = std::numeric_limits<int>::max();
    return static_cast<int>(std::clamp(value, -kLargest, kLargest));
}

}  // namespace

// --- the module ------------------------------------------------------------------------------------------------

void TimeModule::Init(Arguments)
{
    StartTime = Epoch;
    nextTimerId = 0;
    lastSecondMark = lastMinuteMark = 0;
    Ready();
}

void TimeModule::Start()
{
    listeners.Add<&TimeModule::OnGamePause>(this, GlobalEventType::NewGamePause);
    listeners.Add<&TimeModule::OnGameFocus>(this, GlobalEventType::GameFocus);
    IsRunning = GameFrameWorkMono::GetInstance().HasFocus;  // it may have changed while nobody listened
}

void TimeModule::Update(float elapsed, float realElapsed)
{
    realtimeAtUpdate = engine::Clock::Real();
    UpdateClockTimers(GetNowTime());
    UpdateLoopTimers({elapsed, realElapsed});
    UpdateFrameTimers({elapsed, realElapsed});
}

void TimeModule::Shutdown()
{
    listeners.Clear();
    countdowns.Clear();
    for (EveryList* list : {&everySecond, &everyMilli, &everyMinute}) list->Clear();
    loopTimers.Clear();
    pendingLoopRemovals.clear();
    for (auto* list : {&frameTimers, &frameSecondTimers, &frameMinuteTimers}) list->Clear();
    pendingFrameRemovals.clear();
    nextTimerId = 0;
    lastSecondMark = lastMinuteMark = 0;
    Initialized = false;
}

// --- the clock -------------------------------------------------------------------------------------------------

double TimeModule::GetNowTime()
{
    NowStamp = TimeHelper::Now();
    return ModuleTime(NowStamp);
}

std::int64_t TimeModule::GetNowTimeLong()
{
    NowStamp = TimeHelper::Now();
    return (NowStamp - StartTime) / 1000;
}

int TimeModule::GetToDayZeroTime() { return SecondsToMidnight(1); }
int TimeModule::GetNextDayTwoTime() { return SecondsToMidnight(2); }

void TimeModule::SetStartTime(int year, int month, int day) { StartTime = engine::DateTime(year, month, day); }

void TimeModule::SetServerTime(double seconds)
{
    if (!std::exchange(IsServerTimeSet, true)) lastSecondMark = 0;
    ServerOffsetMs = seconds * kSecond - static_cast<double>(TimeHelper::Now() - StartTime);
}

// --- clock timers ----------------------------------------------------------------------------------------------

int TimeModule::SetCountDown(int seconds, CompleteHandler complete, EveryHandle every)
{
    return AddCountdown(GetNowTime() + seconds * kSecond, std::move(complete), std::move(every), everySecond);
}

int TimeModule::SetCountDownByMillisecond(int milliseconds, CompleteHandler complete, EveryHandle every)
{
    return AddCountdown(GetNowTime() + milliseconds, std::move(complete), std::move(every), everyMilli);
}

int TimeModule::SetDeadLine(int seconds, CompleteHandler complete, EveryHandle every)
{
    return AddCountdown(seconds * kSecond, std::move(complete), std::move(every), everySecond);
}

int TimeModule::SetDeadLineMs(double milliseconds, CompleteHandler complete, EveryHandle every)
{
    return AddCountdown(milliseconds, std::move(complete), std::move(every), everySecond);
}

int TimeModule::SetDeadLineStr(std::string_view seconds, CompleteHandler complete, EveryHandle every)
{
    const auto number = engine::ParseNumber(seconds);
    if (!number) throw engine::FrameworkException(fmt::format("'{}' is no number of seconds.", seconds));
    return AddCountdown(*number * kSecond, std::move(complete), std::move(every), everySecond);
}

int TimeModule::SetEveryMinute(EveryHandle every, int count)
{
    if (everyMinute.Empty()) lastMinuteMark = GetNowTime();  // the first one waits for its whole minute
    return AddEvery(everyMinute, std::move(every), count);
}

int TimeModule::AddCountdown(double endTime, CompleteHandler complete, EveryHandle every, EveryList& unit)
{
    if (!complete) return -1;
    ClockTimer& timer = countdowns.Add(++nextTimerId);
    timer.complete = std::move(complete);
    timer.endTime = endTime;
    if (every) {
        EveryRecord& record = unit.Add(timer.id);
        record.handle = std::move(every);
        record.endTime = endTime;
    }
    return timer.id;
}

int TimeModule::AddEvery(EveryList& unit, EveryHandle every, int count)
{
    if (!every) return -1;
    EveryRecord& record = unit.Add(++nextTimerId);
    record.handle = std::move(every);
    record.maxTime = count;
    return record.id;
}

void TimeModule::RemoveTime(int id)
{
    countdowns.Remove(id);
    for (EveryList* list : {&everySecond, &everyMilli, &everyMinute}) list->Remove(id);
}

void TimeModule::UpdateClockTimers(double now)
{
    countdowns.Settle();
    for (EveryList* list : {&everySecond, &everyMilli, &everyMinute}) list->Settle();

    countdowns.Each([&](const ClockTimer& timer) {
        if (timer.endTime > now) return;
        RemoveTime(timer.id);  // first: even one that throws ends once only
        timer.complete(timer.id);
    });
    // A clock that was set back begins anew.
    for (double* mark : {&lastSecondMark, &lastMilliMark, &lastMinuteMark}) *mark = std::min(*mark, now);
    if (now - lastSecondMark >= kSecond) CallEvery(everySecond, kSecond, now, lastSecondMark);
    if (now > lastMilliMark) CallEvery(everyMilli, 1, now, lastMilliMark);
    if (now - lastMinuteMark >= kMinute) CallEvery(everyMinute, kMinute, now, lastMinuteMark);
}

void TimeModule::CallEvery(const EveryList& unit, double milliseconds, double now, double& mark)
{
    const double elapsed = (now - std::exchange(mark, now)) / milliseconds;
    unit.Each([&](EveryRecord& record) {
        const double remaining = record.endTime ? *record.endTime - now : 0;
        record.Call(ToInt(remaining / milliseconds), elapsed);
    });
}

// --- loop timers -----------------------------------------------------------------------------------------------

int TimeModule::AddLoopTimer(int step, bool useGamePause, IntHandler handler, bool start, bool useTimeScale)
{
    FloatHandler inWholeSeconds = [handler = std::move(handler)](float seconds) { handler(static_cast<int>(seconds)); };
    return AddLoopTimer(static_cast<float>(step), useGamePause, useTimeScale, start, std::move(inWholeSeconds));
}

int TimeModule::AddLoopTimer(float step, bool useGamePause, bool useTimeScale, bool, FloatHandler handler)
{
    LoopTimer& timer = loopTimers.Add(++nextTimerId);
    timer.step = step;
    timer.UseGamePause = useGamePause;
    timer.UseTimeScale = useTimeScale;
    timer.handler = std::move(handler);
    CLog::Log(fmt::format("当前循环计时器个数：{}", loopTimers.ActiveCount()));
    return timer.id;
}

LoopTimer* TimeModule::FindLoopTimer(int id, std::string_view operation) const
{
    LoopTimer* timer = loopTimers.Find(id);
    if (!timer) CLog::Warning(fmt::format("{}，未找到对应ID[{}]的数据类", operation, id));
    return timer;
}

void TimeModule::RemoveLoopTimer(int id, const IntHandler& handler)
{
    pendingLoopRemovals.push_back(id);
    if (const LoopTimer* timer = loopTimers.Find(id)) handler(static_cast<int>(timer->Elapsed));
}

void TimeModule::PauseLoopTimer(int id, const IntHandler& handler)
{
    LoopTimer* timer = FindLoopTimer(id, "PauseLoopTimer");
    if (!timer) return;
    timer->IsPaused = true;
    handler(static_cast<int>(timer->Elapsed));
}

void TimeModule::PlayLoopTimer(int id)
{
    if (LoopTimer* timer = FindLoopTimer(id, "PlayLoopTimer错误")) timer->IsPaused = false;
}

void TimeModule::ResetLoopTimer(int id, bool resetTotal)
{
    if (LoopTimer* timer = FindLoopTimer(id, "ResetLoopTimer")) timer->ResetTimer(resetTotal);
}

int TimeModule::GetLoopTimerValue(int id) const
{
    const LoopTimer* timer = FindLoopTimer(id, "GetLoopTimerValue");
    return timer ? static_cast<int>(timer->TotalTime) : 0;
}

void TimeModule::UpdateLoopTimers(const FrameTimes& times)
{
    for (const int id : pendingLoopRemovals)
        if (!loopTimers.Remove(id)) CLog::Warning(fmt::format("RemoveLoopTimer，未找到对应ID[{}]的数据类", id));
    pendingLoopRemovals.clear();
    loopTimers.Settle();

    if (!IsRunning) return;
    loopTimers.Each([&](LoopTimer& timer) { timer.AddTimes(times); });
    loopTimers.Each([](LoopTimer& timer) { timer.Check(); });
}

void TimeModule::OnGamePause(bool paused, PauseSource)
{
    if (paused) loopTimers.Each([](LoopTimer& timer) { timer.GamePause(); });
}

// --- frame timers ----------------------------------------------------------------------------------------------

int TimeModule::AddFrameTimer(float duration, bool useTimeScale, engine::Callback<void()> onComplete,
                              FloatHandler onProgress, engine::Callback<void()> everySecond)
{
    FrameTimer& timer = frameTimers.Add(++nextTimerId);
    timer.Duration = duration;
    timer.UseTimeScale = useTimeScale;
    timer.OnComplete = std::move(onComplete);
    timer.OnProgress = std::move(onProgress);
    if (everySecond) AddRepeating(frameSecondTimers, timer.id, 1, useTimeScale, std::move(everySecond));
    return timer.id;
}

int TimeModule::AddFrameEverySecondTimer(bool useTimeScale, engine::Callback<void()> handler)
{
    AddRepeating(frameSecondTimers, ++nextTimerId, 1, useTimeScale, std::move(handler));
    return nextTimerId;
}

int TimeModule::AddFrameEveryMinuteTimer(bool useTimeScale, engine::Callback<void()> handler)
{
    AddRepeating(frameMinuteTimers, ++nextTimerId, 60, useTimeScale, std::move(handler));
    return nextTimerId;
}

void TimeModule::AddRepeating(TimerList<FrameTimer>& list, int id, float seconds, bool useTimeScale,
                              engine::Callback<void()> handler)
{
    FrameTimer& timer = list.Add(id);
    timer.Duration = seconds;
    timer.UseTimeScale = useTimeScale;
    timer.IsRepeat = true;
    timer.OnComplete = std::move(handler);
}

void TimeModule::UpdateFrameTimers(const FrameTimes& times)
{
    for (auto* list : {&frameTimers, &frameSecondTimers, &frameMinuteTimers}) {
        for (const int id : pendingFrameRemovals) list->Remove(id);
        list->Settle();
    }
    pendingFrameRemovals.clear();

    if (!IsRunning) return;
    frameSecondTimers.Each([&](FrameTimer& timer) { timer.AddTimer(times); });
    frameTimers.Each([&](FrameTimer& timer) {
        timer.AddTimer(times);
        if (timer.isComplete) pendingFrameRemovals.push_back(timer.id);
    });
    frameMinuteTimers.Each([&](FrameTimer& timer) { timer.AddTimer(times); });
}

}  // namespace core
