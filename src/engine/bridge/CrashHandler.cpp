#include "engine/bridge/CrashHandler.h"

#include <execinfo.h>
#include <fcntl.h>
#include <fmt/format.h>
#include <signal.h>
#include <string.h>
#include <unistd.h>

#include <ctime>

#include "engine/base/Files.h"

namespace engine {
namespace {

constexpr std::array kSignals = {SIGSEGV, SIGBUS, SIGILL, SIGFPE, SIGABRT};

// All that a crash needs is made ready before: memory may be damaged by then, or its lock held.
struct Crash {
    std::array<char, 4096> path;
    std::array<char, 512> exception;    ///< what nobody caught, if that was the reason
    std::array<char, 64 * 1024> stack;  ///< the program's own may be what has run out
    std::array<struct sigaction, kSignals.size()> before;
    std::terminate_handler terminate;
};
Crash crash;

void Copy(std::string_view text, std::span<char> to)
{
    const auto size = std::min(text.size(), to.size() - 1);
    std::copy_n(text.begin(), size, to.begin());
    to[size] = '\0';
}

void Print(int file, const char* text) { [[maybe_unused]] const auto written = write(file, text, strlen(text)); }

void PrintNumber(int file, std::uint64_t number, unsigned base)
{
    std::array<char, 24> digits{};
    std::size_t at = digits.size() - 1;
    do digits[--at] = "0123456789abcdef"[number % base];
    while (number /= base);
    Print(file, digits.data() + at);
}

void WriteReport(int signal, const siginfo_t& info)
{
    const int file = open(crash.path.data(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    if (file < 0) return;
    Print(file, "signal: SIG");
    Print(file, sigabbrev_np(signal));
    Print(file, "\naddress: 0x");
    PrintNumber(file, reinterpret_cast<std::uintptr_t>(info.si_addr), 16);
    Print(file, "\nseconds since 1970: ");
    PrintNumber(file, static_cast<std::uint64_t>(time(nullptr)), 10);
    Print(file, "\nexception: ");
    Print(file, crash.exception.data());
    Print(file, "\n\n");
    std::array<void*, 64> frames;
    backtrace_symbols_fd(frames.data(), backtrace(frames.data(), frames.size()), file);
    close(file);
}

void OnSignal(int signal, siginfo_t* info, void*)
{
    for (std::size_t i = 0; i < kSignals.size(); ++i) sigaction(kSignals[i], &crash.before[i], nullptr);
    WriteReport(signal, *info);
    // A fault happens again on return and now ends the program; a signal that was sent has to be sent again.
    if (info->si_code <= 0) raise(signal);
}

void OnTerminate()
{
    try {
        if (const auto error = std::current_exception()) std::rethrow_exception(error);
    } catch (const std::exception& exception) {
        Copy(exception.what(), crash.exception);
    } catch (...) {
        Copy("no std::exception", crash.exception);
    }
    crash.terminate();
}

}  // namespace

void EnableCrashReports(const std::string& folder)
{
    if (crash.path[0] != '\0') return;
    Files::CreateFolders(folder);
    Copy(fmt::format("{}/crash-{}.txt", folder, time(nullptr)), crash.path);
    void* frame = nullptr;
    backtrace(&frame, 1);  // its first call loads a library

    stack_t stack{};
    stack.ss_sp = crash.stack.data();
    stack.ss_size = crash.stack.size();
    sigaltstack(&stack, nullptr);
    struct sigaction action {};
    action.sa_sigaction = &OnSignal;
    action.sa_flags = SA_SIGINFO | SA_ONSTACK;
    for (std::size_t i = 0; i < kSignals.size(); ++i) sigaction(kSignals[i], &action, &crash.before[i]);
    crash.terminate = std::set_terminate(&OnTerminate);
}

}  // namespace engine
