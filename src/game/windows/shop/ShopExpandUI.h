#pragma once

#include "core/messages/MsgDispatcher.h"
#include "game/base/tables/LevelTables.h"
#include "game/windows/widgets/MaskedUI.h"
#include "ui/view/BaseItem.h"

namespace game {

/// This shop and the next one, and what it takes to open that.
class ShopExpandUI : public MaskedUI {
public:
    static void Describe(engine::TypeBuilder<ShopExpandUI>& type)
    {
        type.Name("Game.UI.Shop.ShopExpandUI").Base<MaskedUI>();
    }
    ShopExpandUI() : MaskedUI(ui::EUINode::UITip) {}

protected:
    void Awake() override;

private:
    void ShowShop(const char* item, const LevelConfig* level) const;
    void ShowReward(const LevelConfig& level) const;
    void ShowButton() const;
    void OnShopExpandAble(core::MessageArgs) { ShowButton(); }
    void Expand();
};

}  // namespace game
