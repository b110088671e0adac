#pragma once

#include "core/frame/IControl.h"

namespace game {

/// Saves diamonds that can be bought once the bank is full. Closed as yet.
class PiggyBankControl : public core::ControlBase<PiggyBankControl> {
public:
    bool IsOpen() const { return false; }
    void SaveDiamond() {}  ///< a facility was bought
};

}  // namespace game
