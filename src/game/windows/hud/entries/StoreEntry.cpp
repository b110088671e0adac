/*
 * Opens the store on a tap and lets the free box's cooldown events switch the badge.
 */
#include "game/windows/hud/entries/StoreEntry.h"

#include "game/progression/store/ShopControl.h"
#include "game/windows/store/ShopUI.h"
#include "ui/windows/UIModule.h"

namespace game {

void StoreEntry::Awake()
{
    ui::UIExtension::AddClick(shopButton, [] { ui::UIModule::I().Show<ShopUI>(); });
    // The badge starts lit and stays so until a cooldown event arrives.
    OnBoxReady();
    listeners.Add<&StoreEntry::OnBoxColding>(this, &ShopControl::ShopBoxColdingEvent);
    listeners.Add<&StoreEntry::OnBoxReady>(this, &ShopControl::ShopBoxColdingEndEvent);
}

void StoreEntry::ShowFor(const HudLevel& level) { shopButton.SetActive(level.isGuided && ShopControl::I().IsOpen()); }

}  // namespace game
