#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/windows/widgets/TouchImage.h"
#include "resources/UILoads.h"
#include "ui/view/BaseItem.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// A shop in its town. One that was reached has a sign with its name.
class TownShop : public ui::BaseItem {
public:
    void SetState(bool isOpen, const std::string& shopName) const;

private:
    ui::Outlet<> line{this, "ImgLine"}, sign{this, "ImgBg"};
    ui::Outlet<engine::Label> nameText{this, "TxtName"};
};

/// The map of a town. "Shops" has one for each of its levels: "Shop1", "Shop2" …
class TownMap : public ui::BaseItem {
public:
    ui::Outlet<engine::RectTransform> ground{this, "BG"}, top{this, "Top"}, bottom{this, "Down"};
    ui::Outlet<> shops{this, "Shops"};
};

/// The town with its shops. Those that were reached have names. A map taller than the window can be dragged; it stops
/// at its ends and springs back a little.
class ShopMapUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<ShopMapUI>& type)
    {
        type.Name("Game.UI.Shop.ShopMapUI").Base<ui::BaseUI>();
    }
    ShopMapUI();
    void Dispose() override;

protected:
    void Awake() override;

private:
    engine::Task<> LoadShopMap();
    void MeasureMap();
    void ShowShops();
    void OnMapDrag(const engine::PointerEvent& event);
    void OnMapDragEnd(const engine::PointerEvent&);

    ui::Outlet<> root{this, "AnimationRoot"};
    ui::Outlet<TouchImage> touch{this, "TouchImage"};
    ui::Outlet<engine::Button> closeButton{this, "BtnClose"};
    TownMap map;
    std::vector<std::unique_ptr<TownShop>> shops;
    resources::UILoads::Handle load;
    engine::Ref<engine::RectTransform> m_mapRect;
    float m_upLimit = 0, m_downLimit = 0;  ///< how far it may be moved from its centre
    float m_bounceOffset = 0;              ///< on release
};

}  // namespace game
