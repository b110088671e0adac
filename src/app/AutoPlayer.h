#pragma once

#include <optional>

#include "engine/device/Host.h"

namespace app {

/// Plays like a patient person: taps the machine whose next level can be paid, and holds its button. It looks at the
/// game, but acts only through the pointer.
class AutoPlayer {
public:
    /// Adds what its finger does in this frame.
    void Play(engine::FrameInput& frame);

private:
    struct Touch {
        glm::vec2 place;
        double seconds;
    };
    static std::optional<Touch> NextTouch();

    std::optional<glm::vec2> pressed;
    double nextTime = 0;
};

}  // namespace app
