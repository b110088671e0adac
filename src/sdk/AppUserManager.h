#pragma once

#include "engine/base/Callback.h"

namespace sdk {

/// The platform's services around the player.
class AppUserManager {
public:
    /// Whether the rating window came up. Here there is none.
    static bool ShowEvaluate_M(engine::Callback<void()> closed) { return false; }
};

}  // namespace sdk
