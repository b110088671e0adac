#include "game/windows/widgets/ShopCover.h"

#include <utility>

#include "game/shop/map/ElementManager.h"
#include "game/shop/tips/HudTipUI.h"
#include "game/windows/hud/GameUI.h"
#include "ui/windows/UIModule.h"

namespace game {

void ShopCover::Hide(bool on)
{
    engine::Camera* camera = ElementManager::Get().MainCamera();
    if (!camera || on == (shopLayers != 0)) return;
    const std::uint32_t shown = std::exchange(shopLayers, on ? camera->LayerMask() : 0);
    camera->SetLayerMask(on ? 0 : shown);
    ui::UIModule::I().SetActive<HudTipUI>(!on);
    ui::UIModule::I().SetActive<GameUI>(!on);
}

}  // namespace game
