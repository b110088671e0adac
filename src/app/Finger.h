#pragma once

#include <optional>

#include "engine/base/Actions.h"
#include "engine/device/Host.h"

namespace app {

/// The action "press": a finger that testers move by numbers.
class Finger {
public:
    void AddActions(engine::Actions& actions);
    /// Adds what it does in this frame.
    void Play(engine::FrameInput& frame);

private:
    void Press(const std::vector<std::string>& arguments);

    glm::vec2 from{0}, to{0};  ///< from the picture's top left
    double seconds = 0;
    std::optional<double> began;
    bool isDown = false;
};

}  // namespace app
