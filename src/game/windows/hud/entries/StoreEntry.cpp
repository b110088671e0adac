#include "game/windows/hud/entries/StoreEntry.h"

#include "game/progression/store/ShopControl.h"
#include "game/windows/store/ShopUI.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Seconds = ShopControl::SecondsHandler;
using End = ShopControl::EndHandler;

}  // namespace

StoreEntry::StoreEntry(const ui::UIObject& hud) : HudEntry(hud)
{
    OnClick("BtnShop", [] { ui::UIModule::I().Show<ShopUI>(); });
    Show("ShopTip", true);
    ShopControl::I().RegisterShopBoxColdingEvent(Seconds::To<&StoreEntry::OnBoxColding>(this),
                                                 End::To<&StoreEntry::OnBoxReady>(this));
}

StoreEntry::~StoreEntry()
{
    if (ShopControl::Exists())
        ShopControl::I().UnRegisterShopBoxColdingEvent(Seconds::To<&StoreEntry::OnBoxColding>(this),
                                                       End::To<&StoreEntry::OnBoxReady>(this));
}

void StoreEntry::ShowFor(const HudLevel& level) { Show("BtnShop", level.isGuided && ShopControl::I().IsOpen()); }

}  // namespace game
