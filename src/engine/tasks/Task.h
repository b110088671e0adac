#pragma once

#include <coroutine>
#include <exception>
#include <optional>
#include <span>
#include <type_traits>
#include <utility>

#include "engine/base/LinkedList.h"
#include "engine/base/Ref.h"

namespace engine {

// Steps that take time. A task is a coroutine that the frame loop resumes on the main thread:
//
//     Task<bool> Waiter::Bring(Food food)                      // belongs to the waiter and ends with it
//     {
//         if (!co_await MoveTo(food.place)) co_return false;   // another task: its value
//         co_await Seconds(0.5f);                              // a wait
//         co_return true;
//     }
//
// It runs inside the call that starts it up to its first real wait, and may be over by then.
//
// Its owner is the object whose member it is, or else the first `TaskOwner` among its arguments. It goes on when the
// returned `Task` is dropped, and ends silently with its owner. A task without an owner lives as long as its `Task`:
// await it, or keep it.
//
// Arguments are taken by value, apart from the owner. A lambda coroutine captures nothing.

template <class T = void>
class Task;
class TaskOwner;

namespace detail {

class TaskHandle;
struct Awaiter;

/// The coroutine's side of a task, and its place among the tasks of its owner.
class TaskState : public Link {
public:
    void Resume();
    /// Ends the task from outside. A task that is running right now goes on to its next wait.
    void Stop();
    /// Called as the coroutine begins to wait. Ends it here if it was stopped while it ran: then it is gone.
    void Pause();
    /// Called when the coroutine has run to its end. May free it.
    void Finish();

protected:
    TaskState() = default;
    ~TaskState() = default;
    void BelongTo(const TaskOwner& owner);

    std::coroutine_handle<> coroutine;
    std::exception_ptr error;

private:
    friend class TaskHandle;
    friend class engine::TaskOwner;
    void End(LinkedList<Awaiter>& waiting);

    TaskHandle* handle = nullptr;
    bool running = true;
    bool stopped = false;
    bool finished = false;
};

/// Who awaits a task: a place in the awaited one's list, inside the frame of the awaiting one.
struct Awaiter : Link {
    TaskState* task = nullptr;
};

/// Lets all of them go on. Each may end others that still stand in the list: those leave it by themselves.
void ResumeAll(LinkedList<Awaiter>& waiting);

/// The part of `Task` that doesn't depend on its value.
class TaskHandle {
public:
    bool Done() const { return !state || state->finished; }
    bool Cancelled() const { return !state; }
    bool Failed() const { return state && state->finished && state->error; }
    void Stop()
    {
        if (state) state->Stop();
    }

protected:
    explicit TaskHandle(TaskState* state) : state(state) { state->handle = this; }
    TaskHandle(TaskHandle&& other) noexcept { *this = std::move(other); }
    TaskHandle& operator=(TaskHandle&& other) noexcept;
    ~TaskHandle() { Drop(); }
    void Drop();
    /// Throws what the task has thrown.
    void Check() const;

    friend class TaskState;
    template <class T>
    friend struct TaskAwait;
    TaskState* state = nullptr;
    LinkedList<Awaiter> awaiters;
};

// No `await_suspend` is ever inlined: up to version 16, clang may keep the variables of an inlined one in the frame of
// the coroutine, and here that may be gone when the call returns.
struct FinalWait {
    bool await_ready() noexcept { return false; }
    template <class Promise>
    [[gnu::noinline]] void await_suspend(std::coroutine_handle<Promise> coroutine) noexcept
    {
        coroutine.promise().Finish();
    }
    void await_resume() noexcept {}
};

template <class T>
struct TaskAwait {
    Task<T>& task;
    Awaiter awaiter;

    bool await_ready() { return task.Done(); }
    template <class Promise>
    [[gnu::noinline]] void await_suspend(std::coroutine_handle<Promise> coroutine)
    {
        awaiter.task = &coroutine.promise();
        task.awaiters.Append(awaiter);
        coroutine.promise().Pause();
    }
    auto await_resume() { return task.Take(); }
};

class PromiseBase : public TaskState {
public:
    std::suspend_never initial_suspend() noexcept { return {}; }
    FinalWait final_suspend() noexcept { return {}; }
    void unhandled_exception() noexcept { error = std::current_exception(); }

