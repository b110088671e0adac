#pragma once

#include "engine/ui/Button.h"
#include "game/windows/hud/HudEntry.h"

namespace game {

/// Offers the starter pack until it is bought.
class StarterPackEntry : public HudEntry {
public:
    using HudEntry::HudEntry;
    void Awake() override;
    void ShowFor(const HudLevel& level) override;

private:
    void OnPackBePurchased(int pack, bool redelivered);

    ui::Outlet<engine::Button> starterPackButton{hud, "BtnStarterPack"};
};

/// Offers the summer gift while it is sold.
class SummerPackEntry : public HudEntry {
public:
    using HudEntry::HudEntry;
    void Awake() override;

private:
    void OnSale(bool on) { summerPackButton.SetActive(on); }

    ui::Outlet<engine::Button> summerPackButton{hud, "BtnSummerPack"};
};

/// Offers the no-ads pack from some level on, until it is bought.
class NoAdsPackEntry : public HudEntry {
public:
    using HudEntry::HudEntry;
    void Awake() override;
    void ShowFor(const HudLevel&) override { Refresh(); }

private:
    void Refresh() const;
    void OnChange() { Refresh(); }

    ui::Outlet<engine::Button> removeADPackButton{hud, "BtnRemoveADPack"};
};

}  // namespace game
