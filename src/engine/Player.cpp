#include "engine/Player.h"

#include <ctime>

#include "engine/EngineContent.h"
#include "engine/base/Log.h"
#include "engine/base/MainThread.h"
#include "engine/device/Overlay.h"
#include "engine/ui/EventSystem.h"

#if __has_feature(address_sanitizer)
/// What these libraries keep for ever isn't ours.
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:libdbus\nleak:libfontconfig\nleak:libglib-2.0\nleak:libGLX_mesa\nleak:libSDL3\nleak:libvorbis";
}
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }
#endif

namespace engine {
namespace {

/// Measures; nothing that happens may depend on it. It stands while this thread waits, as for a renderer that takes all
/// processors. To ask it costs as much as a good part of a frame that isn't drawn.
class Stopwatch {
public:
    explicit Stopwatch(bool runs) : runs(runs) { Lap(); }
    double Lap()
    {
        if (!runs) return 0;
        std::timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        const double now = double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
        return now - std::exchange(start, now);
    }

private:
    const bool runs;
    double start = 0;
};

}  // namespace

Player::Player()
{
    MainThread::DropPosted();  // they were for the last player's world
    AddEngineContent(contentTypes);
}
Player::~Player() = default;

void Player::Frame(const FrameInput& frame)
{
    Stopwatch watch(frame.draws);
    clock.Advance(frame.passed, frame.utcMilliseconds);
    screen.Resize(frame.screen);
    screen.SetDensity(frame.density);
    canvases.Fit();

    input.Advance(frame.events);
    if (focused) sounds.Advance(frame.passed);  // what a stand-still leaves out was not heard
    for (const Notice notice : frame.notices) Notify(notice);
    for (const InputEvent& event : input.Events()) world.Input(event);
    EventSystem::Step();
    colliderPresses.Step();
    web.Pump();
    MainThread::RunPosted();
    assets.Pump();
    Log::DeliverToMainThread();

    while (clock.TakeFixedStep()) world.FixedUpdate();
    world.Update();
    tasks.Run(WaitPhase::Update);
    tweens.Run();
    animations.Run();
    world.LateUpdate();
    cost.update = watch.Lap();
    canvases.Fit();
    layouts.Run();
    if (Overlay* overlay = Overlay::Find()) overlay->Advance();
    cost.layout = watch.Lap();
    if (frame.draws) renderer.Draw();
    cost.drawing = watch.Lap();
    sounds.Sound(focused);
    tasks.Run(WaitPhase::EndOfFrame);
    world.FreeDestroyed();

    if (quitting) End();
}

void Player::Notify(Notice notice)
{
    if (hasQuit) return;
    switch (notice) {
        case Notice::FocusGained:
            SetFocus(true);
            break;
        case Notice::FocusLost:
            SetFocus(false);
            break;
        case Notice::Minimised:
            SetFocus(false);
            SetPause(true);
            break;
        case Notice::Restored:
            SetPause(false);
            SetFocus(true);
            break;
        case Notice::Quit:
            hasQuit = true;
            world.Quit();
            preferences.Flush();
            break;
    }
}

void Player::SetFocus(bool on)
{
    if (std::exchange(focused, on) == on) return;
    world.Focus(on);
    if (!on) preferences.Flush();  // a phone may end the program without another word
}

void Player::SetPause(bool on)
{
    if (std::exchange(paused, on) != on) world.Pause(on);
}

}  // namespace engine
