/*
 * Produces frames of a fixed length from a counter, so time depends on the number of frames and
 * not on the machine's speed.
 */
#include "engine/device/HeadlessHost.h"

#include <thread>

#include "engine/device/EndSignals.h"
#include "engine/web/Web.h"

namespace engine {
namespace {

constexpr int kFrameRate = 60;
constexpr int kDrawnAtEnd = 5;  // a picture may ask for things that come a frame later

}  // namespace

bool HeadlessHost::Next(FrameInput& frame)
{
    // With 2 seconds there are 120 frames, and those with 5 or fewer left may be drawn. Without a
    // limit `left` stays at 5: no end, and all may be drawn.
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

}  // namespace engine
