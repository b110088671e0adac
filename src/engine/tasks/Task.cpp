/*
 * Carries a task through its life: resuming it, ending it from outside and freeing its coroutine
 * frame. A finished task keeps its frame while a `TaskHandle` refers to it, for the value or
 * error; without one it is freed at once. Those who await a task are moved to a local list first
 * and resumed last, since they may free the task or its handle.
 */
#include "engine/tasks/Task.h"

#include "engine/base/Log.h"

namespace engine {
namespace detail {

// Each is popped before it is resumed, as it lies in a frame that the call may free.
void ResumeAll(LinkedList<Awaiter>& waiting)
{
    while (Awaiter* awaiter = waiting.PopFirst()) awaiter->task->Resume();
}

void TaskState::BelongTo(const TaskOwner& owner) { owner.tasks.Append(*this); }

void TaskState::Resume()
{
    running = true;
    coroutine.resume();
}

void TaskState::Pause()
{
    running = false;
    if (stopped) Stop();
}

void TaskState::Stop()
{
    LinkedList<Awaiter> waiting;
    End(waiting);
    ResumeAll(waiting);
}

void TaskState::End(LinkedList<Awaiter>& waiting)
{
    if (finished) return;
    // Leaving the owner even while still running lets the loop in `StopTasksOf` come to an end.
    Leave();
    if (running) {
        stopped = true;
        return;
    }
    if (handle) {
        waiting.Take(handle->awaiters);
        handle->state = nullptr;
    }
    coroutine.destroy();
}

void TaskState::Finish()
{
    running = false;
    finished = true;
    Leave();
    if (handle) {
        LinkedList<Awaiter> waiting;
        waiting.Take(handle->awaiters);
        return ResumeAll(waiting);  // the first of them may drop the handle, and this with it
    }
    if (error) Log::Exception("task", error);
    coroutine.destroy();
}

TaskHandle& TaskHandle::operator=(TaskHandle&& other) noexcept
{
    if (this == &other) return *this;
    Drop();
    state = std::exchange(other.state, nullptr);
    awaiters.Take(other.awaiters);
    if (state) state->handle = this;
    return *this;
}

void TaskHandle::Drop()
{
    TaskState* dropped = std::exchange(state, nullptr);
    if (!dropped) return;
    dropped->handle = nullptr;
    if (dropped->finished) {
        if (dropped->error) Log::Exception("task", dropped->error);
        dropped->coroutine.destroy();
    } else if (!dropped->IsLinked()) {
        dropped->Stop();  // nobody else keeps it
    }
}

void TaskHandle::Check() const
{
    // Taken out as it is thrown, so that `Drop` doesn't log it, too.
    if (state && state->error) std::rethrow_exception(std::exchange(state->error, nullptr));
}

}  // namespace detail

void TaskOwner::StopTasksOf(std::span<TaskOwner* const> owners)
{
    // Nobody goes on until the tasks of all owners have ended or, if running, been marked.
    LinkedList<detail::Awaiter> waiting;
    for (const TaskOwner* owner : owners)
        while (detail::TaskState* task = owner->tasks.First()) task->End(waiting);
    detail::ResumeAll(waiting);
}

}  // namespace engine
