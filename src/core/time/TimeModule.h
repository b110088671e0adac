#pragma once

#include "core/frame/GameFrameModule.h"
#include "core/messages/MessageListeners.h"
#include "core/time/ClockTimers.h"
#include "core/time/FrameTimers.h"
#include "engine/base/DateTime.h"

namespace core {

enum class PauseSource;

/// The game's clock and all timers of framework and game. Every timer has a number from one count; handlers may add
/// and remove timers of any kind.
///
/// - *Clock timers* follow the device's clock: what was due while the program was away ends at the next update.
/// - *Loop timers* and *frame timers* count the time of frames, and none while the application has no focus. Both are
///   added and removed at the start of the next update.
class TimeModule : public GameFrameModule {
public:
    static void Describe(engine::TypeBuilder<TimeModule>& type) { type.Name("GameFrame.TimeModule"); }

    int Priority() const override { return ModulePriority::TimeModule; }
    void Init(Arguments) override;
    void Start() override;
    void Update(float elapsed, float realElapsed) override;
    void Shutdown() override;

    // --- the clock: milliseconds since its start, on the device's local clock unless the server's time is known
    static constexpr engine::DateTime Epoch = engine::DateTime::FromUnixMilliseconds(8 * 3'600'000);
    static inline engine::DateTime StartTime = Epoch;
    static inline engine::DateTime NowStamp;  ///< the local time as last asked for
    static inline double ServerOffsetMs = 0;
    static inline bool IsServerTimeSet = false;
    static inline bool IsRunning = true;  ///< the application has focus

    static double GetNowTime();
    static std::int64_t GetNowTimeLong();  ///< whole seconds, without the server's part
    static int GetNowTimeInt() { return static_cast<int>(GetNowTimeLong()); }
    double RealtimeSinceStartup() const { return realtimeAtUpdate * 1000; }  ///< milliseconds, as of the last update
    static int GetToDayZeroTime();   ///< seconds of the clock at the coming midnight
    static int GetNextDayTwoTime();  ///< and at the one after
    static void SetStartTime(int year, int month, int day);
    void SetServerTime(double seconds);

    // --- clock timers. Each gives its number, or −1 if the handler it is for is missing.
    using CompleteHandler = engine::Callback<void(int id)>;
    using EveryHandle = engine::Callback<void(int id, int remaining)>;

    int SetCountDown(int seconds, CompleteHandler complete, EveryHandle every = {});
    int SetCountDownByMillisecond(int milliseconds, CompleteHandler complete, EveryHandle every = {});
    int SetDeadLine(int seconds, CompleteHandler complete, EveryHandle every = {});
    int SetDeadLineMs(double milliseconds, CompleteHandler complete, EveryHandle every = {});
    int SetDeadLineStr(std::string_view seconds, CompleteHandler complete, EveryHandle every = {});
    int SetEverySecond(EveryHandle every, int count = 1) { return AddEvery(everySecond, std::move(every), count); }
    int SetEveryMilliSecond(EveryHandle every, int count) { return AddEvery(everyMilli, std::move(every), count); }
    int SetEveryMinute(EveryHandle every, int count = 1);
    void RemoveTime(int id);  ///< at once

    // --- loop timers. They run from the start on, whatever `start` says.
    using IntHandler = engine::Callback<void(int seconds)>;
    using FloatHandler = engine::Callback<void(float seconds)>;

    int AddLoopTimer(int step, bool useGamePause, IntHandler handler, bool start, bool useTimeScale);
    int AddLoopTimer(int step, IntHandler handler, bool start, bool useTimeScale)
    {
        return AddLoopTimer(step, false, std::move(handler), start, useTimeScale);
    }
    int AddLoopTimer(float step, bool useGamePause, bool useTimeScale, bool start, FloatHandler handler);
    /// The handler is told at once what was counted since the last step.
    void RemoveLoopTimer(int id, const IntHandler& handler = {});
    void PauseLoopTimer(int id, const IntHandler& handler = {});
    void PlayLoopTimer(int id);
    void ResetLoopTimer(int id, bool resetTotal);
    int GetLoopTimerValue(int id) const;  ///< all seconds counted

    // --- frame timers
    int AddFrameTimer(float duration, bool useTimeScale, engine::Callback<void()> onComplete,
                      FloatHandler onProgress = {}, engine::Callback<void()> everySecond = {});
    int AddFrameEverySecondTimer(bool useTimeScale, engine::Callback<void()> handler);
    int AddFrameEveryMinuteTimer(bool useTimeScale, engine::Callback<void()> handler);
    void RemoveFrameTimer(int id) { pendingFrameRemovals.push_back(id); }

private:
    using EveryList = TimerList<EveryRecord>;
    int AddCountdown(double endTime, CompleteHandler complete, EveryHandle every, EveryList& unit);
    int AddEvery(EveryList& unit, EveryHandle every, int count);
    void UpdateClockTimers(double now);
    static void CallEvery(const EveryList& unit, double milliseconds, double now, double& mark);

    LoopTimer* FindLoopTimer(int id, std::string_view operation) const;
    void UpdateLoopTimers(const FrameTimes& times);
    void UpdateFrameTimers(const FrameTimes& times);
    static void AddRepeating(TimerList<FrameTimer>& list, int id, float seconds, bool useTimeScale,
                             engine::Callback<void()> handler);

    void OnGamePause(bool paused, PauseSource);
    void OnGameFocus(bool focused) { IsRunning = focused; }

    MessageListeners listeners;
    int nextTimerId = 0;
    double realtimeAtUpdate = 0;

    TimerList<ClockTimer> countdowns;
    EveryList everySecond, everyMilli, everyMinute;
    double lastSecondMark = 0, lastMilliMark = 0, lastMinuteMark = 0;

    TimerList<LoopTimer> loopTimers;
    std::vector<int> pendingLoopRemovals;
    TimerList<FrameTimer> frameTimers, frameSecondTimers, frameMinuteTimers;
    std::vector<int> pendingFrameRemovals;
};

}  // namespace core
