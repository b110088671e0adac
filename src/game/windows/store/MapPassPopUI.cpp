#include "game/windows/store/MapPassPopUI.h"

#include "core/data/Lang.h"
#include "game/base/ConfigMgr.h"
#include "game/base/FlyPropData.h"
#include "game/player/ReportControl.h"
#include "game/progression/store/IapControl.h"
#include "game/windows/store/MapPassUI.h"
#include "game/windows/widgets/AddCopy.h"
#include "game/windows/widgets/PriceLabel.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/UIModule.h"

namespace game {

// --- a shop ----------------------------------------------------------------------------------------------------

void PassReward::Show(MapPassRewardState state) const
{
    acceptable.SetActive(state == MapPassRewardState::Acceptable);
    received.SetActive(state == MapPassRewardState::Received);
    locked.SetActive(state == MapPassRewardState::Locked);
}

void ShopPassItem::Awake()
{
    normal.area.Bind();
    advanced.area.Bind();
}

void ShopPassItem::SetData(const MapPassConfig& shop)
{
    row = shop;
    if (const LevelConfig* level = ConfigMgr::Instance().dicLevel.Find(row.id)) {
        ui::UIExtension::SetTexturesSprite(shopIcon, level->ShopIcon);
        desText->SetText(core::Lang{level->ShopName}.Value() + "\n" + core::Lang{"MapPassPopUI.ShopOpening"}.Value());
    }
    normal.amount->SetText(std::to_string(row.NormalReward));
    advanced.amount->SetText(std::to_string(row.AdvancedReward));
    ShowReward(MapPassType::Normal);
    ShowReward(MapPassType::Advanced);
}

void ShopPassItem::ShowReward(MapPassType type)
{
    const MapPassRewardState state = MapPassCtrl::I().StateOf(row, type);
    Reward& reward = RewardOf(type);
    reward.area.Show(state);
    reward.mask.SetActive(state == MapPassRewardState::Locked);
    ui::UIExtension::Action clicked;
    if (state == MapPassRewardState::Acceptable) clicked = {this, [this, type] { Claim(type); }};
    ui::UIExtension::AddClick(reward.area.gameObject, std::move(clicked));
}

void ShopPassItem::Claim(MapPassType type)
{
    if (const int diamonds = MapPassCtrl::I().Claim(row, type))
        FlyProp({.startPos = RewardOf(type).mask->transform.Position(), .propNum = diamonds});
    ShowReward(type);
}

// --- the window ------------------------------------------------------------------------------------------------

void MapPassPopUI::Awake()
{
    m_chapterId = GetArg<int>(0);
    original.SetActive(false);
    title->SetText(GetArg<std::string>(1));
    progressText->SetText(GetArg<std::string>(2));
    ui::UIExtension::AddClick(closeButton, ui::UIExtension::Action::To<&MapPassPopUI::CloseSelf>(this));
    const bool bought = MapPassCtrl::I().HasPass(m_chapterId);
    if (const MapPassUIConfig* chapter = ConfigMgr::Instance().dicMapPassUI.Find(m_chapterId)) {
        ShowPrice(*priceText, chapter->GameKey, chapter->Price.key);
        ui::UIExtension::AddClick(purchaseButton,
                                  [key = chapter->GameKey] { IapControl::Instance().RequestMapPass(key); });
        if (!bought) ReportControl::Report_pay_show({chapter->GameKey});
    }
    listeners.Add<&MapPassPopUI::OnPassPurchase>(this, IapControl::Instance().MapPassPurchaseEvent);
    ChangeBtnPurchased(bought);
    InitRewardItem();
}

void MapPassPopUI::Dispose()
{
    ui::UIExtension::Dispose(items);
    BaseUI::Dispose();
}

void MapPassPopUI::ChangeBtnPurchased(bool bought) const
{
    purchaseButton.SetActive(!bought);
    purchasedNote.SetActive(bought);
}

void MapPassPopUI::InitRewardItem()
{
    ui::UIExtension::Dispose(items);
    for (const MapPassConfig& row : MapPassCtrl::RowsOf(m_chapterId))
        AddCopy(items, *original, content.Get()).SetData(row);
}

void MapPassPopUI::OnPassPurchase(int chapter, bool)
{
    if (chapter != m_chapterId) return;
    ChangeBtnPurchased(true);
    InitRewardItem();
}

void MapPassPopUI::CloseBefore() { ui::UIModule::I().Refresh<MapPassUI>(); }

}  // namespace game
