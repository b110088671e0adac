#pragma once

#include "core/messages/MsgDispatcher.h"
#include "game/base/tables/ProgressTables.h"
#include "game/windows/widgets/MaskedUI.h"
#include "ui/view/BaseItem.h"

namespace game {

/// A buff: what it does now and at its next level, and what that costs.
class ShopBuffItem : public ui::BaseItem {
public:
    void SetData(const ShopBuffConfig& buff);

protected:
    void Awake() override;

private:
    void ShowLocked(const ShopBuffConfig& buff) const;
    void ShowUnlocked(const ShopBuffConfig& buff, int level) const;
    void ShowButton(bool fullLevel) const;
    void LevelUp() const;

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
    const engine::RectTransform* FirstButton() const
    {
        return items.empty() ? nullptr : items[0]->Get<engine::RectTransform>("BtnLevelUp");
    }

protected:
    void Awake() override;
    void OpenLater() override;
    void CloseBefore() override;

private:
    void RefreshData() const;
    void OnDiamondChange(int) { RefreshData(); }
    void OnShopBuffLevelUp(core::MessageArgs);

    std::vector<std::unique_ptr<ShopBuffItem>> items;
};

}  // namespace game
