#include "game/windows/store/PackUI.h"

#include "game/base/ConfigMgr.h"
#include "game/base/GameNames.h"
#include "game/player/ReportControl.h"
#include "game/progression/store/IapControl.h"
#include "game/progression/store/LimitedTimePackCtrl.h"
#include "game/windows/widgets/AddCopy.h"
#include "game/windows/widgets/PriceLabel.h"
#include "sdk/AdsManager.h"
#include "ui/extension/UIExtension.h"

namespace game {
namespace {

constexpr float kSmall = 0.8f;

const ShopSpecialsConfig& RowOf(ShopPackType pack)
{
    static const ShopSpecialsConfig none;
    const auto* row = ConfigMgr::Instance().dicShopSpecials.Find(static_cast<int>(pack));
    return row ? *row : none;
}

void ReportShown(GameKeyType product) { ReportControl::Report_pay_show({&product, 1}); }

ui::UIExtension::Action Request(ShopPackType pack)
{
    return [pack] { IapControl::Instance().RequestPack(pack); };
}

void ShowPriceOf(ShopPackType pack, engine::Label& label)
{
    const ShopSpecialsConfig& row = RowOf(pack);
    ShowPrice(label, row.ProductKey, row.PackPrice);
}

}  // namespace

// --- what they share -------------------------------------------------------------------------------------------

void PackUI::Wire(ui::UIExtension::Action buy)
{
    ui::UIExtension::AddClick(closeButton, ui::UIExtension::Action::To<&PackUI::CloseSelf>(this));
    ui::UIExtension::AddClick(buyButton, std::move(buy));
}

void PackUI::ShowContent(const std::vector<std::string>& content, float scale)
{
    constexpr float kFontSize = 40;
    for (const std::string& reward : content) {
        DecorationItem& cell = AddCopy(cells, *original, row.Get());
        cell.ShowIconOnly();
        cell.SetPropData(reward);
        cell.SetFontSize(kFontSize);
        cell.SetScale(scale);
    }
    original.SetActive(false);
}

void PackUI::Dispose()
{
    ui::UIExtension::Dispose(cells);
    BaseUI::Dispose();
}

// --- no advertisements -----------------------------------------------------------------------------------------

void RemoveADPackUI::Awake()
{
    ReportShown(GameKeyType::Noadspack);
    Wire(Request(ShopPackType::RemoveAdsPack));
    listeners.Add<&RemoveADPackUI::OnBought>(this, GlobalEventType::RemoveAdsPackBePurchased);
    ShowPriceOf(ShopPackType::RemoveAdsPack, *desText);
    ShowContent(RowOf(ShopPackType::RemoveAdsPack).PackContent, kSmall);
}

void RemoveISADPackUI::Awake()
{
    Wire(Request(ShopPackType::RemoveISADPack));
    listeners.Add<&RemoveISADPackUI::OnBought>(this, GlobalEventType::RemoveISADPackBePurchased);
    ShowPriceOf(ShopPackType::RemoveISADPack, *desText);
    ShowContent(RowOf(ShopPackType::RemoveISADPack).PackContent, kSmall);
    if (GetArg<bool>()) CloseAction = [] { sdk::AdsManager::I().ShowTimerInterst("RemoveISADPack", true); };
}

// --- the starter pack ------------------------------------------------------------------------------------------

void StarterPackUI::Awake()
{
    const bool isFromStore = GetArg<int>() != 0;
    if (!isFromStore) ReportShown(GameKeyType::Starterpack);
    Wire(Request(ShopPackType::StartPack));
    listeners.Add<&StarterPackUI::OnPackBePurchased>(this, IapControl::Instance().PackBePurchasedEvent);
    ShowPriceOf(ShopPackType::StartPack, *desText);
    ShowContent(RowOf(ShopPackType::StartPack).PackContent);
}

void StarterPackUI::OnPackBePurchased(int pack, bool)
{
    if (static_cast<ShopPackType>(pack) != ShopPackType::StartPack) return;
    GlobalEventType::StarterPackBePurchased.Send();
    CloseSelf();
}

// --- the summer gift -------------------------------------------------------------------------------------------

void SummerPackUI::Awake()
{
    ReportShown(GameKeyType::Specialsummergift);
    Wire([] { IapControl::Instance().RequestLimitedPack(LimitedPackType::SummerPack); });
    listeners.Add<&SummerPackUI::OnLimitedPackPurchase>(this, IapControl::Instance().LimitedPackPurchaseEvent);
    listeners.Add<&SummerPackUI::OnSecond>(this, GlobalEventType::RefreshLimitedTimePackTime);
    listeners.Add<&SummerPackUI::OnEnd>(this, GlobalEventType::SummerPackEnd);
    ShowTime();
    const auto* row = ConfigMgr::Instance().dicLimitedTimePack.Find(static_cast<int>(LimitedPackType::SummerPack));
    if (!row) return;
    desText->SetText(row->Discount);
    ShowPrice(*priceText, row->GameKey, row->Price.key);
    ShowContent(row->PackContent);
}

void SummerPackUI::ShowTime() const
{
    const std::string left = LimitedTimePackCtrl::I().SummerPackRemainingTime();
    clock.SetActive(!left.empty());
    timerText->SetText(left);
}

}  // namespace game
