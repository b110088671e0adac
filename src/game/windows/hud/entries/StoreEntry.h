#pragma once

#include "game/windows/hud/HudEntry.h"

namespace game {

/// Leads to the store. Its badge says that the free box can be opened.
class StoreEntry : public HudEntry {
public:
    explicit StoreEntry(const ui::UIObject& hud);
    void ShowFor(const HudLevel& level) override;

private:
    void OnBoxColding(int) { Show("ShopTip", false); }
    void OnBoxReady() { Show("ShopTip", true); }
};

}  // namespace game
