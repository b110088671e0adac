#include "game/windows/store/PiggyBankItem.h"

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/FlyPropData.h"
#include "game/base/GameDefine.h"
#include "game/base/GameNames.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/store/IapControl.h"
#include "game/progression/store/PiggyBankControl.h"
#include "game/progression/store/ShopControl.h"
#include "game/windows/widgets/PiggyBankText.h"
#include "game/windows/widgets/PriceLabel.h"

namespace game {
namespace {

using Self = PiggyBankItem;

}  // namespace

void PiggyBankItem::Awake()
{
    ShopSection::Awake();
    gameObject->SetActive(PiggyBankControl::I().IsOpen());  // before that it saves nothing
    ui::UIExtension::AddClick(buyButton, ui::UIExtension::Action::To<&Self::Buy>(this));
    ShowPrice(*priceText, IapControl::PiggyBankGameKey, "ShopUI.PiggyBankPrice");
    listeners.Add<&Self::OnBePurchased>(this, IapControl::Instance().PiggyBankBePurchasedEvent);
    listeners.Add<&Self::OnReset>(this, GlobalEventType::PiggyBankReset);
    listeners.Add<&Self::OnCountdown>(this, &PiggyBankControl::PiggyBankInColdEvent);
    RefreshProgress();
}

void PiggyBankItem::RefreshProgress()
{
    const PiggyBankControl& bank = PiggyBankControl::I();
    slider->SetValue(bank.GetSaveDiamondProgress());
    diamonds->SetText(
        engine::Format("{0}{1}", GameDefine::DiamondIcon, PlayerDataControl::I().GetPiggyBankSavedDiamond()));
    fullMark.SetActive(bank.IsFull());
    ShowText();
}

void PiggyBankItem::ShowText() const { title->SetText(PiggyBankText()); }

void PiggyBankItem::OnBePurchased(bool redelivered)
{
    if (redelivered) return;
    FlyProp({.startPos = diamonds->GetTransform().Position(),
             .propNum = ConfigMgr::Instance().settingConfig->PiggyBankMaxSaveDiamondNum,
             .isCredited = true});
}

void PiggyBankItem::Buy()
{
    std::string reason;
    if (!ShopControl::I().CheckPiggyBankState(reason)) return GlobalEventType::AddTip.Send(reason);
    core::CLog::Log("存钱罐购买");
    IapControl::Instance().RequestPiggybank();
}

}  // namespace game
