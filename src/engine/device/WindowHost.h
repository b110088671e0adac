#pragma once

#include <optional>

#include "engine/device/Host.h"
#include "engine/render/GraphicsDevice.h"

union SDL_Event;

namespace engine {

/// A window on a desktop. Without the focus the program stands still, as on a phone.
class WindowHost : public Host {
public:
    struct Options {
        std::optional<double> seconds;  ///< of the program's time; without them it runs until it quits
        int speed = 1;                  ///< frames for each one that is shown
        std::int64_t clockAhead = 0;    ///< milliseconds that the program's clock is ahead of the machine's
        double longestFrame = 10;       ///< seconds; after more the machine has slept
    };
    WindowHost(GraphicsDevice& device, const Options& options);
    ~WindowHost() override;

    bool Next(FrameInput& frame) override;
    void Show() override;

private:
    bool StandsStill() const { return !focused || minimised; }
    bool NotesSleep(FrameInput& frame);
    void WaitForTurn() const;
    void TakeEvents(FrameInput& frame);
    void Take(const SDL_Event& event, FrameInput& frame);
    void TakeWindowEvent(const SDL_Event& event, FrameInput& frame);
    void TakePointer(const SDL_Event& event, FrameInput& frame);
    /// From the window's points, counted from the top left, to the picture's pixels from the bottom left.
    glm::vec2 InPicture(float x, float y) const;
    void FollowSettings();

    GraphicsDevice& device;
    Options options;
    std::int64_t clockAhead;  ///< milliseconds
    double played = 0;
    int repeats = 0;                  ///< frames still to come before one is shown
    std::optional<double> mouseTime;  ///< of the mouse's next event, if the desktop tells
    float density = 0;
    bool verticalSync = true;
    bool focused = true;  // a window that no window manager looks after never hears that it is
    bool minimised = false;
    bool slept = false;
};

}  // namespace engine
