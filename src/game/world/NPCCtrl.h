#pragma once

#include "core/frame/IControl.h"

namespace game {

/// Cats who stroll past the shop. None do yet.
class NPCCtrl : public core::ControlBase<NPCCtrl> {};

}  // namespace game
