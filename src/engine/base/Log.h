#pragma once

#include <fmt/format.h>

#include <exception>
#include <string>
#include <string_view>

#include "engine/base/Callback.h"

namespace engine {

enum class LogKind { Error = 0, Assert = 1, Warning = 2, Log = 3, Exception = 4 };

struct LogLine {
    std::string text;
    std::string stackTrace;
    LogKind kind;
};

/// The program's log. Any thread may write; colour mark-up in a text is kept for those who show it.
class Log {
public:
    static void Info(std::string_view text) { Write(LogKind::Log, text); }
    static void Warning(std::string_view text) { Write(LogKind::Warning, text); }
    static void Error(std::string_view text) { Write(LogKind::Error, text); }
    /// What a hook, a task or a listener has thrown. `where` names the place for the reader of the log.
    static void Exception(std::string_view where, std::exception_ptr error);

    template <class... Args>
    static void Info(fmt::format_string<Args...> format, Args&&... args)
        requires(sizeof...(Args) > 0)
    {
        Write(LogKind::Log, fmt::format(format, std::forward<Args>(args)...));
    }
    template <class... Args>
    static void Warning(fmt::format_string<Args...> format, Args&&... args)
        requires(sizeof...(Args) > 0)
    {
        Write(LogKind::Warning, fmt::format(format, std::forward<Args>(args)...));
    }
    template <class... Args>
    static void Error(fmt::format_string<Args...> format, Args&&... args)
        requires(sizeof...(Args) > 0)
    {
        Write(LogKind::Error, fmt::format(format, std::forward<Args>(args)...));
    }

    static void Write(LogKind kind, std::string_view text);

    /// Observers on the writing thread hear a line inside the call that writes it; those on the main thread hear it
    /// there, in order. Both may log and come or go inside the call: their own lines reach everybody but themselves.
    /// An object that listens on the writing thread stops listening before it goes.
    using Observer = Callback<void(const LogLine&)>;
    static void AddObserver(Observer observer);
    static void RemoveObserver(const Observer& observer);
    static void AddMainThreadObserver(Observer observer);
    static void RemoveMainThreadObserver(const Observer& observer);

    /// Errors and exceptions written so far. A headless run that has any fails.
    static int ErrorCount();
    static void SetConsole(bool on);  // standard output; on by default

private:
    friend class Player;
    static void DeliverToMainThread();
};

}  // namespace engine
