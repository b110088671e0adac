#pragma once

#include <concepts>
#include <exception>

#include "engine/base/Clock.h"
#include "engine/tasks/Cancel.h"
#include "engine/tasks/Task.h"

namespace engine {

/// When a frame resumes those who wait.
enum class WaitPhase { Update, EndOfFrame };

/// One thing that a task waits for. It stands in the task's own frame, so waiting allocates nothing.
class Wait : public Link {
public:
    static constexpr bool kIsWait = true;

    Wait(CancelToken token, WaitPhase phase = WaitPhase::Update) : token(std::move(token)), phase(phase) {}
    virtual ~Wait() = default;

    bool await_ready() { return token.Cancelled() || IsOverAtOnce(); }
    template <class Promise>
    [[gnu::noinline]] void await_suspend(std::coroutine_handle<Promise> coroutine)
    {
        Begin(coroutine.promise());
    }
    /// True for "go on", false if it was cancelled.
    bool await_resume()
    {
        if (error) std::rethrow_exception(error);
        return !token.Cancelled();
    }

protected:
    virtual bool IsOverAtOnce() { return false; }
    virtual bool IsOver() = 0;  ///< asked once a frame, from the next one on

private:
    friend class TaskLoop;
    void Begin(detail::TaskState& task);
    bool IsDue() noexcept;

    CancelToken token;
    WaitPhase phase;
    std::int64_t beganInFrame = 0;
    detail::TaskState* task = nullptr;
    std::exception_ptr error;
};

/// Wakes the waiting tasks, in the order in which they began to wait. Waits that begin meanwhile stand until the next
/// frame.
class TaskLoop : public Single<TaskLoop> {
public:
    void Run(WaitPhase phase);
    /// Tasks that wait for the loop; those that wait for another task aren't counted.
    std::size_t WaitingCount() const { return waits[0].Count() + waits[1].Count(); }

private:
    friend class Wait;
    LinkedList<Wait> waits[2];
};

/// Waits for n frames; 0 goes on at once.
class Frames : public Wait {
public:
    explicit Frames(int count, CancelToken token = {}) : Wait(std::move(token)), left(count) {}

protected:
    bool IsOverAtOnce() override { return left <= 0; }
    bool IsOver() override { return --left <= 0; }

private:
    int left;
};

class NextFrame : public Frames {
public:
    explicit NextFrame(CancelToken token = {}) : Frames(1, std::move(token)) {}
};

/// After drawing. Begun in that very phase, it ends one frame later.
class EndOfFrame : public Wait {
public:
    explicit EndOfFrame(CancelToken token = {}) : Wait(std::move(token), WaitPhase::EndOfFrame) {}

protected:
    bool IsOver() override { return true; }
};

/// Waits for a time, at least until the next frame.
template <double (*Now)()>
class TimeWait : public Wait {
public:
    explicit TimeWait(double seconds, CancelToken token = {}) : Wait(std::move(token)), end(Now() + seconds) {}

protected:
    // Frame times are sums of fractions: a wait of 0.5 s is over after 30 frames of 1/60 s.
    bool IsOver() override { return Now() >= end - 1e-6; }

private:
    double end;
};
using Seconds = TimeWait<&Clock::Scaled>;
using UnscaledSeconds = TimeWait<&Clock::Unscaled>;
using RealSeconds = TimeWait<&Clock::Real>;

/// Waits until the condition holds; it is tested at once and then once a frame.
template <std::predicate Condition>
class Until : public Wait {
public:
    explicit Until(Condition condition, CancelToken token = {})
        : Wait(std::move(token)), condition(std::move(condition))
    {
    }

protected:
    bool IsOverAtOnce() override { return condition(); }
    bool IsOver() override { return condition(); }

private:
    Condition condition;
};

/// Waits for anything that can say that it is done: a load, a request, a tween. It is held by value: a pointer, a
/// `Ref` (one that reads none is done) or a shared pointer.
template <class Thing>
auto Done(Thing thing, CancelToken token = {})
{
    return Until([thing = std::move(thing)] { return !thing || thing->Done(); }, std::move(token));
}

}  // namespace engine
