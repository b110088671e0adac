#include "game/windows/hud/entries/MapPassEntry.h"

#include "game/progression/store/MapPassCtrl.h"
#include "game/windows/store/MapPassUI.h"
#include "ui/windows/UIModule.h"

namespace game {

void MapPassEntry::Awake()
{
    ui::UIExtension::AddClick(mapPassButton, [] { ui::UIModule::I().Show<MapPassUI>(); });
    listeners.Add<&MapPassEntry::OnEntry>(this, &MapPassCtrl::entryEvent);
    listeners.Add<&MapPassEntry::OnTip>(this, &MapPassCtrl::acceptableTipEvent);
    OnEntry(MapPassCtrl::IsEntryShown());
    OnTip(MapPassCtrl::I().AcceptableTip());
}

}  // namespace game
