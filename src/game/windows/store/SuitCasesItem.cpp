#include "game/windows/store/SuitCasesItem.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "game/base/ConfigMgr.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/GameDefine.h"
#include "game/base/GameNames.h"
#include "game/player/TimeUtil.h"
#include "game/progression/decorations/DecorationDrops.h"
#include "game/progression/store/GiftControl.h"
#include "game/progression/store/ShopControl.h"
#include "game/windows/store/BoxDetailUI.h"
#include "game/windows/widgets/VideoOffer.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Self = ShopBoxItem;

std::string TextOf(const std::string& key) { return core::Lang{key}.Value(); }

}  // namespace

void SuitCasesItem::Awake()
{
    ShopSection::Awake();
    AddCells(original, ConfigMgr::Instance().dicShopSuitcases);
}

// --- a card ----------------------------------------------------------------------------------------------------

void ShopBoxItem::Awake()
{
    const auto showDetails = [this] {
        if (GiftControl::I().IsOnItsWay()) return;  // the second tap on a button that the first has hidden
        ui::UIModule::I().Show<BoxDetailUI>(box);
    };
    ui::UIExtension::AddClick(background, {this, showDetails});
}

void ShopBoxItem::SetData(const ShopSuitcasesConfig& row)
{
    price = row.DiamondConsumeNum;
    box = {static_cast<ShopBoxType>(row.ID), TextOf(row.LangKey), row.ProductResName};
    title->SetText(box.titleStr);
    if (const auto color = engine::ParseColor(row.TitleColor)) title->SetColor(*color);
    ui::UIExtension::SetTexturesSprite(icon, row.ProductResName);
    ui::UIExtension::SetSprite(background, row.ProductBGResName, "ShopUI");
    desText->SetText(
        engine::Format(TextOf(row.DesLangKey), ConfigMgr::Instance().settingConfig->LuxuriousBoxEpicTimes));
    OnColdingEnd();
    if (IsFree()) FollowWait();
    listeners.Add<&Self::OnKeyChange>(this, &PlayerDataControl::BoxKeyChangeEvent);
    listeners.Add<&Self::OnNoAds>(this, GlobalEventType::RemoveAdsPackBePurchased);
}

// --- its price -------------------------------------------------------------------------------------------------

std::pair<std::string, int> ShopBoxItem::GetConsumeText(ShopBoxType type) const
{
    const ShopBoxData& record = PlayerDataControl::I().ShopBoxData();
    const auto byKey = [this](const char* icon, int keys) -> std::pair<std::string, int> {
        if (keys > 0) return {engine::Format("{0}x{1}", icon, keys), 0};
        return {engine::Format("{0}{1}", GameDefine::DiamondIcon, price), price};
    };
    switch (type) {
        case ShopBoxType::Normal:
            if (ShopControl::I().ShopBoxColdingState()) return {TextOf("ShopUI.TravelSuitcase.NextRewardTip"), 0};
            return {(WantsVideo() ? GameDefine::VideoIcon : "") + TextOf("Common.Free"), 0};
        case ShopBoxType::Vintage:
            return byKey(GameDefine::VintageKeyIcon, record.VintageKeyNum);
        case ShopBoxType::Luxurious:
            return byKey(GameDefine::LuxuriousKeyIcon, record.LuxuriousKeyNum);
    }
    return {};
}

void ShopBoxItem::RefreshPrice()
{
    std::tie(box.consumeStr, box.consumeNum) = GetConsumeText(box.shopBoxType);
    consumeText->SetText(box.consumeStr);
}

void ShopBoxItem::OnKeyChange(ShopBoxType type)
{
    if (type == box.shopBoxType) RefreshPrice();
}

// --- opening it ------------------------------------------------------------------------------------------------

bool ShopBoxItem::WantsVideo()
{
    return PlayerDataControl::I().ShopBoxData().OpenNormalBoxTimes > 0 && !OwnsNoAdsPack();
}

void ShopBoxItem::OpenBox(ShopBoxType box)
{
    DecorationDrops::ProduceDecoration(box);
    if (box == ShopBoxType::Normal) ShopControl::I().StartNormalBoxColding();
}

void ShopBoxItem::OfferOpening()
{
    ExtensionMethod::SetUIVideoBtnCallback(*buyButton, engine::Callback<void(bool)>::To<&Self::OnOpenResult>(this),
                                           !IsFree() || !WantsVideo());
}

/// Who taps twice wants one box. The free one waits by itself, and nobody watches its video for nothing.
void ShopBoxItem::OnOpenResult(bool success)
{
    if (!IsFree() && GiftControl::I().IsOnItsWay()) return;
    std::string reason;
    if (success && ShopControl::I().CheckShopBoxState(box.shopBoxType, reason)) OpenBox(box.shopBoxType);
    if (!reason.empty()) GlobalEventType::AddTip.Send(reason);
}

// --- the free one waits ----------------------------------------------------------------------------------------

void ShopBoxItem::FollowWait()
{
    listeners.Add<&Self::OnColdingTick>(this, &ShopControl::ShopBoxColdingEvent);
    listeners.Add<&Self::OnColdingEnd>(this, &ShopControl::ShopBoxColdingEndEvent);
}

void ShopBoxItem::OnColdingTick(int seconds)
{
    colding.SetActive(true);
    buyButton.SetActive(false);
    freeMark.SetActive(false);
    coldingText->SetText(TimeUtil::ParseTime2(seconds));
}

void ShopBoxItem::OnNoAds()
{
    if (!ShopControl::I().ShopBoxColdingState()) OnColdingEnd();
}

void ShopBoxItem::OnColdingEnd()
{
    colding.SetActive(false);
    buyButton.SetActive(true);
    freeMark.SetActive(IsFree());
    OfferOpening();
    RefreshPrice();
}

}  // namespace game
