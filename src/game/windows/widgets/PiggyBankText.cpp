/*
 * Picks one of two localized lines by whether the piggy bank is full.
 */
#include "game/windows/widgets/PiggyBankText.h"

#include "core/data/Lang.h"
#include "engine/base/Format.h"
#include "game/player/PlayerDataControl.h"
#include "game/player/TimeUtil.h"
#include "game/progression/store/PiggyBankControl.h"

namespace game {

std::string PiggyBankText()
{
    if (!PiggyBankControl::I().IsFull()) return core::Lang{"ShopFacilityUI.UpgradeCanSaveDiamond"}.Value();
    // The countdown is taken at the call, so the text ages until it is asked for again.
    return engine::Format(core::Lang{"ShopFacilityUI.PiggyBankIsFull"}.Value(),
                          TimeUtil::ParseTime2(PlayerDataControl::I().PiggyBankFullCountDown()));
}

}  // namespace game
