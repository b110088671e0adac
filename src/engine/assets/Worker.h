#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

namespace engine {

/// A thread of its own for what would hold up a frame. Jobs run one after the other; those that haven't begun when it
/// goes never do.
class Worker {
public:
    ~Worker();
    void Run(std::function<void()> job);

private:
    void Work();

    std::mutex mutex;
    std::condition_variable more;
    std::deque<std::function<void()>> jobs;
    bool ending = false;
    std::thread thread;  // started with the first job
};

}  // namespace engine
