#pragma once

#include <cstdint>
#include <vector>

#include <glm/glm.hpp>

#include "engine/device/Input.h"

namespace engine {

enum class Notice { FocusGained, FocusLost, Minimised, Restored, Quit };

/// Everything that a frame learns from outside.
struct FrameInput {
    double passed = 1.0 / 60;          ///< seconds since the last frame
    std::int64_t utcMilliseconds = 0;  ///< the device's clock
    glm::ivec2 screen{1080, 1920};     ///< pixels of the picture
    float density = 0;                 ///< dots per inch; 0 if unknown
    bool draws = true;                 ///< whether anybody will see this frame
    std::vector<InputEvent> events;
    std::vector<Notice> notices;
};

/// Where the program runs: in a window, in nothing but memory, or under the hand of a test. The one door for time and
/// input; nothing above can tell which it is.
class Host {
public:
    virtual ~Host() = default;
    /// Milliseconds since 1970, by the machine's own clock.
    static std::int64_t MachineClock();
    /// Waits for the next frame and fills it in. False if there is none any more.
    virtual bool Next(FrameInput& frame) = 0;
    /// The frame is drawn.
    virtual void Show() {}
};

}  // namespace engine
