#pragma once

#include "core/messages/MsgDispatcher.h"
#include "game/windows/store/ShopSection.h"

namespace game {

/// The piggy bank as the store shows it. Only a full one can be bought.
class PiggyBankItem : public ShopSection {
public:
    PiggyBankItem() : ShopSection("ShopUI.PiggyBank") {}

protected:
    void Awake() override;

private:
    void OnReset(core::MessageArgs) { RefreshProgress(); }
    void RefreshProgress();
    void ShowText() const;
    void OnCountdown(int) { ShowText(); }
    void OnBePurchased(bool redelivered);
    void Buy();
};

}  // namespace game
