#include "game/windows/hud/entries/MapPassEntry.h"

#include "game/progression/store/MapPassCtrl.h"
#include "game/windows/store/MapPassUI.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Handler = MapPassCtrl::StateHandler;

}  // namespace

MapPassEntry::MapPassEntry(const ui::UIObject& hud) : HudEntry(hud)
{
    OnClick("BtnMapPass", [] { ui::UIModule::I().Show<MapPassUI>(); });
    MapPassCtrl::I().RegisterMapPassEntryEvent(Handler::To<&MapPassEntry::OnEntry>(this));
    MapPassCtrl::I().RegisterAcceptableTipEvent(Handler::To<&MapPassEntry::OnTip>(this));
}

MapPassEntry::~MapPassEntry()
{
    if (!MapPassCtrl::Exists()) return;
    MapPassCtrl::I().RemoveMapPassEntryEvent(Handler::To<&MapPassEntry::OnEntry>(this));
    MapPassCtrl::I().RemoveAcceptableTipEvent(Handler::To<&MapPassEntry::OnTip>(this));
}

}  // namespace game
