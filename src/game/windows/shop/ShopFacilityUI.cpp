/*
 * Lists the improvements still on offer, sells them and, while the piggy bank is open, shows it
 * above the list. A row takes its offer by index in OnRenderer and checks again whether it can be
 * paid each time the gold changes. Buying sends the ShopFacility message; the window hears it too
 * and fetches the pending offers anew, which drops the one that was bought. The scroll view stays
 * disabled from Awake until OpenLater, and longer if a guide is running.
 */
#include "game/windows/shop/ShopFacilityUI.h"

#include "core/data/Lang.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/FlyPropData.h"
#include "game/base/GameDefine.h"
#include "game/base/GameNames.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/guides/GuideControl.h"
#include "game/progression/store/PiggyBankControl.h"
#include "game/shop/facilities/ShopFacilityControl.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/windows/hud/OperationUI.h"
#include "game/windows/store/ShopUI.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/UIModule.h"

namespace game {
// --- a row -----------------------------------------------------------------------------------------------------

void ShopFacilityItem::Awake()
{
    ui::UIExtension::AddClick(unlockButton, ui::UIExtension::Action::To<&ShopFacilityItem::Buy>(this));
    listeners.Add<&ShopFacilityItem::RefreshState>(this, &PlayerDataControl::GoldChangeEvent);
}

void ShopFacilityItem::OnRenderer(int index)
{
    facility = offers->GetData(index);
    const ShopFacilityControl& facilities = ShopFacilityControl::I();
    const auto [name, details] = facilities.GetDetailsDes(facility);
    const auto [picture, badge] = facilities.GetIconResPath(facility);
    title->SetText(name);
    desText->SetText(details);
    price.SetText(GameDefine::GoldIcon(LevelControl::I().IsInActivity()) +
                  ExtensionMethod::ToGoldString(facilities.GetPrice(facility)));
    ui::UIExtension::SetTexturesSprite(icon, picture);
    buffIcon.SetActive(!badge.empty());
    // An empty path means that the improvement has no badge, so there is no picture to load.
    if (!badge.empty()) ui::UIExtension::SetTexturesSprite(buffIcon, badge);
    // A recycled row still has the button state of its former offer, so it is set anew here and
    // not just when gold changes.
    RefreshState(PlayerDataControl::I().Gold());
}

void ShopFacilityItem::RefreshState(const engine::BigInteger&)
{
    // The row listens to gold from Awake on, which may be before OnRenderer has given it an offer.
    const bool isSpare = facility.ID == 0;  // no offer needs it yet
    price.SetPressable(unlockButton, !isSpare && ShopFacilityControl::I().IsAffordable(facility));
}

void ShopFacilityItem::Buy()
{
    // With no kitchenware unlocked the player gets a tip, and neither the flight nor the purchase
    // starts.
    if (KitchenwareControl::I().UnlockKitchenwareIDList.empty())
        return GlobalEventType::AddTip.Send(core::Lang{GameDefine::NoEarnsKey}.Value());
    // The flight starts before the message, because the message refills the list and this row may
    // then move or show another offer.
    if (PiggyBankControl::I().IsOpen()) FlyDiamond();
    // A copy is sent, since refilling the list can overwrite the row's own offer while others
    // still read the message.
    GlobalEventType::ShopFacility.Send(ShopFacilityConfig(facility));
}

/// One icon for show: what the bank gets is its own business.
void ShopFacilityItem::FlyDiamond() const
{
    // The target lies in the piggy bank's panel, which is bound only if the bank is open. Buy
    // checks that first.
    FlyProp({.startPos = unlockButton->GetTransform().Position(),
             .toalPos = ui::UIModule::I().GetUI<ShopFacilityUI>()->GetDiamondPos(),
             .scale = 0.6f,
             .isSpreadOut = false,
             .isCredited = true});
}

// --- the window ------------------------------------------------------------------------------------------------

void ShopFacilityUI::Awake()
{
    MaskedUI::Awake();
    // The HUD window may not exist, hence the test.
    if (auto* operation = ui::UIModule::I().GetUI<OperationUI>()) operation->HideAllInfoItem();
    // The list must know its provider before ShowOffers fills and updates it.
    list->InitRendererList<ShopFacilityItem>(offers);
    ShowOffers();
    listeners.Add<&ShopFacilityUI::OnBought>(this, GlobalEventType::ShopFacility);
    scrollView->SetEnabled(false);
    if (PiggyBankControl::I().IsOpen()) ShowPiggyBank();
}

void ShopFacilityUI::Dispose()
{
    piggy.Dispose();
    MaskedUI::Dispose();
}

/// The list makes room for it.
void ShopFacilityUI::ShowPiggyBank()
{
    piggy.Bind();
    ui::UIExtension::AddClick(engine::Ref<engine::SceneObject>(piggy.gameObject),
                              ui::UIExtension::Action::To<&ShopFacilityUI::OpenStore>(this));
    auto& place = *scrollView->GetObject().GetComponent<engine::RectTransform>();
    // Lowers the top edge by the height of the bank and leaves the bottom where it is. A top
    // offset of -20 and a bank 150 high give -170.
    place.SetOffsets(place.OffsetMin(), place.OffsetMax() - glm::vec2(0, piggy.rectTransform->Height()));
}

void ShopFacilityUI::OpenStore()
{
    ShopUI::ShowAt(ShopUI::Navigation::PiggyBank);
    CloseSelf();
}

void ShopFacilityUI::OpenLater() { scrollView->SetEnabled(!GuideControl::I().IsGuiding()); }

const engine::RectTransform* ShopFacilityUI::FirstButton() const
{
    // These are the rows now in view, so after scrolling the first one need not be the first
    // offer.
    const std::vector<ui::BaseItem*> rows = offers.GetVisibleItems();
    return rows.empty() ? nullptr : static_cast<ShopFacilityItem*>(rows[0])->Button();
}

/// The shop hears the message first, and keeps a row that couldn't be bought.
void ShopFacilityUI::OnBought() { ShowOffers(); }

void ShopFacilityUI::ShowOffers()
{
    // The data is replaced before the update, which draws from it. The empty sign then follows the
    // new count.
    offers.datas = ShopFacilityControl::I().PendingFacilities();
    offers.UpdateList();
    empty.SetActive(offers.datas.empty());
}

}  // namespace game
