#include "game/windows/shop/ShopFacilityUI.h"

#include "game/base/ExtensionMethod.h"
#include "game/base/FlyPropData.h"
#include "game/base/GameDefine.h"
#include "game/base/GameNames.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/guides/GuideControl.h"
#include "game/progression/store/PiggyBankControl.h"
#include "game/shop/facilities/ShopFacilityControl.h"
#include "game/windows/hud/OperationUI.h"
#include "game/windows/store/ShopUI.h"
#include "game/windows/widgets/TwoLabels.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

/// One improvement with its price. Its button follows the wallet.
class ShopFacilityItem : public ui::DynamicBaseItem {
public:
    void OnCreate(ui::IDynamicListProvider& provider) override
    {
        offers = static_cast<ShopFacilityUI::Offers&>(provider);
    }
    void OnRenderer(int index) override
    {
        facility = offers->GetData(index);
        const ShopFacilityControl& facilities = ShopFacilityControl::I();
        const auto [title, details] = facilities.GetDetailsDes(facility);
        const auto [icon, badge] = facilities.GetIconResPath(facility);
        const std::string price = GameDefine::GoldIcon(LevelControl::I().IsInActivity()) +
                                  ExtensionMethod::ToGoldString(facilities.GetPrice(facility));
        Get<engine::Label>("TxtTitle")->SetText(title);
        Get<engine::Label>("TxtDes")->SetText(details);
        SetButtonText(*this, "TxtUnlock", price);
        ui::UIExtension::SetTexturesSprite(Get<engine::Image>("ImgIcon"), icon);
        Get("ImgBuffIcon")->SetActive(!badge.empty());
        if (!badge.empty()) ui::UIExtension::SetTexturesSprite(Get<engine::Image>("ImgBuffIcon"), badge);
        RefreshState(PlayerDataControl::I().Gold());
    }

protected:
    void Awake() override
    {
        ui::UIExtension::AddClick(Get<engine::Button>("BtnUnlock"),
                                  ui::UIExtension::Action::To<&ShopFacilityItem::Buy>(this));
        listeners.Add<&ShopFacilityItem::RefreshState>(this, &PlayerDataControl::GoldChanged);
    }

private:
    void RefreshState(const engine::BigInteger&)
    {
        SetPressable(*this, "BtnUnlock", "TxtUnlock", ShopFacilityControl::I().CanBuy(facility));
    }
    void Buy()
    {
        if (PiggyBankControl::I().IsOpen()) FlyDiamond();
        core::MsgDispatcher::SendMessage(GlobalEventType::ShopFacility, ShopFacilityConfig(facility));
    }
    /// One icon for show: what the bank gets is its own business.
    void FlyDiamond() const
    {
        FlyProp({.startPos = Get("BtnUnlock")->transform.Position(),
                 .toalPos = ui::UIModule::I().GetUI<ShopFacilityUI>()->GetDiamondPos(),
                 .scale = 0.6f,
                 .isSpreadOut = false,
                 .isCredited = true});
    }

    engine::Ref<ShopFacilityUI::Offers> offers;
    ShopFacilityConfig facility;
};

}  // namespace

void ShopFacilityUI::Awake()
{
    MaskedUI::Awake();
    if (auto* operation = ui::UIModule::I().GetUI<OperationUI>()) operation->HideAllInfoItem();
    Get<ui::DynamicList>("Content")->InitRendererList<ShopFacilityItem>(offers);
    ShowOffers();
    listeners.Add<&ShopFacilityUI::OnBought>(this, GlobalEventType::ShopFacility);
    Get<engine::ScrollView>("ScrollView")->SetEnabled(false);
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
    piggy.InstantiateNoNewItem(*Get("PiggyContent"));
    ui::UIExtension::AddClick(engine::Ref<engine::SceneObject>(piggy.gameObject),
                              ui::UIExtension::Action::To<&ShopFacilityUI::OpenStore>(this));
    auto& list = *Get<engine::RectTransform>("ScrollView");
    list.SetOffsets(list.OffsetMin(), list.OffsetMax() - glm::vec2(0, piggy.rectTransform->Height()));
}

void ShopFacilityUI::OpenStore()
{
    ShopUI::ShowAt(ShopUI::Navigation::PiggyBank);
    CloseSelf();
}

void ShopFacilityUI::OpenLater() { Get<engine::ScrollView>("ScrollView")->SetEnabled(!GuideControl::I().IsGuiding()); }

const engine::RectTransform* ShopFacilityUI::FirstButton() const
{
    const std::vector<ui::BaseItem*> rows = offers.GetVisibleItems();
    return rows.empty() ? nullptr : rows[0]->Get<engine::RectTransform>("BtnUnlock");
}

/// The shop hears the message first, and keeps a row that couldn't be bought.
void ShopFacilityUI::OnBought(core::MessageArgs) { ShowOffers(); }

void ShopFacilityUI::ShowOffers()
{
    offers.datas = ShopFacilityControl::I().PendingFacilities();
    offers.UpdateList();
    Get("Empty")->SetActive(offers.datas.empty());
}

}  // namespace game
