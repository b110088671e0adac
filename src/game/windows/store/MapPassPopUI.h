#pragma once

#include "game/progression/store/MapPassCtrl.h"
#include "ui/view/BaseItem.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// What a shop's opening brings: diamonds for everybody, and more of them with the chapter's pass.
class ShopPassItem : public ui::BaseItem {
public:
    void SetData(const MapPassConfig& shop);

private:
    void ShowReward(MapPassType type);
    void Claim(MapPassType type);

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

    int m_chapterId = 0;
    std::vector<std::unique_ptr<ShopPassItem>> items;
};

}  // namespace game
