#pragma once

#include "core/frame/IControl.h"

namespace game {

/// Cats who come to help for a while. Nobody can be invited yet.
class InviteControl : public core::ControlBase<InviteControl> {
public:
    void CheckState() {}
    void Clear() {}
};

}  // namespace game
