#pragma once

#include "core/frame/IControl.h"
#include "engine/base/Callback.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/IShopFunctionOpen.h"

namespace game {

/// Each facility puts some diamonds into the bank. A full one can be bought; if nobody does in time, it empties itself.
class PiggyBankControl : public core::ControlBase<PiggyBankControl>, public IShopFunctionOpen {
public:
    void OnInit() override;

    void SaveDiamond();  ///< a facility was bought
    float GetSaveDiamondProgress() const;
    bool IsFull() const { return GetSaveDiamondProgress() >= 1; }
    void PayOut();  ///< it was bought: what a full one holds belongs to the player at once

    /// Each second how long a full bank still waits.
    engine::CallbackList<void(int)> PiggyBankInColdEvent{
        [](auto& tell) { tell(PlayerDataControl::I().PiggyBankFullCountDown()); }};

    void GMResetPiggyBank(int seconds);  ///< has a full one empty itself after so long
    void GMPiggyBankFull();

private:
    void Save(int amount);
    void StartCountdown(int seconds);
    void SetCountdown(int seconds);
    void OnSecond();
    void OnResume(int pause);
    void Reset();
};

}  // namespace game
