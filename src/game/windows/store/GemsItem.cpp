#include "game/windows/store/GemsItem.h"

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/FlyPropData.h"
#include "game/progression/store/IapControl.h"
#include "game/windows/widgets/PriceLabel.h"

namespace game {

void GemsItem::Awake()
{
    ShopSection::Awake();
    AddCells(original, ConfigMgr::Instance().dicShopGems);
}

void ShopGemItem::Awake()
{
    ui::UIExtension::AddClick(buyButton, ui::UIExtension::Action::To<&ShopGemItem::Buy>(this));
    listeners.Add<&ShopGemItem::AddDiamond>(this, IapControl::Instance().DiamondBePurchasedEvent);
}

void ShopGemItem::SetData(const ShopGemsConfig& row)
{
    gems = row;
    title->SetText(core::Lang{row.LangKey}.Value());
    amountText->SetText(std::to_string(Amount()));
    beforeText->SetText(std::to_string(row.ProductPriceInfo[1]));
    ShowPrice(*consumeText, row.ProductKey, row.ProductPrice);
    ui::UIExtension::SetSprite(icon, row.ProductResName, "ShopUI");
}

void ShopGemItem::Buy()
{
    core::CLog::Log(engine::Format("内购购买钻石:{0}", Amount()));
    IapControl::Instance().RequestBuyProduct(gems.ProductKey);
}

void ShopGemItem::AddDiamond(int count, bool redelivered)
{
    if (count != Amount() || redelivered) return;
    FlyProp({.startPos = gameObject->transform.Position(), .propNum = count, .isCredited = true});
}

}  // namespace game
