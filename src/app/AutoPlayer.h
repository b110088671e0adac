#pragma once

#include <optional>

#include "engine/device/Host.h"
#include "engine/ui/Button.h"

namespace app {

/// Plays like a patient person who pays nothing: buys the cheapest thing that a marker or badge offers, holds a
/// machine's button, picks up coins, takes what was earned meanwhile and closes every other window. It looks at the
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
    static std::optional<Touch> InWindow();
    static std::optional<Touch> OnCoin();
    static std::optional<Touch> OnCheapest();

    std::optional<glm::vec2> pressed;
    double nextTime = 0;
};

}  // namespace app
