#pragma once

#include "engine/ui/Button.h"
#include "game/windows/widgets/TouchImage.h"
#include "resources/UILoads.h"
#include "ui/windows/BaseUI.h"

namespace game {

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
    void ShowShops() const;
    void OnMapDrag(const engine::PointerEvent& event);
    void OnMapDragEnd(const engine::PointerEvent&);

    ui::Outlet<> root{this, "AnimationRoot"};
    ui::Outlet<TouchImage> touch{this, "TouchImage"};
    ui::Outlet<engine::Button> closeButton{this, "BtnClose"};
    resources::UILoads::Handle load;
    engine::Ref<engine::RectTransform> m_mapRect;
    float m_upLimit = 0, m_downLimit = 0;  ///< how far it may be moved from its centre
    float m_bounceOffset = 0;              ///< on release
};

}  // namespace game
