/*
 * Parks a suspended task in the list of its phase; each run of that phase resumes the tasks whose
 * wait is over, cancelled or failed and keeps the rest in order.
 */
#include "engine/tasks/Wait.h"

namespace engine {

void Wait::Begin(detail::TaskState& waiting)
{
    task = &waiting;
    beganInFrame = Clock::Frame();
    TaskLoop::Get().waits[static_cast<int>(phase)].Append(*this);
    waiting.Pause();
}

bool Wait::IsDue() noexcept
{
    if (token.Cancelled()) return true;
    if (phase == WaitPhase::Update && beganInFrame == Clock::Frame()) return false;
    try {
        return IsOver();
    } catch (...) {
        error = std::current_exception();  // belongs to whoever waits
        return true;
    }
}

void TaskLoop::Run(WaitPhase phase)
{
    LinkedList<Wait>& all = waits[static_cast<int>(phase)];
    LinkedList<Wait> pass, kept;
    pass.Take(all);
    while (Wait* wait = pass.First()) {
        if (wait->IsDue()) {
            // Leaves the list first: resuming may destroy the wait, which stands in the task's
            // frame.
            wait->Leave();
            wait->task->Resume();
        } else {
            kept.Append(*wait);
        }
    }
    kept.Take(all);  // those that began meanwhile stand behind the older ones
    all.Take(kept);
}

}  // namespace engine
