#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/base/tables/StoreTables.h"
#include "game/player/saves/PlayerSaveData.h"
#include "game/windows/store/ShopSection.h"
#include "sdk/ads/UIVideoBtn.h"

namespace game {

/// What a box's card tells the window with its details.
struct BoxDetailData {
    ShopBoxType shopBoxType = ShopBoxType::Normal;
    std::string titleStr, iconResPath;
    std::string consumeStr;  ///< price of the next opening
    int consumeNum = 0;      ///< its diamonds; 0 where a key pays
};

/// The card of a box: what the next opening costs, or how long the free one has to wait.
class ShopBoxItem : public ui::BaseItem {
public:
    void SetData(const ShopSuitcasesConfig& row);

    static void OpenBox(ShopBoxType box);
    static bool WantsVideo();  ///< the free box does, after the day's first

protected:
    void Awake() override;

private:
    bool IsFree() const { return box.shopBoxType == ShopBoxType::Normal; }
    std::pair<std::string, int> GetConsumeText(ShopBoxType type) const;
    void RefreshPrice();
    void OfferOpening();
    void OnOpenResult(bool success);
    void FollowWait();
    void OnColdingTick(int seconds);
    void OnColdingEnd();
    void OnKeyChange(ShopBoxType type);
    void OnNoAds();

    ui::Outlet<engine::Image> background{this, "ImgBG"}, icon{this, "ImgIcon"};
    ui::Outlet<engine::Label> title{this, "TxtTitle"}, desText{this, "TxtDes"}, consumeText{this, "TxtConsume"},
        coldingText{this, "TxtColding"};
    ui::Outlet<sdk::UIVideoBtn> buyButton{this, "BtnBuy"};
    ui::Outlet<> colding{this, "ImgColding"}, freeMark{this, "Tip"};
    BoxDetailData box;
    int price = 0;  ///< without a key
};

/// The store's boxes with decorations.
class SuitCasesItem : public ShopSection {
public:
    SuitCasesItem() : ShopSection("ShopUI.Suitcases") {}

protected:
    void Awake() override;

private:
    ui::Outlet<ShopBoxItem> original{this, "ShopBoxItem"};
};

}  // namespace game
