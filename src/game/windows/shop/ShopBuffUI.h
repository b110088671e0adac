/*
 * Declares a window of buffs and the row it repeats for each of them. The window owns the rows and
 * hands each one its config entry; a row looks up the player's level itself and keeps just the id
 * and price that its click will send. Events reach the window, which then refills all rows, so a
 * row needs no listeners of its own.
 */
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/base/tables/ProgressTables.h"
#include "game/windows/widgets/MaskedUI.h"
#include "game/windows/widgets/TwoLabels.h"
#include "ui/view/BaseItem.h"

namespace game {

/// A buff: what it does now and at its next level, and what that costs.
class ShopBuffItem : public ui::BaseItem {
public:
    void SetData(const ShopBuffConfig& buff);
    const engine::RectTransform* Button() const
    {
        return levelUpButton->GetObject().GetComponent<engine::RectTransform>();
    }

protected:
    void Awake() override;

private:
    // Both Show methods look up their levels by id, so SetData has to store it first.
    void ShowLocked(const ShopBuffConfig& buff) const;
    void ShowUnlocked(const ShopBuffConfig& buff, int level) const;
    void ShowButton(bool fullLevel) const;
    void LevelUp() const;

    ui::Outlet<> unlocked{this, "Unlocked"}, locked{this, "Locked"}, maxText{this, "TxtMax"},
        lockDesBg{this, "ImgLockDesBg"};
    ui::Outlet<engine::Label> levelText{this, "TxtLevel"}, levelDesText{this, "TxtLevelDes"},
        unlockDesText{this, "TxtUnlockDes"}, lockDesText{this, "TxtLockDes"};
    ui::Outlet<engine::Image> unlockIcon{this, "ImgUnlockIcon"}, lockIcon{this, "ImgLockIcon"};
    ui::Outlet<engine::Button> levelUpButton{this, "BtnLevelUp"};
    TwoLabels costText{this, "TxtCost", "TxtCostDisable"};
    // Set by SetData and sent by LevelUp, so the message carries the price that was on show.
    int id = 0, price = 0;
};

/// All buffs. A level is bought with the message "ShopBuffLevelUp".
class ShopBuffUI : public MaskedUI {
public:
    static void Describe(engine::TypeBuilder<ShopBuffUI>& type)
    {
        type.Name("Game.UI.Shop.ShopBuffUI").Base<MaskedUI>();
    }
    ShopBuffUI() : MaskedUI(ui::EUINode::UITip) {}
    void Dispose() override;
    // The row of the first table entry, or null before Awake has made any.
    const engine::RectTransform* FirstButton() const { return items.empty() ? nullptr : items[0]->Button(); }

protected:
    void Awake() override;
    void OpenLater() override;
    void CloseBefore() override;

private:
    void RefreshData() const;
    // The amount is ignored, since each row asks again whether it can be paid.
    void OnDiamondChange(int) { RefreshData(); }
    void OnShopBuffLevelUp();

    ui::Outlet<engine::ScrollView> scrollView{this, "ScrollView"};
    ui::Outlet<> content{this, "Content"};
    ui::Outlet<ShopBuffItem> original{this, "ShopBuffItem"};
    // Held by pointer, because a row's click handler and outlets keep its address, which must not
    // change as the vector grows.
    std::vector<std::unique_ptr<ShopBuffItem>> items;
};

}  // namespace game
