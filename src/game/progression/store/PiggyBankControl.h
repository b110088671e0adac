#pragma once

#include "core/frame/IControl.h"
#include "engine/base/Callback.h"
#include "game/progression/IShopFunctionOpen.h"

namespace game {

/// Each facility puts some diamonds into the bank. A full one can be bought; if nobody does in time, it empties itself.
class PiggyBankControl : public core::ControlBase<PiggyBankControl>, public IShopFunctionOpen {
public:
    using SecondsHandler = engine::Callback<void(int seconds)>;

    void OnInit() override;

    void SaveDiamond();  ///< a facility was bought
    float GetSaveDiamondProgress() const;
    bool IsFull() const { return GetSaveDiamondProgress() >= 1; }
    void PayOut();  ///< it was bought: what a full one holds belongs to the player at once

    engine::CallbackList<void(int)> inColdEvent;  ///< each second how long a full bank still waits
    /// The new one hears at once what was last told.
    void RegisterPiggyBankInColdEvent(SecondsHandler listener);
    void UnRegisterPiggyBankInColdEvent(const SecondsHandler& listener) { inColdEvent.Remove(listener); }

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
