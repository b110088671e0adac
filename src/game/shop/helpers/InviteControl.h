#pragma once

#include "core/frame/IControl.h"

namespace game {

/// Cats who come to help for a while. Nobody can be invited yet.
class InviteControl : public core::ControlBase<InviteControl> {
public:
    void CheckState() {}
    void Clear() {}

    float DecorationAllAdditional = 0;  ///< percent that the helper's decorations add to what is earned
};

}  // namespace game
