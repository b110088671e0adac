#pragma once

#include "core/frame/IControl.h"

namespace game {

/// Rewards for each shop of a chapter. Closed as yet.
class MapPassCtrl : public core::ControlBase<MapPassCtrl> {};

}  // namespace game
