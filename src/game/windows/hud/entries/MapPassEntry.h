#pragma once

#include "engine/ui/Button.h"
#include "game/windows/hud/HudEntry.h"

namespace game {

/// Leads to the map passes. Its badge says that a reward waits there.
class MapPassEntry : public HudEntry {
public:
    using HudEntry::HudEntry;
    void Awake() override;

private:
    void OnEntry(bool on) { mapPassButton.SetActive(on); }
    void OnTip(bool on) { mapPassTip.SetActive(on); }

    ui::Outlet<engine::Button> mapPassButton{hud, "BtnMapPass"};
    ui::Outlet<> mapPassTip{hud, "MapPassTip"};
};

}  // namespace game
