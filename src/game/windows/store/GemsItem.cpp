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
    AddCells<ShopGemItem>("ShopGemItem", ConfigMgr::Instance().dicShopGems);
}

void ShopGemItem::Awake()
{
    ui::UIExtension::AddClick(Get<engine::Button>("BtnBuy"), ui::UIExtension::Action::To<&ShopGemItem::Buy>(this));
    listeners.Add<&ShopGemItem::AddDiamond>(this, IapControl::Instance().DiamondBePurchasedEvent);
}

void ShopGemItem::SetData(const ShopGemsConfig& row)
{
    gems = row;
    const auto show = [this](const char* outlet, const std::string& text) {
        Get<engine::Label>(outlet)->SetText(text);
    };
    show("TxtTitle", core::Lang{row.LangKey}.Value());
    show("TxtNow", std::to_string(Amount()));
    show("TxtBefore", std::to_string(row.ProductPriceInfo[1]));
    ShowPrice(*Get<engine::Label>("TxtConsume"), row.ProductKey, row.ProductPrice);
    ui::UIExtension::SetSprite(Get<engine::Image>("ImgIcon"), row.ProductResName, "ShopUI");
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
