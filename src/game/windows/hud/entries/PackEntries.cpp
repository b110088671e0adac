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

using PackHandler = engine::Callback<void(int pack, bool redelivered)>;
using SaleHandler = LimitedTimePackCtrl::EntryHandler;

/// Over the button, which lies below all windows of its layer.
void ShowGleam(engine::SceneObject& button)
{
    constexpr int kOrder = -4;
    const glm::vec2 middle = button.GetComponent<engine::RectTransform>()->OwnRect().Center();
    ShowEffect(
        GameEffect::Gleam,
        {.position = {middle, 0}, .parent = &button, .layer = engine::SortingLayers::Id("UIPopup"), .order = kOrder});
}

}  // namespace

StarterPackEntry::StarterPackEntry(const ui::UIObject& hud) : HudEntry(hud)
{
    OnClick("BtnStarterPack", [] { ui::UIModule::I().Show<StarterPackUI>(); });
    IapControl::Instance().PackBePurchasedEvent.Add(PackHandler::To<&StarterPackEntry::OnPackBePurchased>(this));
    if (!IapControl::HasPack(ShopPackType::StartPack)) ShowGleam(*hud.Get("BtnStarterPack"));
}

StarterPackEntry::~StarterPackEntry()
{
    IapControl::Instance().PackBePurchasedEvent.Remove(PackHandler::To<&StarterPackEntry::OnPackBePurchased>(this));
}

void StarterPackEntry::ShowFor(const HudLevel& level)
{
    Show("BtnStarterPack",
         level.isGuided && ShopControl::I().IsOpen() && !IapControl::HasPack(ShopPackType::StartPack));
}

void StarterPackEntry::OnPackBePurchased(int pack, bool)
{
    if (static_cast<ShopPackType>(pack) == ShopPackType::StartPack) Show("BtnStarterPack", false);
}

SummerPackEntry::SummerPackEntry(const ui::UIObject& hud) : HudEntry(hud)
{
    OnClick("BtnSummerPack", [] { ui::UIModule::I().Show<SummerPackUI>(); });
    LimitedTimePackCtrl::I().RegisterSummerPackEntryEvent(SaleHandler::To<&SummerPackEntry::OnSale>(this));
}

SummerPackEntry::~SummerPackEntry()
{
    if (LimitedTimePackCtrl::Exists())
        LimitedTimePackCtrl::I().UnregisterSummerPackEntryEvent(SaleHandler::To<&SummerPackEntry::OnSale>(this));
}

NoAdsPackEntry::NoAdsPackEntry(const ui::UIObject& hud) : HudEntry(hud)
{
    OnClick("BtnRemoveADPack", [] { ui::UIModule::I().Show<RemoveADPackUI>(); });
    listeners.Add<&NoAdsPackEntry::OnChange>(this, GlobalEventType::RemoveAdsPackBePurchased);
    listeners.Add<&NoAdsPackEntry::OnChange>(this, GlobalEventType::CheckMapPassAndAllPackEntryTip);
}

void NoAdsPackEntry::Refresh() const
{
    const int firstLevel = ConfigMgr::Instance().settingConfig->RemoveADPackEntryUnlockLevel;
    Show("BtnRemoveADPack",
         !IapControl::HasPack(ShopPackType::RemoveAdsPack) && LevelControl::I().CurLevelId() >= firstLevel);
}

}  // namespace game
