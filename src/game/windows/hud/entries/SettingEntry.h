#pragma once

#include "engine/ui/Button.h"
#include "game/windows/hud/HudEntry.h"

namespace game {

/// Leads to the settings, but not from an activity.
class SettingEntry : public HudEntry {
public:
    using HudEntry::HudEntry;
    void Awake() override;
    void ShowFor(const HudLevel& level) override { settingButton.SetActive(level.isGuided && !level.isInActivity); }

private:
    ui::Outlet<engine::Button> settingButton{hud, "BtnSetting"};
};

}  // namespace game
