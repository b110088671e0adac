#include "game/windows/store/PackSwiperItem.h"

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/progression/store/IapControl.h"
#include "game/windows/decorations/DecorationItem.h"
#include "game/windows/store/PropItem.h"
#include "game/windows/widgets/PriceLabel.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/UIModule.h"

namespace game {

void PackSwiperItem::OnCreated()
{
    ui::UIExtension::AddClick(GetObject().GetComponentBelow<engine::Button>(), {this, [this] { Buy(); }});
    const auto* row = ConfigMgr::Instance().dicShopSpecials.Find(static_cast<int>(PackType()));
    if (!row) return core::CLog::Error(engine::Format("no pack {0} in ShopSpecialsConfig", int(PackType())));
    ShowTexts(*row);
    engine::SceneObject& original = GetObject().Find("PackContent")->Child(0);
    for (const std::string& reward : row->PackContent) cells.push_back(MakeCell(original, reward));
    original.SetActive(false);
}

void PackSwiperItem::OnDestroyed() { ui::UIExtension::Dispose(cells); }

void PackSwiperItem::ShowTexts(const ShopSpecialsConfig& row) const
{
    const auto show = [this](const char* path, const std::string& text) {
        if (const engine::SceneObject* object = GetObject().Find(path))
            object->GetComponent<engine::Label>()->SetText(text);
    };
    show("TxtTitle", core::Lang{row.PackName}.Value());
    if (const engine::SceneObject* price = GetObject().Find("BtnBuy/TxtDes"))
        ShowPrice(*price->GetComponent<engine::Label>(), row.ProductKey, row.PackPrice);
    show("BtnBuy/TxtBefore", core::Lang{row.PackPriceBefore}.Value());
    show("ImgDiscount/TxtDiscount", core::Lang{row.Discount}.Value());
}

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
            ui::UIModule::I().Open("Game.UI.Store", "StarterPackUI", {engine::Value(1)});
            return;
        case ShopPackType::RemoveISADPack:
            ui::UIModule::I().Open("Game.UI.Store", "RemoveISADPackUI", {engine::Value(false)});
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
