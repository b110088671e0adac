#include "game/windows/hud/entries/SettingEntry.h"

#include "game/windows/hud/SettingUI.h"
#include "ui/windows/UIModule.h"

namespace game {

SettingEntry::SettingEntry(const ui::UIObject& hud) : HudEntry(hud)
{
    OnClick("BtnSetting", [] { ui::UIModule::I().Show<SettingUI>(); });
}

}  // namespace game
