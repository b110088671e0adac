#pragma once

#include <optional>

#include "engine/device/Host.h"
#include "engine/ui/Button.h"
#include "game/shop/machines/Kitchenware.h"

namespace app {

/// Plays like a patient person who pays nothing: buys the cheapest thing that a marker or badge offers, holds a
/// machine's button, picks up coins, takes what was earned meanwhile and closes every other window. It looks at the
/// game, but acts only through the pointer. To machines outside the picture it slides the map.
class AutoPlayer {
public:
    /// Adds what its finger does in this frame.
    void Play(engine::FrameInput& frame);

private:
    struct Touch {
        glm::vec2 place;
        double seconds;
        glm::vec2 slide{0};  ///< on the way
    };
    std::optional<Touch> NextTouch();
    static std::optional<Touch> OnRating();
    static std::optional<Touch> InWindow();
    static std::optional<Touch> OnCoin();
    std::optional<Touch> OnCheapest(const engine::Button* openPanel);

    std::optional<Touch> BesidePanel();
    static std::optional<Touch> SlideTo(const glm::vec3& place);

    std::optional<Touch> pressed;
    engine::Ref<const game::Kitchenware> tapped;
    int heldAt = -1;  ///< its level when its panel's button was held last
    std::size_t lastSpot = 0;
    bool hasSlid = false;
    double nextTime = 0;
};

}  // namespace app
