/*
 * Runs jobs on one thread: `Run` queues each under the mutex and wakes `Work`, which takes them
 * from the front until the destructor sets `ending`.
 */
#include "engine/assets/Worker.h"

namespace engine {

Worker::~Worker()
{
    if (!thread.joinable()) return;
    {
        const std::lock_guard lock(mutex);
        ending = true;
    }
    more.notify_one();
    thread.join();
}

void Worker::Run(std::function<void()> job)
{
    {
        const std::lock_guard lock(mutex);
        jobs.push_back(std::move(job));
    }
    more.notify_one();
    if (!thread.joinable()) thread = std::thread([this] { Work(); });
}

void Worker::Work()
{
    std::unique_lock lock(mutex);
    while (true) {
        more.wait(lock, [this] { return ending || !jobs.empty(); });
        if (ending) return;
        const auto job = std::move(jobs.front());
        jobs.pop_front();
        // Unlocked while the job runs, or `Run` would wait for its end.
        lock.unlock();
        job();
        lock.lock();
    }
}

}  // namespace engine
