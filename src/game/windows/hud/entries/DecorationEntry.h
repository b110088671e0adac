#pragma once

#include "engine/ui/Button.h"
#include "game/windows/hud/HudEntry.h"

namespace game {

/// Leads to the wardrobe. Its badge says that something there is new or can be merged.
class DecorationEntry : public HudEntry {
public:
    using HudEntry::HudEntry;
    void Awake() override;
    void ShowFor(const HudLevel& level) override;

private:
    void OnTip(bool on) { decorationTip.SetActive(on); }

    ui::Outlet<engine::Button> decorationButton{hud, "BtnDecoration"};
    ui::Outlet<> decorationTip{hud, "ImgDecorationTip"};
};

}  // namespace game
