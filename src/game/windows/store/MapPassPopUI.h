#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/progression/store/MapPassCtrl.h"
#include "ui/view/BaseItem.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// One of the rewards of a shop's opening, with the mark of its state.
class PassReward : public ui::BaseItem {
public:
    void Show(MapPassRewardState state) const;

private:
    ui::Outlet<> acceptable{this, "imgAcceptableTip"}, received{this, "imgReceivedTip"}, locked{this, "imgLockedTip"};
};

/// What a shop's opening brings: diamonds for everybody, and more of them with the chapter's pass.
class ShopPassItem : public ui::BaseItem {
public:
    void SetData(const MapPassConfig& shop);

protected:
    void Awake() override;

private:
    struct Reward {
        ui::PlacedItem<PassReward> area;
        ui::Outlet<engine::Label> amount;
        ui::Outlet<> mask;
    };
    Reward& RewardOf(MapPassType type) { return type == MapPassType::Normal ? normal : advanced; }
    void ShowReward(MapPassType type);
    void Claim(MapPassType type);

    ui::Outlet<engine::Image> shopIcon{this, "imgShopIcon"};
    ui::Outlet<engine::Label> desText{this, "txtDes"};
    Reward normal{{this, "objNormalReward"}, {this, "txtNormalRewardNum"}, {this, "imgNormalMask"}};
    Reward advanced{{this, "objAdvancedReward"}, {this, "txtAdvancedRewardNum"}, {this, "imgAdvancedMask"}};
    MapPassConfig row;
};

/// The pass of one chapter. Its arguments are the chapter's id, the pass's name and the player's progress there.
class MapPassPopUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<MapPassPopUI>& type)
    {
        type.Name("Game.UI.Store.MapPassPopUI").Base<ui::BaseUI>();
    }
    MapPassPopUI() { UINode = ui::EUINode::UIPopup; }
    void Dispose() override;

protected:
    void Awake() override;
    void CloseBefore() override;

private:
    void ChangeBtnPurchased(bool bought) const;
    void InitRewardItem();
    void OnPassPurchase(int chapter, bool redelivered);

    ui::Outlet<engine::Label> title{this, "txtTitle"}, progressText{this, "txtProgress"}, priceText{this, "txtPrice"};
    ui::Outlet<engine::Button> closeButton{this, "btnClose"}, purchaseButton{this, "btnPurchase"};
    ui::Outlet<> purchasedNote{this, "btnPurchased"}, content{this, "Content"};
    ui::Outlet<ShopPassItem> original{this, "ShopPassItem"};
    int m_chapterId = 0;
    std::vector<std::unique_ptr<ShopPassItem>> items;
};

}  // namespace game
