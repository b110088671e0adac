#include "engine/base/Log.h"

#include <fmt/chrono.h>

#include <atomic>
#include <deque>
#include <mutex>

#include "engine/base/MainThread.h"
#include "engine/base/StackTrace.h"

namespace engine {
namespace {

struct Listener {
    Log::Observer call;
    std::atomic<bool> removed = false;
    std::atomic<int> running = 0;
};

/// Who must not hear a line: the observers whose calls led to it. Without this two observers that log would keep
/// answering each other for ever.
using Deaf = std::vector<std::shared_ptr<Listener>>;
thread_local const Deaf* deafNow = nullptr;

class Observers {
public:
    void Add(Log::Observer observer)
    {
        const std::lock_guard lock(mutex);
        auto changed = std::make_shared<List>(*listeners);
        changed->push_back(std::make_shared<Listener>());
        changed->back()->call = std::move(observer);
        listeners = std::move(changed);
    }

    /// No other thread is inside the observer any more when this returns. Only a caller who is inside an observer
    /// itself isn't kept waiting: two that remove each other would wait for ever.
    void Remove(const Log::Observer& observer)
    {
        const auto listener = Take(observer);
        if (!listener) return;
        listener->removed = true;
        if (deafNow) return;
        while (const int running = listener->running) listener->running.wait(running);
    }

    bool Empty() const { return Snapshot()->empty(); }

    void Call(const LogLine& line, const Deaf& deaf) const
    {
        const auto snapshot = Snapshot();
        for (const auto& listener : *snapshot)
            if (std::find(deaf.begin(), deaf.end(), listener) == deaf.end()) Call(listener, line, deaf);
    }

private:
    using List = std::vector<std::shared_ptr<Listener>>;

    std::shared_ptr<const List> Snapshot() const
    {
        const std::lock_guard lock(mutex);
        return listeners;
    }

    std::shared_ptr<Listener> Take(const Log::Observer& observer)
    {
        const std::lock_guard lock(mutex);
        auto changed = std::make_shared<List>(*listeners);
        const auto last = std::find_if(changed->rbegin(), changed->rend(),
                                       [&](const auto& listener) { return listener->call == observer; });
        if (last == changed->rend()) return nullptr;
        auto listener = *last;
        changed->erase(std::next(last).base());
        listeners = std::move(changed);
        return listener;
    }

    static void Call(const std::shared_ptr<Listener>& listener, const LogLine& line, Deaf deaf)
    {
        ++listener->running;
        if (!listener->removed) {
            deaf.push_back(listener);
            const Deaf* outer = std::exchange(deafNow, &deaf);
            try {
                listener->call(line);
            } catch (...) {
                Log::Exception("log observer", std::current_exception());
            }
            deafNow = outer;
        }
        --listener->running;
        listener->running.notify_all();
    }

    mutable std::mutex mutex;  // never held while an observer runs
    std::shared_ptr<const List> listeners = std::make_shared<List>();
};

struct Waiting {
    LogLine line;
    Deaf deaf;
};

struct State {
    Observers onWritingThread;
    Observers onMainThread;
    std::mutex mutex;
    std::deque<Waiting> waiting;  // for the observers on the main thread
    bool delivering = false;      // main thread only
    std::atomic<int> errors = 0;
    std::atomic<bool> console = true;
};

State& TheLog()
{
    static auto* state = new State;  // threads may log until the process is gone
    return *state;
}

constexpr bool IsError(LogKind kind) { return kind != LogKind::Log && kind != LogKind::Warning; }

std::string_view ConsoleMark(LogKind kind)
{
    if (kind == LogKind::Log) return "";
    return kind == LogKind::Warning ? "warning: " : "error: ";
}

/// "HH:MM:SS.mmm " and the text: whoever compares two runs cuts off 13 characters.
void PrintToConsole(const LogLine& line)
{
    const auto now = std::chrono::time_point_cast<std::chrono::milliseconds>(std::chrono::system_clock::now());
    const auto text = fmt::format("{:%H:%M:%S}.{:03} {}{}\n", fmt::localtime(std::chrono::system_clock::to_time_t(now)),
                                  now.time_since_epoch().count() % 1000, ConsoleMark(line.kind), line.text);
    std::fwrite(text.data(), 1, text.size(), stdout);
    std::fflush(stdout);
}

}  // namespace

void Log::Write(LogKind kind, std::string_view text)
{
    State& log = TheLog();
    const LogLine line{std::string(text), IsError(kind) ? StackTrace(1) : std::string(), kind};
    if (IsError(kind)) ++log.errors;
    if (log.console) PrintToConsole(line);

    const Deaf deaf = deafNow ? *deafNow : Deaf();
    if (!log.onMainThread.Empty()) {
        const std::lock_guard lock(log.mutex);
        log.waiting.push_back({line, deaf});
    }
    log.onWritingThread.Call(line, deaf);
    if (!deafNow && MainThread::IsCurrent()) DeliverToMainThread();
}

void Log::Exception(std::string_view where, std::exception_ptr error)
{
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& exception) {
        Write(LogKind::Exception, fmt::format("{}: {}", where, exception.what()));
    } catch (...) {
        Write(LogKind::Exception, fmt::format("{}: something was thrown that is no exception", where));
    }
}

void Log::DeliverToMainThread()
{
    State& log = TheLog();
    if (std::exchange(log.delivering, true)) return;
    for (;;) {
        std::unique_lock lock(log.mutex);
        if (log.waiting.empty()) break;
        const Waiting next = std::move(log.waiting.front());
        log.waiting.pop_front();
        lock.unlock();
        log.onMainThread.Call(next.line, next.deaf);
    }
    log.delivering = false;
}

void Log::AddObserver(Observer observer) { TheLog().onWritingThread.Add(std::move(observer)); }
void Log::RemoveObserver(const Observer& observer) { TheLog().onWritingThread.Remove(observer); }
void Log::AddMainThreadObserver(Observer observer) { TheLog().onMainThread.Add(std::move(observer)); }
void Log::RemoveMainThreadObserver(const Observer& observer) { TheLog().onMainThread.Remove(observer); }
int Log::ErrorCount() { return TheLog().errors; }
void Log::SetConsole(bool on) { TheLog().console = on; }

}  // namespace engine
