/*
 * Drives the program from an SDL window: Next fills in a frame's time, input and notices, and Show
 * presents it. An ordinary frame waits for its turn, takes events, follows the settings and only
 * then measures its time. At a higher speed, repeats of that frame follow without new events.
 * Without the focus or when minimised, Next blocks until there is a notice to hand on. The time
 * source, the waiting and the check for sleep all count from frameStart.
 */
#include "engine/device/WindowHost.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>
#include <thread>

#include "engine/base/Clock.h"
#include "engine/device/EndSignals.h"
#include "engine/device/MouseTime.h"
#include "engine/device/Screen.h"
#include "engine/device/SystemServices.h"
#include "engine/web/Web.h"

namespace engine {
namespace {

using Kind = InputEvent::Kind;

/// Seconds since the machine was started, those that it slept included.
double Now()
{
    std::timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

double frameStart = 0;  // of the one window's frame

float DensityAt(SDL_Window* window)
{
    float dotsPerInch = 0;
    const int display = SDL_GetWindowDisplayIndex(window);
    // SDL's first density is the one along the diagonal; 0 stands for a display that SDL can't
    // measure.
    return SDL_GetDisplayDPI(display, &dotsPerInch, nullptr, nullptr) == 0 ? dotsPerInch : 0;
}

template <class E>
E Offset(E first, int distance)
{
    // Works only while the enum lists its letters, digits and function keys in unbroken rows.
    return static_cast<E>(static_cast<int>(first) + distance);
}

Key ToKey(SDL_Keycode code)
{
    // SDL's codes for letters are the lower-case characters: 'd' is 3 after 'a' and so becomes the
    // third key after Key::A.
    if (code >= SDLK_a && code <= SDLK_z) return Offset(Key::A, code - SDLK_a);
    if (code >= SDLK_0 && code <= SDLK_9) return Offset(Key::Digit0, code - SDLK_0);
    if (code >= SDLK_F1 && code <= SDLK_F12) return Offset(Key::F1, code - SDLK_F1);
    switch (code) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK:
            return Key::Escape;
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            return Key::Return;
        case SDLK_SPACE:
            return Key::Space;
        case SDLK_BACKSPACE:
            return Key::Backspace;
        case SDLK_TAB:
            return Key::Tab;
        case SDLK_DELETE:
            return Key::Delete;
        case SDLK_HOME:
            return Key::Home;
        case SDLK_END:
            return Key::End;
        case SDLK_PAGEUP:
            return Key::PageUp;
        case SDLK_PAGEDOWN:
            return Key::PageDown;
        case SDLK_LEFT:
            return Key::Left;
        case SDLK_RIGHT:
            return Key::Right;
        case SDLK_UP:
            return Key::Up;
        case SDLK_DOWN:
            return Key::Down;
        case SDLK_LSHIFT:
        case SDLK_RSHIFT:
            return Key::Shift;
        case SDLK_LCTRL:
        case SDLK_RCTRL:
            return Key::Control;
        case SDLK_LALT:
        case SDLK_RALT:
            return Key::Alt;
        default:
            return Key::None;
    }
}

// SDL numbers the buttons left, middle, right; here right is 1, and the middle one shares 2 with
// any side buttons.
int ToButton(int button) { return button == SDL_BUTTON_LEFT ? 0 : button == SDL_BUTTON_RIGHT ? 1 : 2; }

}  // namespace

WindowHost::WindowHost(GraphicsDevice& device, const Options& options)
    : device(device), options(options), clockAhead(options.clockAhead)
{
    frameStart = Now();
    // Real time moves on within a frame: the clock's unscaled time plus the seconds since the
    // frame began.
    Clock::Get().SetRealSource([] { return Clock::Unscaled() + Now() - frameStart; });
    density = DensityAt(device.Window());
    SystemServices::Get().SetDesktop(true);
    // SDL sends SDL_TEXTINPUT only while text input is on.
    SDL_StartTextInput();
    AskForMouseTimes();
}

WindowHost::~WindowHost()
{
    Clock::Get().SetRealSource(nullptr);
    SystemServices::Get().SetDesktop(false);
}

bool WindowHost::Next(FrameInput& frame)
{
    // Counts the program's time, repeats included: at speed 4, ten seconds are over after about
    // 2.5 real ones.
    if (options.seconds && played >= *options.seconds) return false;
    if (repeats > 0) {
        --repeats;
        // Reads what the last call left in frame.passed, so the caller has to hand the frame back
        // with it. A passed time of 0.02 adds 20 ms.
        clockAhead += std::llround(frame.passed * 1000);  // the device's clock moves with the program's time
    } else if (NotesSleep(frame)) {
        return true;
    } else {
        // Asked before the events, which may change it: neither the frame that loses the focus nor
        // the one that regains it gets repeats.
        const bool stoodStill = StandsStill();
        WaitForTurn();
        TakeEvents(frame);
        FollowSettings();
        const double now = Now();
        // Each frame starts where the last one was measured, so no time falls between them; what
        // was spent waiting in TakeEvents counts too.
        frame.passed = now - std::exchange(frameStart, now);
        frame.screen = {device.Screen().Width(), device.Screen().Height()};
        frame.density = density;
        // Speed 4 leaves 3 repeats. Next counts them down first, so only the fourth frame finds 0,
        // and that one is drawn and shown.
        repeats = stoodStill || StandsStill() ? 0 : options.speed - 1;
    }
    frame.utcMilliseconds = MachineClock() + clockAhead;
    frame.draws = repeats == 0;
    played += frame.passed;
    return true;
}

void WindowHost::Show()
{
    if (repeats == 0) device.Present();
}

/// A machine that sleeps takes the focus from nobody, and yet nobody plays. So one more frame belongs to the time
/// before, and loses the focus, which the next one gains.
bool WindowHost::NotesSleep(FrameInput& frame)
{
    // The second half of a sleep: the notice goes into an ordinary frame, which the false lets
    // Next carry on with.
    if (std::exchange(slept, false)) return frame.notices.push_back(Notice::FocusGained), false;
    const double away = Now() - frameStart;
    // A window that stands still has already lost its focus. Otherwise any gap above the limit
    // counts as sleep, whatever caused it: with the default of 10, 12 seconds do and 9 don't.
    slept = !StandsStill() && away > options.longestFrame;
    if (!slept) return false;
    frame.notices.push_back(Notice::FocusLost);
    // Sets the clock back to when the last frame began: after 600 seconds away, 600000 ms earlier
    // than now. frameStart itself stays, so the next frame's passed time covers the gap.
    frame.utcMilliseconds = MachineClock() + clockAhead - std::llround(away * 1000);
    return true;
}

/// With vertical sync the window sets the pace, but not every machine has it.
void WindowHost::WaitForTurn() const
{
    // At 60 frames a second a turn lasts 16.7 ms; if 5 of them are gone, 11.7 are slept. A rate of
    // 0 or less counts as 1, which keeps the division sound.
    const double early = frameStart + 1.0 / std::max(Clock::FrameRate(), 1) - Now();
    if (early > 0) std::this_thread::sleep_for(std::chrono::duration<double>(early));
}

void WindowHost::FollowSettings()
{
    device.FollowWindow();
    if (std::exchange(verticalSync, Clock::VerticalSync()) != verticalSync) device.SetVerticalSync(verticalSync);
    // SDL is told only when its state and the program's wish differ.
    const bool mayDarken = SDL_IsScreenSaverEnabled();
    if (mayDarken && Screen::StaysAwake()) SDL_DisableScreenSaver();
    if (!mayDarken && !Screen::StaysAwake()) SDL_EnableScreenSaver();
}

/// Returns at once while the program runs; without the focus, when there is something to tell it. What it has sent
/// meanwhile goes on: a save that leaves with the focus has to arrive.
void WindowHost::TakeEvents(FrameInput& frame)
{
    constexpr int kSignalCheck = 100, kNetCheck = 10;  // ms
    // Only a notice ends the wait; keys and touches that come meanwhile stay in the frame. A
    // notice left over from an earlier frame would end it after one round.
    do {
        if (StandsStill()) {
            Web& web = Web::Get();
            // Given no event to fill, SDL leaves it in the queue for the polling below. The time
            // limit lets end signals be looked at about ten times a second, and a busy web be
            // pumped about a hundred times.
            SDL_WaitEventTimeout(nullptr, web.IsBusy() ? kNetCheck : kSignalCheck);
            if (web.IsBusy()) web.Pump();
        }
        SDL_Event event;
        while (SDL_PollEvent(&event)) Take(event, frame);
        if (EndSignals::Asked()) frame.notices.push_back(Notice::Quit);
    } while (StandsStill() && frame.notices.empty());
}

void WindowHost::Take(const SDL_Event& event, FrameInput& frame)
{
    switch (event.type) {
        case SDL_QUIT:
            frame.notices.push_back(Notice::Quit);
            break;
        case SDL_WINDOWEVENT:
            TakeWindowEvent(event, frame);
            break;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            // A key that ToKey doesn't know is passed on as Key::None, and a held key comes as
            // further KeyDowns.
            frame.events.push_back(
                {.kind = event.type == SDL_KEYDOWN ? Kind::KeyDown : Kind::KeyUp, .key = ToKey(event.key.keysym.sym)});
            break;
        case SDL_TEXTINPUT:
            frame.events.push_back({.kind = Kind::Text, .text = event.text.text});
            break;
        case SDL_SYSWMEVENT:
            // Stays until another note of the mouse replaces it; SDL's own timestamp serves only
            // while there has been none.
            if (const auto time = MouseTime(event)) mouseTime = time;
            break;
        default:
            TakePointer(event, frame);
    }
}

void WindowHost::TakeWindowEvent(const SDL_Event& event, FrameInput& frame)
{
    const auto note = [&](Notice notice) { frame.notices.push_back(notice); };
    switch (event.window.event) {
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            focused = true;
            note(Notice::FocusGained);
            break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
            focused = false;
            note(Notice::FocusLost);
            break;
        case SDL_WINDOWEVENT_MINIMIZED:
            minimised = true;
            note(Notice::Minimised);
            break;
        case SDL_WINDOWEVENT_RESTORED:
            // SDL also restores a window that was maximised, which is no news here. After a real
            // one the focus is assumed, or the program would stand still until a focus event came.
            if (!std::exchange(minimised, false)) break;
            focused = true;
            note(Notice::Restored);
            break;
        case SDL_WINDOWEVENT_DISPLAY_CHANGED:
            density = DensityAt(device.Window());
            break;
        case SDL_WINDOWEVENT_EXPOSED:
            // While TakeEvents waits, no frame reaches Show, so an uncovered window has to be
            // presented from here.
            if (StandsStill()) device.Present();
            break;
        default:
            break;
    }
}

void WindowHost::TakePointer(const SDL_Event& event, FrameInput& frame)
{
    const double time = event.common.timestamp * 1e-3;
    switch (event.type) {
        case SDL_MOUSEMOTION:
            // SDL also makes mouse events out of touches; they are dropped here because the finger
            // events below already report them.
            if (event.motion.which == SDL_TOUCH_MOUSEID || StandsStill()) break;
            frame.events.push_back({.kind = Kind::MouseMove,
                                    .position = InPicture(event.motion.x, event.motion.y),
                                    .time = mouseTime.value_or(time)});
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            // Unlike moves and the wheel, buttons are taken while the window stands still, so that
            // a release isn't lost.
            if (event.button.which == SDL_TOUCH_MOUSEID) break;
            frame.events.push_back({.kind = event.type == SDL_MOUSEBUTTONDOWN ? Kind::MouseDown : Kind::MouseUp,
                                    .id = ToButton(event.button.button),
                                    .position = InPicture(event.button.x, event.button.y),
                                    .time = mouseTime.value_or(time)});
            break;
        case SDL_MOUSEWHEEL:
            if (StandsStill()) break;
            frame.events.push_back({.kind = Kind::Wheel, .wheel = {event.wheel.preciseX, event.wheel.preciseY}});
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERUP:
        case SDL_FINGERMOTION: {
            int width = 0, height = 0;
            // Fingers come as fractions of the window: 0.5 in a window 800 wide is point 400.
            SDL_GetWindowSize(device.Window(), &width, &height);
            frame.events.push_back({.kind = event.type == SDL_FINGERDOWN ? Kind::TouchDown
                                            : event.type == SDL_FINGERUP ? Kind::TouchUp
                                                                         : Kind::TouchMove,
                                    .id = static_cast<int>(event.tfinger.fingerId) + 1,
                                    .position = InPicture(event.tfinger.x * width, event.tfinger.y * height),
                                    .pressure = event.tfinger.pressure,
                                    .time = time});
            break;
        }
        default:
            break;
    }
}

glm::vec2 WindowHost::InPicture(float x, float y) const
{
    int width = 1, height = 1, pixelWidth = 1, pixelHeight = 1;
    SDL_GetWindowSize(device.Window(), &width, &height);
    SDL_GL_GetDrawableSize(device.Window(), &pixelWidth, &pixelHeight);
    const PixelRect picture = device.ScreenInWindow();
    // Example: a window of 800 x 600 points with 1600 x 1200 pixels, its picture starting at x 200
    // and y 0. Point (400, 0) becomes 400 * 1600 / 800 - 200 = 600 and 599 * 1200 / 600 = 1198,
    // near the top; y 599 becomes 0.
    return {x * pixelWidth / width - picture.x, (height - 1 - y) * pixelHeight / height - picture.y};
}

}  // namespace engine
