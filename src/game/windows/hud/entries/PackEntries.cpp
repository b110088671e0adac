/*
 * Puts three pack offers on the HUD, each a button that opens its own window. They differ in what
 * makes them visible: the starter pack follows the level, the store and its purchase, the summer
 * pack only its sale event, and the no-ads pack a check that is repeated on each level and on two
 * events.
 */
#include "game/windows/hud/entries/PackEntries.h"

#include "game/base/ConfigMgr.h"
#include "game/base/GameEffect.h"
#include "game/base/GameNames.h"
#include "game/player/LevelControl.h"
#include "game/progression/store/IapControl.h"
#include "game/progression/store/LimitedTimePackCtrl.h"
#include "game/progression/store/ShopControl.h"
#include "game/windows/store/PackUI.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

/// Over the button, which lies below all windows of its layer.
void ShowGleam(engine::SceneObject& button)
{
    constexpr int kOrder = -4;
    // The effect becomes a child of the button, so the position is given in the button's own
    // rectangle and not on the screen.
    const glm::vec2 middle = button.GetComponent<engine::RectTransform>()->OwnRect().Center();
    ShowEffect(
        GameEffect::Gleam,
        {.position = {middle, 0}, .parent = &button, .layer = engine::SortingLayers::Id("UIPopup"), .order = kOrder});
}

}  // namespace

void StarterPackEntry::Awake()
{
    ui::UIExtension::AddClick(starterPackButton, [] { ui::UIModule::I().Show<StarterPackUI>(); });
    listeners.Add<&StarterPackEntry::OnPackBePurchased>(this, IapControl::Instance().PackBePurchasedEvent);
    // The gleam is added once, here, and not at all for a player who already has the pack.
    if (!IapControl::HasPack(ShopPackType::StartPack)) ShowGleam(starterPackButton->GetObject());
}

void StarterPackEntry::ShowFor(const HudLevel& level)
{
    starterPackButton.SetActive(level.isGuided && ShopControl::I().IsOpen() &&
                                !IapControl::HasPack(ShopPackType::StartPack));
}

void StarterPackEntry::OnPackBePurchased(int pack, bool)
{
    // The event reports other packs as well, so the id is compared first. Hiding at once spares
    // waiting for the next ShowFor.
    if (static_cast<ShopPackType>(pack) == ShopPackType::StartPack) starterPackButton.SetActive(false);
}

void SummerPackEntry::Awake()
{
    ui::UIExtension::AddClick(summerPackButton, [] { ui::UIModule::I().Show<SummerPackUI>(); });
    listeners.Add<&SummerPackEntry::OnSale>(this, &LimitedTimePackCtrl::SummerPackEntryEvent);
}

void NoAdsPackEntry::Awake()
{
    ui::UIExtension::AddClick(removeADPackButton, [] { ui::UIModule::I().Show<RemoveADPackUI>(); });
    listeners.Add<&NoAdsPackEntry::OnChange>(this, GlobalEventType::RemoveAdsPackBePurchased);
    listeners.Add<&NoAdsPackEntry::OnChange>(this, GlobalEventType::CheckMapPassAndAllPackEntryTip);
}

void NoAdsPackEntry::Refresh() const
{
    const int firstLevel = ConfigMgr::Instance().settingConfig->RemoveADPackEntryUnlockLevel;
    // The unlock level itself counts: with a setting of 5, the button is hidden in level 4 and
    // shown in level 5, unless the pack is owned.
    removeADPackButton.SetActive(!IapControl::HasPack(ShopPackType::RemoveAdsPack) &&
                                 LevelControl::I().CurLevelId() >= firstLevel);
}

}  // namespace game
