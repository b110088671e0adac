/*
 * Runs saves in the order of their calls, on this thread or another. A later save joins the back
 * of Running and waits for the one before it. EndUntil waits for those at the front and reports
 * failures, either for End or when the delay is over.
 */
#include "core/files/SaveQueue.h"

#include <deque>
#include <future>

#include "core/frame/UpdateManager.h"
#include "engine/tasks/Wait.h"

namespace core {
namespace {

constexpr double kSecondsUntilTold = 5;

struct LaterSave {
    std::int64_t number;
    std::shared_future<bool> isWritten;
    std::function<void()> onFailure;
};

/// Those that haven't been told of. At the end of the program it waits until they are written.
std::deque<LaterSave>& Running()
{
    static std::deque<LaterSave> saves;
    return saves;
}

std::int64_t lastNumber = 0;

void EndUntil(std::int64_t number)
{
    // Numbers rise along the queue, so a timer whose save End has already dealt with finds nothing
    // to do.
    while (!Running().empty() && Running().front().number <= number) {
        // Taken out before onFailure runs, since that may save again and come back here.
        const LaterSave first = std::move(Running().front());
        Running().pop_front();
        if (!first.isWritten.get()) first.onFailure();
    }
}

engine::Task<> EndInTime(UpdateManager&, std::int64_t number)
{
    co_await engine::UnscaledSeconds(kSecondsUntilTold);
    EndUntil(number);
}

}  // namespace

bool SaveQueue::Save(When when, std::function<bool()> write, std::function<void()> onFailure)
{
    if (when == When::Now) {
        // Earlier saves must be written first, or an older text could replace this one.
        End();
        const bool isWritten = write();
        if (!isWritten) onFailure();
        return isWritten;
    }
    const auto before = Running().empty() ? std::shared_future<bool>() : Running().back().isWritten;
    const auto writeInTurn = [before, write = std::move(write)] {
        // This wait is for the order alone: a failed predecessor doesn't stop this save.
        if (before.valid()) before.wait();
        return write();
    };
    // Without another thread this one writes, once the result counts.
    auto isWritten = std::async(std::launch::async | std::launch::deferred, writeInTurn).share();
    Running().push_back({++lastNumber, std::move(isWritten), std::move(onFailure)});
    EndInTime(UpdateManager::Instance(), lastNumber);
    return true;
}

void SaveQueue::End() { EndUntil(lastNumber); }

}  // namespace core
