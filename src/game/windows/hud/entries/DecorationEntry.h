#pragma once

#include "game/windows/hud/HudEntry.h"

namespace game {

/// Leads to the wardrobe. Its badge says that something there is new or can be merged.
class DecorationEntry : public HudEntry {
public:
    explicit DecorationEntry(const ui::UIObject& hud);
    void ShowFor(const HudLevel& level) override;

private:
    void OnTip(bool on) { Show("ImgDecorationTip", on); }
};

}  // namespace game
