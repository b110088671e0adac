#pragma once

#include "game/windows/hud/HudEntry.h"

namespace game {

/// Leads to the map passes. Its badge says that a reward waits there.
class MapPassEntry : public HudEntry {
public:
    explicit MapPassEntry(const ui::UIObject& hud);

private:
    void OnEntry(bool on) { Show("BtnMapPass", on); }
    void OnTip(bool on) { Show("MapPassTip", on); }
};

}  // namespace game
