#pragma once

#include "game/windows/hud/HudEntry.h"

namespace game {

/// Leads to the cats who would like to help, and to the offer of keeping the one who does: a tap on it asks, too.
class InviteEntry : public HudEntry {
public:
    explicit InviteEntry(const ui::UIObject& hud);
    void ShowFor(const HudLevel& level) override;

private:
    void OnTap();
    void OnHelperTap(core::MessageArgs);
    void OnStateChange(core::MessageArgs) { ShowState(); }
    void ShowState() const;
    void OnTick(int left);
};

}  // namespace game
