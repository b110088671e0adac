#pragma once

#include "core/frame/IControl.h"

namespace game {

/// Packs that are sold for a season. Closed as yet.
class LimitedTimePackCtrl : public core::ControlBase<LimitedTimePackCtrl> {};

}  // namespace game
