/*
 * Opens the settings window on a tap; the level rule stands with ShowFor in the header.
 */
#include "game/windows/hud/entries/SettingEntry.h"

#include "game/windows/hud/SettingUI.h"
#include "ui/windows/UIModule.h"

namespace game {

void SettingEntry::Awake()
{
    ui::UIExtension::AddClick(settingButton, [] { ui::UIModule::I().Show<SettingUI>(); });
}

}  // namespace game
