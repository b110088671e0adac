#pragma once

#include "game/windows/hud/HudEntry.h"

namespace game {

/// Leads to the settings, but not from an activity.
class SettingEntry : public HudEntry {
public:
    explicit SettingEntry(const ui::UIObject& hud);
    void ShowFor(const HudLevel& level) override { Show("BtnSetting", level.isGuided && !level.isInActivity); }
};

}  // namespace game
