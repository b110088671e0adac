#pragma once

#include "engine/base/Callback.h"

namespace sdk {

/// The platform's services around the player.
class AppUserManager {
public:
    /// Whether the rating window came up. Here there is none.
    static bool ShowEvaluate_M(engine::Callback<void()> closed) { return false; }
    static int GetUnderAgeLimitLevelStatic() { return 0; }  ///< 12 or 16 for the young
};

}  // namespace sdk
