#pragma once

#include "core/messages/MsgDispatcher.h"
#include "game/windows/hud/HudEntry.h"

namespace game {

/// Offers the starter pack until it is bought.
class StarterPackEntry : public HudEntry {
public:
    explicit StarterPackEntry(const ui::UIObject& hud);
    void ShowFor(const HudLevel& level) override;

private:
    void OnPackBePurchased(int pack, bool redelivered);
};

/// Offers the summer gift while it is sold.
class SummerPackEntry : public HudEntry {
public:
    explicit SummerPackEntry(const ui::UIObject& hud);

private:
    void OnSale(bool on) { Show("BtnSummerPack", on); }
};

/// Offers the no-ads pack from some level on, until it is bought.
class NoAdsPackEntry : public HudEntry {
public:
    explicit NoAdsPackEntry(const ui::UIObject& hud);
    void ShowFor(const HudLevel&) override { Refresh(); }

private:
    void Refresh() const;
    void OnChange(core::MessageArgs) { Refresh(); }
};

}  // namespace game
