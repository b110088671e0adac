/*
 * Opens the map pass window on a tap, while two MapPassCtrl events switch the button and its
 * badge, without a rule about levels.
 */
#include "game/windows/hud/entries/MapPassEntry.h"

#include "game/progression/store/MapPassCtrl.h"
#include "game/windows/store/MapPassUI.h"
#include "ui/windows/UIModule.h"

namespace game {

void MapPassEntry::Awake()
{
    ui::UIExtension::AddClick(mapPassButton, [] { ui::UIModule::I().Show<MapPassUI>(); });
    listeners.Add<&MapPassEntry::OnEntry>(this, &MapPassCtrl::MapPassEntryEvent);
    listeners.Add<&MapPassEntry::OnTip>(this, &MapPassCtrl::AcceptableTipEvent);
}

}  // namespace game