    template <class T>
    TaskAwait<T> await_transform(Task<T>&& task)
    {
        return {task, {}};
    }
    template <class T>
    TaskAwait<T> await_transform(Task<T>& task)
    {
        return {task, {}};
    }
    template <class Wait>
        requires std::remove_cvref_t<Wait>::kIsWait
    Wait&& await_transform(Wait&& wait)
    {
        return std::forward<Wait>(wait);
    }

protected:
    PromiseBase() = default;
    /// What the coroutine was called with: the object whose member it is comes first.
    template <class First, class... Rest>
    explicit PromiseBase(First& first, Rest&... rest)
    {
        BelongToFirstOwner(first, rest...);
    }

private:
    void BelongToFirstOwner() {}
    template <class First, class... Rest>
    void BelongToFirstOwner(First& first, Rest&... rest)
    {
        if constexpr (std::is_base_of_v<TaskOwner, First>)
            BelongTo(first);
        else
            BelongToFirstOwner(rest...);
    }
};

template <class T>
struct Promise : PromiseBase {
    Promise() = default;
    template <class First, class... Rest>
    explicit Promise(First& first, Rest&... rest) : PromiseBase(first, rest...)
    {
    }
    Task<T> get_return_object();
    void return_value(T result) { value.emplace(std::move(result)); }
    std::optional<T> value;
};

template <>
struct Promise<void> : PromiseBase {
    Promise() = default;
    template <class First, class... Rest>
    explicit Promise(First& first, Rest&... rest) : PromiseBase(first, rest...)
    {
    }
    Task<void> get_return_object();
    void return_void() {}
};

}  // namespace detail

/// Awaiting one gives its value; the type's empty value if it was ended from outside (`Cancelled` tells the
/// difference); or throws what the task has thrown. Errors that nobody awaits go to the log.
template <class T>
class Task : public detail::TaskHandle {
public:
    using promise_type = detail::Promise<T>;

    /// The value of a task that is done; it can be taken once.
    T Take()
    {
        Check();
        auto* promise = static_cast<promise_type*>(state);
        return promise && promise->value ? *std::exchange(promise->value, std::nullopt) : T();
    }

private:
    friend promise_type;
    using TaskHandle::TaskHandle;
};

/// Awaiting one is true for "go on", and false if it was ended from outside, as a wait is.
template <>
class Task<void> : public detail::TaskHandle {
public:
    using promise_type = detail::Promise<void>;

    bool Take()
    {
        Check();
        return !Cancelled();
    }

private:
    friend promise_type;
    using TaskHandle::TaskHandle;
};

template <class T>
Task<T> detail::Promise<T>::get_return_object()
{
    coroutine = std::coroutine_handle<Promise>::from_promise(*this);
    return Task<T>(this);
}

inline Task<void> detail::Promise<void>::get_return_object()
{
    coroutine = std::coroutine_handle<Promise>::from_promise(*this);
    return Task<void>(this);
}

/// Whose tasks end with it: scene objects, components, windows, controls.
class TaskOwner : public Tracked {
public:
    TaskOwner() = default;
    TaskOwner(const TaskOwner& other) : Tracked(other) {}
    TaskOwner& operator=(const TaskOwner&) { return *this; }
    ~TaskOwner() override { StopTasks(); }

    /// Ends all of them where they wait. Whoever awaited one of them goes on with *cancelled* once all have ended.
    /// Classes whose tasks clean up after themselves call this first thing in their destructor.
    void StopTasks()
    {
        TaskOwner* own = this;
        StopTasksOf({&own, 1});
    }
    /// The same for several of them: whoever awaited a task of one finds those of the others ended, too.
    static void StopTasksOf(std::span<TaskOwner* const> owners);

private:
    friend class detail::TaskState;
    mutable LinkedList<detail::TaskState> tasks;
};

}  // namespace engine
