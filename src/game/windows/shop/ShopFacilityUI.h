/*
 * Declares a window of improvements and the row its dynamic list reuses for them. The window owns
 * the provider with the offers; rows keep a reference to it and read their entry by index when the
 * list asks. The piggy bank's panel belongs to the window too, and rows reach its position through
 * GetDiamondPos.
 */
#pragma once

#include "engine/base/BigInteger.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "game/base/tables/LevelTables.h"
#include "game/windows/shop/PiggyContent.h"
#include "game/windows/widgets/MaskedUI.h"
#include "game/windows/widgets/TwoLabels.h"
#include "ui/lists/DynamicList.h"
#include "ui/lists/DynamicListProvider.h"

namespace game {

/// One improvement with its price. Its button follows the wallet.
class ShopFacilityItem : public ui::DynamicBaseItem {
public:
    using Offers = ui::DynamicListProvider<ShopFacilityConfig>;
    // The cast is unchecked, so this row fits only lists whose provider holds ShopFacilityConfig.
    void OnCreate(ui::IDynamicListProvider& provider) override { offers = static_cast<Offers&>(provider); }
    void OnRenderer(int index) override;
    const engine::RectTransform* Button() const
    {
        return unlockButton->GetObject().GetComponent<engine::RectTransform>();
    }

protected:
    void Awake() override;

private:
    // Has the signature of the gold event but ignores the amount; ShopFacilityControl judges what
    // can be paid.
    void RefreshState(const engine::BigInteger&);
    void Buy();
    void FlyDiamond() const;

    ui::Outlet<engine::Label> title{this, "TxtTitle"}, desText{this, "TxtDes"};
    ui::Outlet<engine::Image> icon{this, "ImgIcon"}, buffIcon{this, "ImgBuffIcon"};
    ui::Outlet<engine::Button> unlockButton{this, "BtnUnlock"};
    TwoLabels price{this, "TxtUnlock", "TxtUnlockDisable"};
    // Belongs to the window, which must outlive its rows.
    engine::Ref<Offers> offers;
    // A copy of the offer, so it stays valid when ShowOffers replaces the data. Its ID is 0 until
    // the first OnRenderer.
    ShopFacilityConfig facility;
};

/// Improvements that the shop still offers; one that was bought leaves the list.
class ShopFacilityUI : public MaskedUI {
public:
    static void Describe(engine::TypeBuilder<ShopFacilityUI>& type)
    {
        type.Name("Game.UI.Shop.ShopFacilityUI").Base<MaskedUI>();
    }
    ShopFacilityUI() : MaskedUI(ui::EUINode::UIPopup) {}

    const engine::RectTransform* FirstButton() const;  ///< once the list shows
    /// Where diamonds fly that a facility puts into the piggy bank.
    glm::vec3 GetDiamondPos() const { return piggy.GetDiamondPos(); }
    void Dispose() override;

protected:
    void Awake() override;
    void OpenLater() override;

private:
    void OnBought();
    void ShowOffers();
    void ShowPiggyBank();
    void OpenStore();

    ui::Outlet<engine::ScrollView> scrollView{this, "ScrollView"};
    ui::Outlet<> empty{this, "Empty"};
    ui::ListOutlet<ShopFacilityItem> list{this, "Content"};
    // Bound only if the bank was open in Awake; until then it has no position to give.
    ui::PlacedItem<PiggyContent> piggy{this, "PiggyContent"};
    ShopFacilityItem::Offers offers;
};

}  // namespace game
