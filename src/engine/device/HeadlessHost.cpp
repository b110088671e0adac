#include "engine/device/HeadlessHost.h"

#include <csignal>
#include <thread>

#include "engine/web/Web.h"

namespace engine {
namespace {

constexpr int kFrameRate = 60;
constexpr int kDrawnAtEnd = 5;  // a picture may ask for things that come a frame later
volatile std::sig_atomic_t asked = 0;

}  // namespace

std::int64_t Host::MachineClock()
{
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

bool HeadlessHost::Next(FrameInput& frame)
{
    const double left = options.seconds ? *options.seconds * kFrameRate - static_cast<double>(frames) : kDrawnAtEnd;
    if (left <= 0) return false;
    ++frames;
    WaitForNet();
    frame.draws = options.draws && left <= kDrawnAtEnd;
    frame.passed = 1.0 / kFrameRate;
    frame.utcMilliseconds = options.utcMilliseconds + frames * 1000 / kFrameRate;
    frame.screen = options.screen;
    if (EndSignals::Asked()) frame.notices.push_back(Notice::Quit);
    return true;
}

void HeadlessHost::WaitForNet()
{
    using namespace std::chrono;
    const Web* web = Web::Find();
    if (web && web->IsBusy()) std::this_thread::sleep_until(frameStart + microseconds(1'000'000 / kFrameRate));
    frameStart = steady_clock::now();
}

EndSignals::EndSignals()
{
    for (const int signal : {SIGINT, SIGTERM, SIGHUP})  // the last one: its terminal was closed
        if (std::signal(signal, [](int) { asked = 1; }) == SIG_IGN) std::signal(signal, SIG_IGN);
}

bool EndSignals::Asked()
{
    const bool now = asked;
    asked = 0;
    return now;
}

}  // namespace engine
