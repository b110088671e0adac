#pragma once

#include "core/frame/IControl.h"

namespace game {

/// Coins that guests leave on the table. They leave none yet.
class GoldTipControl : public core::ControlBase<GoldTipControl> {
public:
    void Clear() {}
};

}  // namespace game
