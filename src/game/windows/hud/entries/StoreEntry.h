#pragma once

#include "engine/ui/Button.h"
#include "game/windows/hud/HudEntry.h"

namespace game {

/// Leads to the store. Its badge says that the free box can be opened.
class StoreEntry : public HudEntry {
public:
    using HudEntry::HudEntry;
    void Awake() override;
    void ShowFor(const HudLevel& level) override;

private:
    void OnBoxColding(int) { shopTip.SetActive(false); }
    void OnBoxReady() { shopTip.SetActive(true); }

    ui::Outlet<> shopTip{hud, "ShopTip"};
    ui::Outlet<engine::Button> shopButton{hud, "BtnShop"};
};

}  // namespace game
