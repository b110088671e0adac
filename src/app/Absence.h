#pragma once

#include "engine/base/Actions.h"
#include "engine/device/Host.h"

namespace app {

/// The action "away": testers leave the program for a while, which the device's clock moves on.
class Absence {
public:
    void AddActions(engine::Actions& actions);
    /// Moves the frame's clock, and tells when the focus goes and comes back.
    void Play(engine::FrameInput& frame);

private:
    std::int64_t ahead = 0;              ///< milliseconds that were skipped so far
    std::int64_t leaving = 0, away = 0;  ///< of an absence that begins in this frame, or ends in it
};

}  // namespace app
