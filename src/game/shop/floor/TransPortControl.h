#pragma once

#include "core/frame/IControl.h"

namespace game {

/// Places between which roles jump. There are none yet.
class TransPortControl : public core::ControlBase<TransPortControl> {};

}  // namespace game
