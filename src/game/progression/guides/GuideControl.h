#pragma once

#include "core/frame/IControl.h"

namespace game {

/// Teaches the first steps. There are no guides yet: every one counts as completed, and nothing is held back.
class GuideControl : public core::ControlBase<GuideControl> {
public:
    bool BaseGuideCompleted() const { return true; }
    bool IsGuiding() const { return false; }
    bool IsCanOperation() const { return true; }  ///< taps on the shop count
    bool IsForcePauseGame = false;                ///< the staff stands still

    // A map was opened:
    void RevertBreakGuide() {}       ///< one that was broken off goes on
    void ExecuteUnlockShopBuff() {}  ///< one of them waits for this
};

}  // namespace game
