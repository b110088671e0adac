#include "game/windows/store/PackSwiperItem.h"

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/progression/store/IapControl.h"
#include "game/windows/decorations/DecorationItem.h"
#include "game/windows/store/PackUI.h"
#include "game/windows/store/PropItem.h"
#include "game/windows/widgets/PriceLabel.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/UIModule.h"

namespace game {

void PackPage::ShowTexts(const ShopSpecialsConfig& row) const
{
    title->SetText(core::Lang{row.PackName}.Value());
    ShowPrice(*price, row.ProductKey, row.PackPrice);
    if (before) before->SetText(core::Lang{row.PackPriceBefore}.Value());
    if (discount) discount->SetText(core::Lang{row.Discount}.Value());
}

void PackSwiperItem::OnCreated()
{
    page.InstantiateNoNewItem(GetObject());
    ui::UIExtension::AddClick(page.buyButton, {this, [this] { Buy(); }});
    const auto* row = ConfigMgr::Instance().dicShopSpecials.Find(static_cast<int>(PackType()));
    if (!row) return core::CLog::Error(engine::Format("no pack {0} in ShopSpecialsConfig", int(PackType())));
    page.ShowTexts(*row);
    for (const std::string& reward : row->PackContent) cells.push_back(MakeCell(*page.original, reward));
    page.original.SetActive(false);
}

void PackSwiperItem::OnDestroyed() { ui::UIExtension::Dispose(cells); }

std::unique_ptr<ui::BaseItem> PackSwiperItem::MakeCell(const engine::SceneObject& original, const std::string& reward)
{
    auto cell = std::make_unique<DecorationItem>();
    cell->Instantiate(original, *original.Parent());
    cell->SetPropData(reward);
    return cell;
}

std::unique_ptr<ui::BaseItem> PropPackSwiperItem::MakeCell(const engine::SceneObject& original,
                                                           const std::string& reward)
{
    auto cell = std::make_unique<PropItem>();
    cell->Instantiate(original, *original.Parent());
    cell->SetData(reward);
    return cell;
}

void PackSwiperItem::Buy()
{
    core::CLog::Log(engine::Format("礼包购买中:{0}", PackType()));
    switch (PackType()) {
        case ShopPackType::StartPack:
            ui::UIModule::I().Show<StarterPackUI>(1);
            return;
        case ShopPackType::RemoveISADPack:
            ui::UIModule::I().Show<RemoveISADPackUI>(false);
            return;
        default:
            return IapControl::Instance().RequestPack(PackType());
    }
}

void PackSwiperItem::BePurchased()
{
    if (PackType() != ShopPackType::ClosetPack) ClickRemove();
}

void PropPackSwiperItem::BePurchased()
{
    core::CLog::Log(PackType() == ShopPackType::ClosetPack ? "缤纷礼包被购买" : "去广告礼包被购买");
    PackSwiperItem::BePurchased();
}

}  // namespace game
