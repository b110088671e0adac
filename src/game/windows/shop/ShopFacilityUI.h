#pragma once

#include "core/messages/MsgDispatcher.h"
#include "game/base/tables/LevelTables.h"
#include "game/windows/shop/PiggyContent.h"
#include "game/windows/widgets/MaskedUI.h"
#include "ui/lists/DynamicListProvider.h"

namespace game {

/// Improvements that the shop still offers; one that was bought leaves the list.
class ShopFacilityUI : public MaskedUI {
public:
    static void Describe(engine::TypeBuilder<ShopFacilityUI>& type)
    {
        type.Name("Game.UI.Shop.ShopFacilityUI").Base<MaskedUI>();
    }
    ShopFacilityUI() : MaskedUI(ui::EUINode::UIPopup) {}

    using Offers = ui::DynamicListProvider<ShopFacilityConfig>;
    const engine::RectTransform* FirstButton() const;  ///< once the list shows
    /// Where diamonds fly that a facility puts into the piggy bank.
    glm::vec3 GetDiamondPos() const { return piggy.GetDiamondPos(); }
    void Dispose() override;

protected:
    void Awake() override;
    void OpenLater() override;

private:
    void OnBought(core::MessageArgs);
    void ShowOffers();
    void ShowPiggyBank();
    void OpenStore();

    Offers offers;
    PiggyContent piggy;
};

}  // namespace game
