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

void ShopPassItem::SetData(const MapPassConfig& shop)
{
    row = shop;
    if (const LevelConfig* level = ConfigMgr::Instance().dicLevel.Find(row.id)) {
        ui::UIExtension::SetTexturesSprite(Get<engine::Image>("imgShopIcon"), level->ShopIcon);
        Get<engine::Label>("txtDes")->SetText(core::Lang{level->ShopName}.Value() + "\n" +
                                              core::Lang{"MapPassPopUI.ShopOpening"}.Value());
    }
    Get<engine::Label>("txtNormalRewardNum")->SetText(std::to_string(row.NormalReward));
    Get<engine::Label>("txtAdvancedRewardNum")->SetText(std::to_string(row.AdvancedReward));
    ShowReward(MapPassType::Normal);
    ShowReward(MapPassType::Advanced);
}

void ShopPassItem::ShowReward(MapPassType type)
{
    const MapPassRewardState state = MapPassCtrl::I().StateOf(row, type);
    const bool isNormal = type == MapPassType::Normal;
    const char* area = isNormal ? "objNormalReward" : "objAdvancedReward";
    const auto showMark = [&](const char* mark, MapPassRewardState when) {
        Get(area)->Find(std::string("objTipsIconArea/") + mark)->SetActive(state == when);
    };
    showMark("imgAcceptableTip", MapPassRewardState::Acceptable);
    showMark("imgReceivedTip", MapPassRewardState::Received);
    showMark("imgLockedTip", MapPassRewardState::Locked);
    Get(isNormal ? "imgNormalMask" : "imgAdvancedMask")->SetActive(state == MapPassRewardState::Locked);
    ui::UIExtension::Action clicked;
    if (state == MapPassRewardState::Acceptable) clicked = {this, [this, type] { Claim(type); }};
    ui::UIExtension::AddClick(engine::Ref<engine::SceneObject>(Get(area)), std::move(clicked));
}

void ShopPassItem::Claim(MapPassType type)
{
    const char* mask = type == MapPassType::Normal ? "imgNormalMask" : "imgAdvancedMask";
    if (const int diamonds = MapPassCtrl::I().Claim(row, type))
        FlyProp({.startPos = Get(mask)->transform.Position(), .propNum = diamonds});
    ShowReward(type);
}

// --- the window ------------------------------------------------------------------------------------------------

void MapPassPopUI::Awake()
{
    m_chapterId = GetArg<int>(0);
    Get("ShopPassItem")->SetActive(false);
    Get<engine::Label>("txtTitle")->SetText(GetArg<std::string>(1));
    Get<engine::Label>("txtProgress")->SetText(GetArg<std::string>(2));
    ui::UIExtension::AddClick(Get<engine::Button>("btnClose"),
                              ui::UIExtension::Action::To<&MapPassPopUI::CloseSelf>(this));
    if (const MapPassUIConfig* chapter = ConfigMgr::Instance().dicMapPassUI.Find(m_chapterId)) {
        ShowPrice(*Get<engine::Label>("txtPrice"), chapter->GameKey, chapter->Price.key);
        ui::UIExtension::AddClick(Get<engine::Button>("btnPurchase"),
                                  [key = chapter->GameKey] { IapControl::Instance().RequestMapPass(key); });
    }
    listeners.Add<&MapPassPopUI::OnPassPurchase>(this, IapControl::Instance().MapPassPurchaseEvent);

    const bool bought = MapPassCtrl::I().HasPass(m_chapterId);
    const auto product = static_cast<GameKeyType>(static_cast<int>(GameKeyType::Usmappass) + m_chapterId - 1);
    if (!bought) ReportControl::Report_pay_show({&product, 1});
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
    Get("btnPurchase")->SetActive(!bought);
    Get("btnPurchased")->SetActive(bought);
}

void MapPassPopUI::InitRewardItem()
{
    ui::UIExtension::Dispose(items);
    for (const MapPassConfig& row : MapPassCtrl::RowsOf(m_chapterId))
        AddCopy(items, *Get("ShopPassItem"), Get("Content")).SetData(row);
}

void MapPassPopUI::OnPassPurchase(int chapter, bool)
{
    if (chapter != m_chapterId) return;
    ChangeBtnPurchased(true);
    InitRewardItem();
}

void MapPassPopUI::CloseBefore() { ui::UIModule::I().Refresh<MapPassUI>(); }

}  // namespace game
