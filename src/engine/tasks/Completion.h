#pragma once

#include <memory>
#include <optional>

#include "engine/tasks/Task.h"

namespace engine {

/// What a callback answers later, for a task to await. Copies share one answer.
///
///     Completion<int> price;
///     store.Ask([price](int value) mutable { price.Set(value); });
///     int value = co_await price.Wait();
template <class T>
class Completion {
    struct State {
        std::optional<T> value;
        LinkedList<detail::Awaiter> awaiters;
    };

public:
    bool Done() const { return state->value.has_value(); }
    /// The first answer counts. Those who wait go on in this very call.
    void Set(T value)
    {
        if (Done()) return;
        const auto keep = state;
        keep->value = std::move(value);
        LinkedList<detail::Awaiter> waiting;
        waiting.Take(keep->awaiters);
        detail::ResumeAll(waiting);
    }

    class Awaited {
    public:
        static constexpr bool kIsWait = true;
        bool await_ready() { return state->value.has_value(); }
        template <class Promise>
        [[gnu::noinline]] void await_suspend(std::coroutine_handle<Promise> coroutine)
        {
            awaiter.task = &coroutine.promise();
            state->awaiters.Append(awaiter);
            coroutine.promise().Pause();
        }
        T await_resume() { return *state->value; }

    private:
        friend class Completion;
        explicit Awaited(std::shared_ptr<State> state) : state(std::move(state)) {}
        std::shared_ptr<State> state;
        detail::Awaiter awaiter;
    };
    Awaited Wait() const { return Awaited(state); }

private:
    std::shared_ptr<State> state = std::make_shared<State>();
};

}  // namespace engine
