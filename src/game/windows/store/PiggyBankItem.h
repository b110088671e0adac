#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/windows/store/ShopSection.h"

namespace game {

/// The piggy bank as the store shows it. Only a full one can be bought.
class PiggyBankItem : public ShopSection {
public:
    PiggyBankItem() : ShopSection("ShopUI.PiggyBank") {}

protected:
    void Awake() override;

private:
    void OnReset() { RefreshProgress(); }
    void RefreshProgress();
    void ShowText() const;
    void OnCountdown(int) { ShowText(); }
    void OnBePurchased(bool redelivered);
    void Buy();

    ui::Outlet<engine::Button> buyButton{this, "BtnGetDiamond"};
    ui::Outlet<engine::Label> priceText{this, "TxtGetDiamond"}, diamonds{this, "TxtDiamondNum"},
        title{this, "TxtTitle"};
    ui::Outlet<engine::Slider> slider{this, "Slider"};
    ui::Outlet<> fullMark{this, "ImgTip"};
};

}  // namespace game
