/*
 * Runs a WindowHost on an SDL window, puts events into SDL's queue as a desktop would, and checks
 * the notices, times and touches that come out. The host fills a FrameInput, and the fixture's
 * Next passes it on to the player, whose frame sets the Clock and Input that the tests read. Time
 * is real here, so some tests sleep for more than a second.
 */
#include <SDL.h>
#include <gmock/gmock.h>

#include <thread>

#include "Display.h"
#include "engine/Player.h"
#include "engine/device/WindowHost.h"

namespace engine {
namespace {

using testing::ElementsAre;

/// A window, and the events that a desktop would send it.
class WindowTest : public testing::Test {
protected:
    void SetUp() override { ASSERT_TRUE(device.HasWindow()); }

    static void Send(SDL_WindowEventID what)
    {
        SDL_Event event{};
        event.type = SDL_WINDOWEVENT;
        event.window.event = static_cast<std::uint8_t>(what);
        SDL_PushEvent(&event);
    }
    const FrameInput& Next()
    {
        // The same frame is filled again and again, so old notices and events are dropped first.
        // The returned reference shows the new content after the next call.
        frame.notices.clear();
        frame.events.clear();
        EXPECT_TRUE(host.Next(frame));
        player.Frame(frame);
        return frame;
    }

    Display display;
    Player player;
    GraphicsDevice device{{.title = "Test", .size = {300, 400}}};
    // Refers to device, so it must be declared after it.
    WindowHost host{device, {}};
    FrameInput frame;
};

TEST_F(WindowTest, WithoutTheFocusTimeStandsUntilItIsBack)
{
    for (int i = 0; i < 10; ++i) Next();  // what the desktop says of a new window
    Send(SDL_WINDOWEVENT_FOCUS_LOST);
    EXPECT_THAT(Next().notices, ElementsAre(Notice::FocusLost));
    // Next blocks while the focus is away, so the event that ends the wait has to come from
    // another thread.
    std::thread user([] {
        std::this_thread::sleep_for(std::chrono::milliseconds(1300));
        Send(SDL_WINDOWEVENT_FOCUS_GAINED);
    });
    const std::int64_t frames = Clock::Frame();
    EXPECT_THAT(Next().notices, ElementsAre(Notice::FocusGained));
    user.join();
    EXPECT_EQ(Clock::Frame(), frames + 1);
    // 1.2 leaves some slack below the 1.3 s of sleep. The unscaled time tells the whole gap, while
    // Delta is held to at most 1 so that the scene does not leap.
    EXPECT_GT(Clock::UnscaledDelta(), 1.2f) << "the first frame tells how long it stood";
    EXPECT_LE(Clock::Delta(), 1);
}

TEST_F(WindowTest, WhatTheWheelDidWithoutTheFocusIsNotMadeUpFor)
{
    for (int i = 0; i < 10; ++i) Next();
    Send(SDL_WINDOWEVENT_FOCUS_LOST);
    Next();
    SDL_Event turn{};
    turn.type = SDL_MOUSEWHEEL;
    turn.wheel.y = 1;
    turn.wheel.preciseY = 1;
    // These are queued ahead of the returning focus, so the host meets them while it is still
    // without it and must drop them.
    for (int i = 0; i < 30; ++i) SDL_PushEvent(&turn);
    Send(SDL_WINDOWEVENT_FOCUS_GAINED);
    EXPECT_THAT(Next().notices, ElementsAre(Notice::FocusGained));
    EXPECT_EQ(Input::Wheel(), glm::vec2(0));
    SDL_PushEvent(&turn);
    Next();
    // One turn, not 31: nothing was saved up from before.
    EXPECT_EQ(Input::Wheel(), glm::vec2(0, 1));
}

TEST_F(WindowTest, AMachineThatSleptWasLeftAloneMeanwhile)
{
    // Hides the fixture's host. With a longest frame of 1 s, the sleep of 1.3 s counts as time
    // away.
    WindowHost host(device, {.longestFrame = 1});
    const auto next = [&] {
        frame.notices.clear();
        EXPECT_TRUE(host.Next(frame));
        return frame;
    };
    for (int i = 0; i < 10; ++i) next();
    const std::int64_t before = next().utcMilliseconds;
    std::this_thread::sleep_for(std::chrono::milliseconds(1300));
    // The gap is told in two steps: first a lost focus, still with the time from before the sleep,
    // then a regained one with the present time and the full length.
    EXPECT_THAT(next().notices, ElementsAre(Notice::FocusLost));
    EXPECT_LT(frame.utcMilliseconds, before + 1000);
    EXPECT_THAT(next().notices, ElementsAre(Notice::FocusGained));
    EXPECT_GE(frame.utcMilliseconds, before + 1300);
    EXPECT_GT(frame.passed, 1.2);
    EXPECT_THAT(next().notices, ElementsAre());
}

TEST_F(WindowTest, AWideWindowShowsThePictureInItsMiddle)
{
    // The window manager may take a while, so frames run until the new size has arrived. The
    // picture stays 300 wide and is centred: (1000 - 300) / 2 = 350.
    SDL_SetWindowSize(device.Window(), 1000, 400);
    while (Next().screen != glm::ivec2(300, 400) || device.ScreenInWindow().x != 350) continue;
    SDL_Event press{};
    press.type = SDL_MOUSEBUTTONDOWN;
    press.button.button = SDL_BUTTON_LEFT;
    press.button.x = 360;
    press.button.y = 20;
    SDL_PushEvent(&press);
    Next();
    ASSERT_EQ(Input::Touches().size(), 1u);
    // Window x 360 less the offset of 350 is 10. SDL counts y from the top and the engine from the
    // bottom, so 20 becomes 400 - 1 - 20 = 379.
    EXPECT_EQ(Input::Touches()[0].position, glm::vec2(10, 379));
}

}  // namespace
}  // namespace engine
