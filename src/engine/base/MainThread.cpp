#include "engine/base/MainThread.h"

#include <unistd.h>

#include <mutex>

#include "engine/base/Log.h"

namespace engine {
namespace {

struct Posts {
    std::mutex mutex;
    std::vector<std::function<void()>> calls;
};

Posts& AllPosts()
{
    static auto* posts = new Posts;  // threads may post until the process is gone
    return *posts;
}

std::vector<std::function<void()>> TakePosts()
{
    Posts& posts = AllPosts();
    const std::lock_guard lock(posts.mutex);
    return std::exchange(posts.calls, {});
}

}  // namespace

bool MainThread::IsCurrent()
{
    thread_local const bool isMain = gettid() == getpid();
    return isMain;
}

void MainThread::Post(std::function<void()> call)
{
    Posts& posts = AllPosts();
    const std::lock_guard lock(posts.mutex);
    posts.calls.push_back(std::move(call));
}

void MainThread::RunPosted()
{
    for (const auto& call : TakePosts()) {
        try {
            call();
        } catch (...) {
            Log::Exception("posted call", std::current_exception());
        }
    }
}

void MainThread::DropPosted() { TakePosts(); }

}  // namespace engine
